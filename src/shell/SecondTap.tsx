import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { navigationRef } from '#/services/navigation';
import { FILL } from '#/ui/screen/layout';
import { useSettled } from '#/ui/secondTap';

/** The questionnaires of the first start. */
const QUESTIONS = ['MasterOnboarding', 'Onboarding'];

/**
 * Takes the second tap of somebody who taps twice on a questionnaire's last button: it would hit whatever the next
 * screen has at that place.
 */
export function SecondTap() {
  const [leavings, setLeavings] = useState(0);
  useEffect(() => {
    let before = '';
    return navigationRef.addListener('state', () => {
      const now = navigationRef.getCurrentRoute()?.name ?? '';
      if (QUESTIONS.includes(before) && !QUESTIONS.includes(now)) setLeavings((count) => count + 1);
      before = now;
    });
  }, []);
  const takesTaps = useSettled(leavings);
  return leavings > 0 && !takesTaps && <View style={FILL} />;
}
