/** Tells of every tapped notification, the one that opened the app included. Answers how to stop. */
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
