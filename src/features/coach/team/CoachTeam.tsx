import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { COACH_COLOURS, COACHES, type CoachPersona, specialtyOf } from '#/data/coach/coaches';
import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { CoachFace } from '#/ui/people/CoachFace';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { useKept } from '#/ui/useKept';
import { TeamSheet } from './TeamSheet';

function Member({ coach, onPress }: { coach: CoachPersona; onPress: () => void }) {
  const { ink } = useAccentColours(COACH_COLOURS[coach.key]);
  return (
    <ScalePressable
      accessibilityLabel={`${coach.name} · ${specialtyOf(coach)}`}
      scaleTo={0.96}
      haptic={10}
      onPress={onPress}
      style={[styles.member, useIsTextLarge() && styles.wide]}
    >
      <CoachFace coach={coach} />
      <Words as="h4" color={ink} lines={1}>
        {coach.name}
      </Words>
      <Words as="caption" tone="secondary" lines={1}>
        {specialtyOf(coach)}
      </Words>
    </ScalePressable>
  );
}

/** The coaches of the plan: the one for fasting only for who may fast. A tap on one starts a conversation. */
export function CoachTeam() {
  const [opened, setOpened] = useState<CoachPersona | null>(null);
  const shown = useKept(opened);
  const { mustNotFast } = useApp().limits;
  const team = COACHES.filter(({ key }) => !(mustNotFast && key === 'sol'));
  // None of them could ever answer.
  if (!useHasAI()) return null;
  return (
    <>
      <Heading>{t('coach.team.title')}</Heading>
      <Panel>
        <View style={styles.team}>
          {team.map((coach) => (
            <Member key={coach.key} coach={coach} onPress={() => setOpened(coach)} />
          ))}
        </View>
      </Panel>
      {shown && <TeamSheet coach={shown} visible={opened !== null} onClose={() => setOpened(null)} />}
    </>
  );
}

const styles = StyleSheet.create({
  team: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: spacing.md,
    paddingVertical: spacing.md,
    paddingHorizontal: spacing.sm,
  },
  member: { flex: 1, alignItems: 'center', gap: spacing.xxs },
  /** Two in a row, as names in large text need the room. */
  wide: { flexBasis: '50%' },
});
