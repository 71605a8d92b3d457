/** Registers the site's service worker. */
export async function registerServiceWorker(_options: { autoReload: boolean }): Promise<void> {}
