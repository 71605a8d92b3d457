// The service worker of the thread that runs speed tests. It must not listen to `fetch`: browsers keep copies of
// uploads that pass through a service worker with such a listener.
