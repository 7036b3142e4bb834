import { useState } from 'react';
import type { TourKey } from '#/data/tourFlags';
import { SECTION_DEMOS } from '#/data/tours';
import { PrimaryButton } from '#/ui/PrimaryButton';
import SectionDemo from '#/ui/tour/SectionDemo';
import { Row } from '../Sample';

/** The guided tours, each as it is shown to somebody who has every module. */
export function Guides() {
  const [tour, setTour] = useState<TourKey>('welcome');
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Row>
        {(Object.keys(SECTION_DEMOS) as TourKey[]).map((key) => (
          <PrimaryButton
            key={key}
            variant="secondary"
            title={key}
            tint={SECTION_DEMOS[key].accent}
            onPress={() => {
              setTour(key);
              setOpen(true);
            }}
          />
        ))}
      </Row>
      <SectionDemo
        visible={isOpen}
        {...SECTION_DEMOS[tour]}
        onDone={() => setOpen(false)}
        onAction={() => {}}
      />
    </>
  );
}
