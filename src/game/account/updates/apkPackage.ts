/** Where the site offers the Android package, if somebody has built one. */
export const apkPackage = '/downloads/ZorboClimb-Web.apk'

/** Whether the site reports that it has no package. If it doesn't answer, there may be one. */
export async function isApkMissing(): Promise<boolean> {
  try {
    return (await fetch(apkPackage, { method: 'HEAD', cache: 'no-store' })).status === 404
  } catch {
    return false
  }
}
