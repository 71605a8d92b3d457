/** Takes over a sign-in handed back to the Android app. The app's pages offer no sign-in yet. */
export function handleApkLoginReturn(): void {}
