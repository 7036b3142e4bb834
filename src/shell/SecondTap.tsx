import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { navigationRef } from '#/services/navigation';
import { FILL } from '#/ui/screen/layout';
import { useSettled } from '#/ui/secondTap';

/** The questionnaires of the first start. */
const QUESTIONS = ['MasterOnboarding', 'Onboarding'];

/**
 * Ignores taps for a moment after a questionnaire is closed. Otherwise the second half of a double tap on its last
 * button would hit something on the next screen.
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
