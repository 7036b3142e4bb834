import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { DEMO_SCENES, DemoIllo } from '#/ui/tour/DemoIllo';
import { Named, Sample } from '../Sample';

export function Tours() {
  const { accent } = useAccent();
  return (
    <Sample
      title={pick('Visitas guiadas', 'Guided tours')}
      rule={pick('Un dibujo que se mueve encima de cada paso.', 'A picture that moves above every step.')}
    >
      <View style={styles.grid}>
        <Named name="fallback">
          <DemoIllo icon="compass" accent={accent} height={116} />
        </Named>
        {Object.keys(DEMO_SCENES).map((name) => (
          <Named key={name} name={name}>
            <DemoIllo name={name} accent={accent} height={116} />
          </Named>
        ))}
        <Named name="fan, highlight 2">
          <DemoIllo name="fan" highlight={2} accent={accent} height={116} />
        </Named>
      </View>
    </Sample>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing.lg },
});
