import { lazy, Suspense, useEffect, useState } from 'react';
import { deliveryCheckSlot } from '#/services/notifications/deliverySlot';

const DeliverySheet = lazy(() => import('./DeliveryCheck').then((m) => ({ default: m.DeliverySheet })));

/** Shows the delivery check above every screen. It is loaded when first needed. */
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
  // This component is mounted again when the language changes, which updates the texts of the reminders.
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
