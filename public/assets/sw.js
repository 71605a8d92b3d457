// The service worker of the thread that runs speed tests. It must not listen to `fetch`: Firefox and Safari keep a copy
// of every upload that passes through such a listener.
