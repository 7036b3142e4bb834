// Browsers on phones show a page's notices only through a worker. It does nothing else, and keeps nothing.
self.addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(
    self.clients.matchAll({ type: 'window', includeUncontrolled: true }).then(([page]) => {
      page?.postMessage({ tapped: event.notification.data });
      return page?.focus();
    }),
  );
});
