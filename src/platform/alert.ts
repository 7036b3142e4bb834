import { Alert } from 'react-native';

export type AlertButton = {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

/** The platform's own dialog, for messages before the app's own sheets are loaded. */
export function nativeAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  const cancel = buttons?.find((button) => button.style === 'cancel');
  Alert.alert(title, message || undefined, buttons, { cancelable: true, onDismiss: cancel?.onPress });
}
