/** Tells of every tapped notification, also the one that opened the app. Returns a function that stops it. */
export async function onNotificationTap(listener: (response: unknown) => void): Promise<() => void> {
  const notifications = await import('expo-notifications');
  const subscription = notifications.addNotificationResponseReceivedListener(listener);
  const opening = notifications.getLastNotificationResponse();
  if (opening) {
    notifications.clearLastNotificationResponse();
    listener(opening);
  }
  return () => subscription.remove();
}
