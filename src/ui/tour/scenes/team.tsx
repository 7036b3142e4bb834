import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { COACHES, type CoachPersona, specialtyOf } from '#/data/coach/coaches';
import { COACH_INTRODUCTIONS } from '#/data/coach/introductions';
import { pick } from '#/i18n/pick';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { CoachFace } from '#/ui/people/CoachFace';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Halo, Row } from './pieces';

/** The four coaches. A tap on one shows what they do. */
export function Team() {
  const [chosen, choose] = useState<CoachPersona>(COACHES[0]!);
  return (
    <View style={styles.team}>
      <Halo size={160} />
      <Row gap={0}>
        {COACHES.map((coach) => (
          <Member key={coach.key} coach={coach} isChosen={coach === chosen} onPress={() => choose(coach)} />
        ))}
      </Row>
      <Introduction coach={chosen} />
    </View>
  );
}

function Member({
  coach,
  isChosen,
  onPress,
}: {
  coach: CoachPersona;
  isChosen: boolean;
  onPress: () => void;
}) {
  const { accent, ink, rim } = useAccentColours();
  const specialty = specialtyOf(coach);
  return (
    <ScalePressable
      aria-label={`${coach.name} · ${specialty}`}
      aria-selected={isChosen}
      haptic={8}
      onPress={onPress}
      style={styles.member}
    >
      <View
        style={[
          styles.ring,
          { borderColor: isChosen ? accent : rim, transform: [{ scale: isChosen ? 1.08 : 1 }] },
        ]}
      >
        <CoachFace coach={coach} size={42} />
      </View>
      <Words as="caption" allowFontScaling={false} color={isChosen ? ink : undefined} lines={1}>
        {coach.name}
      </Words>
      <Words as="caption" allowFontScaling={false} lines={1} style={styles.specialty}>
        {specialty}
      </Words>
    </ScalePressable>
  );
}

function Introduction({ coach }: { coach: CoachPersona }) {
  const { ink, rim, soft } = useAccentColours();
  const { surface } = useColors();
  const told = COACH_INTRODUCTIONS[coach.key];
  return (
    <View aria-live="polite" style={[styles.card, { backgroundColor: surface, borderColor: rim }]}>
      <Words as="h4" allowFontScaling={false} color={ink} lines={1} style={styles.role}>
        {pick(told.roleEs, told.roleEn)}
      </Words>
      <Words as="caption" allowFontScaling={false} tone="secondary" lines={2}>
        {pick(told.whatEs, told.whatEn)}
      </Words>
      <Row gap={6} style={[styles.ask, { backgroundColor: soft }]}>
        <Icon name="chatbubble" size={12} color={ink} />
        <Words as="caption" allowFontScaling={false} color={ink} lines={1}>
          {pick(told.askEs, told.askEn)}
        </Words>
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  team: { width: 312, alignItems: 'center', gap: 8 },
  member: { width: 78, minHeight: 84, alignItems: 'center', borderRadius: 14 },
  ring: { padding: 2, borderWidth: 2, borderRadius: 26, marginBottom: 3 },
  specialty: { fontSize: 11, lineHeight: 14 },
  card: {
    alignSelf: 'stretch',
    borderWidth: 1,
    borderRadius: 16,
    padding: 11,
    paddingHorizontal: 14,
    gap: 3,
  },
  role: { fontSize: 14, lineHeight: 18 },
  ask: { alignSelf: 'flex-start', height: 24, borderRadius: 12, paddingHorizontal: 10, marginTop: 4 },
});
