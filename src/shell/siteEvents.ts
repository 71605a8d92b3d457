export function watchInstallEvents(): void {}

export function recordSiteEvent(_event: string, _path: string): void {}
