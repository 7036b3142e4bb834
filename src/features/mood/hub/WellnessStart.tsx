import { StyleSheet, View } from 'react-native';
import { MOOD_NAMES } from '#/data/mood/moods';
import type { RouteName } from '#/data/routes';
import { SectionStart } from '#/features/sections/SectionStart';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { MOOD_COLOURS, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { MoodFace } from '#/ui/people/MoodFace';
import { Words } from '#/ui/text/Words';

const LATER: readonly [RouteName, icon: string, name: 'sleep' | 'journal' | 'meds' | 'routines'][] = [
  ['Sleep', 'moon-outline', 'sleep'],
  ['Journal', 'book-outline', 'journal'],
  ['Meds', 'medkit-outline', 'meds'],
  ['SelfCare', 'leaf-outline', 'routines'],
];

const DAYS = 14;

/** A section in which nothing has been kept yet: how somebody is today is its first step. */
export function WellnessStart({ score, onScore }: { score?: number; onScore: (score: number) => void }) {
  const lit = score ? { colour: MOOD_COLOURS[score - 1]!.c } : {};
  return (
    <SectionStart
      icon="heart"
      isLit={score !== undefined}
      beads={Array.from({ length: DAYS }, (_, at) => (at ? {} : { isToday: true, ...lit }))}
      title={score ? t(`wellness.feeling.m${score as 1}`) : t('wellness.ask')}
      text={t(score ? 'wellness.lit' : 'wellness.firstTap')}
      later={LATER.filter(([route]) => routeVisible(route)).map(([route, icon, name]) => ({
        icon,
        label: t(`wellness.first.${name}`),
        onPress: () => navigate(route as 'Journal'),
      }))}
    >
      <View role="radiogroup" aria-label={t('wellness.ask')} style={styles.faces}>
        {MOOD_NAMES.map((name, at) => {
          const isChosen = score === at + 1;
          return (
            <ScalePressable
              key={name.es}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={pickText(name)}
              haptic={10}
              onPress={() => onScore(at + 1)}
              style={styles.face}
            >
              <MoodFace score={at + 1} size={score === undefined ? 52 : isChosen ? 58 : 41} />
              <Words as="caption" tone={isChosen ? 'text' : 'secondary'} center lines={1}>
                {pickText(name)}
              </Words>
            </ScalePressable>
          );
        })}
      </View>
    </SectionStart>
  );
}

const styles = StyleSheet.create({
  faces: { flexDirection: 'row', paddingHorizontal: spacing.xs, alignItems: 'flex-end', minHeight: 84 },
  face: { flex: 1, alignItems: 'center', gap: spacing.sm },
});
