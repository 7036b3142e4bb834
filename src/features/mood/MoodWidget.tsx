import { StyleSheet, View } from 'react-native';
import { MOOD_NAMES } from '#/data/mood/moods';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { moodOn } from '#/rules/mood/day';
import { setMood } from '#/state/actions/mood';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { MOOD_COLOURS, radius } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { createCode } from '#/ui/code';
import { MoodFace } from '#/ui/people/MoodFace';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./MoodScreen').then((m) => m.MoodScreen));

const COLOR = SECTION_ACCENTS.bienestar.light;

/** Today's mood with one tap. */
export function MoodWidget() {
  const app = useApp();
  const today = useToday();
  const { background } = useColors();
  const score = moodOn(app.mood, today)?.score;
  const name = score && pickText(MOOD_NAMES[score - 1]!);
  return (
    <WidgetShell
      iconName="happy-outline"
      color={COLOR}
      title={t('mood.ask')}
      subtitle={name ? t('mood.widget.today', { mood: name }) : t('mood.widget.tap')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <View role="radiogroup" aria-label={t('mood.ask')} style={styles.faces}>
        {MOOD_NAMES.map((step, at) => {
          const isChosen = score === at + 1;
          const { c, s } = MOOD_COLOURS[at]!;
          return (
            <ScalePressable
              key={step.es}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={pickText(step)}
              haptic={10}
              onPress={() => setMood(app, at + 1, today)}
              style={[
                styles.face,
                { backgroundColor: background },
                isChosen && { backgroundColor: s, borderColor: c, transform: [{ scale: 1.06 }] },
              ]}
            >
              <MoodFace score={at + 1} size={42} />
            </ScalePressable>
          );
        })}
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  faces: { flexDirection: 'row', gap: 6 },
  face: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 6,
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: radius.lg,
  },
});
