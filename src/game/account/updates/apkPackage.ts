import { fetchFromHost } from '#shell/network.ts'

/** The path of the Android package. The file exists only if the package has been built. */
export const apkPackage = '/downloads/ZorboClimb-Web.apk'

/** Resolves with true if the site has no package, and with false if it has one or can't be reached. */
export async function isApkMissing(): Promise<boolean> {
  try {
    return (await fetchFromHost(apkPackage, { method: 'HEAD', cache: 'no-store' })).status === 404
  } catch {
    return false
  }
}
