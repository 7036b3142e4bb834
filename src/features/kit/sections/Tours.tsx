import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TourKey } from '#/data/tourFlags';
import { SECTION_DEMOS } from '#/data/tours';
import { pick } from '#/i18n/pick';
import { open } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { DEMO_SCENES, DemoIllo } from '#/ui/tour/DemoIllo';
import SectionDemo from '#/ui/tour/SectionDemo';
import { Named, Row, Sample } from '../Sample';

/** Plays any tour as it appears if all its screens are available. */
function Play() {
  const [tour, setTour] = useState<TourKey>('welcome');
  const [isOpen, setOpen] = useState(false);
  const play = (key: TourKey) => {
    setTour(key);
    setOpen(true);
  };
  return (
    <>
      <Row>
        {Object.entries(SECTION_DEMOS).map(([key, { accent }]) => (
          <PillButton key={key} icon="play" title={key} color={accent} onPress={() => play(key as TourKey)} />
        ))}
      </Row>
      <SectionDemo
        visible={isOpen}
        {...SECTION_DEMOS[tour]}
        onDone={() => setOpen(false)}
        onAction={(route) => open(route)}
      />
    </>
  );
}

export function Tours() {
  const { accent } = useAccent();
  return (
    <Sample
      title={pick('Visitas guiadas', 'Guided tours')}
      rule={pick(
        'Cada paso lleva un dibujo animado encima del texto.',
        'Every step has an animated picture above its text.',
      )}
    >
      <Play />
      <View style={styles.grid}>
        <Named name="fallback">
          <DemoIllo icon="compass" accent={accent} height={116} />
        </Named>
        {Object.keys(DEMO_SCENES).map((name) => (
          <Named key={name} name={name}>
            <DemoIllo name={name} accent={accent} height={116} />
          </Named>
        ))}
        <Named name="fan, highlight coach">
          <DemoIllo name="fan" highlight="coach" accent={accent} height={116} />
        </Named>
      </View>
    </Sample>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing.lg },
});
