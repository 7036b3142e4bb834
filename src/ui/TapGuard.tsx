import { View } from 'react-native';
import { FILL } from './screen/layout';
import { useSettled } from './secondTap';

/**
 * Stands last in a screen that changes as a whole, and takes the second tap of somebody who taps twice. `shown` is what
 * the screen shows now.
 */
export function TapGuard({ shown }: { shown: string }) {
  return useSettled(shown) ? null : <View style={FILL} />;
}
