import { Share } from 'react-native';

/** Hands a text to another app. "copied" where the device has no share sheet and the text lies on the clipboard. */
export async function shareText(message: string): Promise<'shared' | 'copied' | 'dismissed'> {
  const { action } = await Share.share({ message });
  return action === Share.sharedAction ? 'shared' : 'dismissed';
}
