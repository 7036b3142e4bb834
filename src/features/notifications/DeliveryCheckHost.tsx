import { lazy, Suspense, useEffect, useState } from 'react';
import { deliveryCheckSlot } from '#/services/notifications/deliverySlot';

const DeliverySheet = lazy(() => import('./DeliveryCheck').then((m) => ({ default: m.DeliverySheet })));

/** Where the delivery check is shown, whoever asks for it. It loads when it is first asked for. */
export function DeliveryCheckHost() {
  const [wasAsked, setAsked] = useState(false);
  const [isVisible, setVisible] = useState(false);
  useEffect(
    () =>
      deliveryCheckSlot.host((_, answer) => {
        setAsked(true);
        setVisible(true);
        answer(true);
      }),
    [],
  );
  // This is mounted anew when the language changes: the reminders are then written in the new one.
  useEffect(() => {
    void import('#/services/reminders/registry').then(({ reminders }) => reminders.arm());
  }, []);
  return (
    wasAsked && (
      <Suspense fallback={null}>
        <DeliverySheet visible={isVisible} onClose={() => setVisible(false)} />
      </Suspense>
    )
  );
}
