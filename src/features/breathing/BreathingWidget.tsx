import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { SECTION_ACCENTS } from '#/theme/accents';
import { withAlpha } from '#/theme/colour';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Breathe } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
// Part of the first file, unlike the pages of other widgets: in a panic attack it opens without a connection.
import { BreathingScreen } from './BreathingScreen';

const COLOR = SECTION_ACCENTS.bienestar.light;
/** The pattern whose session takes a minute. */
const ONE_MINUTE = 'calm-46';
/** The leaf grows from a scale of 0.82 to 1.16, and shrinks again in the same time. */
const SMALL = 0.82;
const PULSE = { scaleTo: 1.16 / SMALL, from: 1, to: 1, duration: 3500 };

/** A leaf that grows and shrinks with the breath. A tap starts one minute. The link below opens the full exercise. */
export function BreathingWidget() {
  return (
    <WidgetShell
      iconName="leaf-outline"
      color={COLOR}
      title={t('breathing.widget.title')}
      subtitle={t('breathing.widget.subtitle')}
      renderExpanded={<BreathingScreen embedded route={{ params: {} }} />}
    >
      <Tappable
        accessibilityLabel={t('breathing.start')}
        haptic={12}
        onPress={() => navigate('Breathing', { protocol: ONE_MINUTE, ts: Date.now() })}
        style={styles.body}
      >
        <Breathe {...PULSE}>
          <View style={styles.halo}>
            <View style={styles.leaf}>
              <Icon name="leaf" size={24} color="#FFFFFF" />
            </View>
          </View>
        </Breathe>
      </Tappable>
    </WidgetShell>
  );
}

const middle = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  body: { ...middle, minHeight: 104 },
  halo: {
    ...middle,
    width: 104 * SMALL,
    height: 104 * SMALL,
    borderRadius: 52,
    backgroundColor: withAlpha(COLOR, '1A'),
  },
  leaf: { ...middle, width: 64 * SMALL, height: 64 * SMALL, borderRadius: 32, backgroundColor: COLOR },
});
