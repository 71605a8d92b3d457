/** Where the Android package lies, once somebody has made one. */
export const apkPackage = '/downloads/ZorboClimb-Web.apk'

/** Whether the site says that it has no package. Without an answer there may well be one. */
export async function isApkMissing(): Promise<boolean> {
  try {
    return (await fetch(apkPackage, { method: 'HEAD', cache: 'no-store' })).status === 404
  } catch {
    return false
  }
}
