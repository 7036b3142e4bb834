import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { navigationRef } from '#/services/navigation';
import { DOUBLE_TAP_MS } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';

/** Their last button lies where the next screen has something of its own. */
const QUESTIONS = ['MasterOnboarding', 'Onboarding'];

/** Whoever taps twice to be done means nothing of what comes to lie under their finger. */
export function SecondTap() {
  const [isExpected, setExpected] = useState(false);
  useEffect(() => {
    let before = '';
    return navigationRef.addListener('state', () => {
      const now = navigationRef.getCurrentRoute()?.name ?? '';
      if (QUESTIONS.includes(before) && !QUESTIONS.includes(now)) setExpected(true);
      before = now;
    });
  }, []);
  useEffect(() => {
    if (!isExpected) return;
    const timer = setTimeout(() => setExpected(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [isExpected]);
  return isExpected && <View style={FILL} />;
}
