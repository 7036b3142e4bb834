import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { navigationRef } from '#/services/navigation';
import { FILL } from '#/ui/screen/layout';
import { useSettled } from '#/ui/secondTap';

/** Their last button lies where the next screen has something of its own. */
const QUESTIONS = ['MasterOnboarding', 'Onboarding'];

/** Whoever taps twice to be done means nothing of what comes to lie under their finger. */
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
