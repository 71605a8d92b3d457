/** The path of the Android package, if somebody has built one. */
export const apkPackage = '/downloads/ZorboClimb-Web.apk'

/** Returns whether the site has no package. False if the site can't be reached. */
export async function isApkMissing(): Promise<boolean> {
  try {
    return (await fetch(apkPackage, { method: 'HEAD', cache: 'no-store' })).status === 404
  } catch {
    return false
  }
}
