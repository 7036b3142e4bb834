import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SectionScreen } from '#/features/sections/SectionScreen';
import { SectionStart } from '#/features/sections/SectionStart';
import { pick } from '#/i18n/pick';
import { navigate } from '#/services/navigation';
import { MOOD_COLOURS, spacing } from '#/theme/tokens';
import { chosenButton, ScalePressable } from '#/ui/buttons/ScalePressable';
import { MoodFace } from '#/ui/people/MoodFace';
import { Words } from '#/ui/text/Words';

const NAMES = [
  ['Muy mal', 'Awful'],
  ['Mal', 'Bad'],
  ['Normal', 'OK'],
  ['Bien', 'Good'],
  ['Genial', 'Great'],
] as const;
const FEELING = [
  ['Hoy estás muy mal', 'You feel awful today'],
  ['Hoy estás mal', 'You feel bad today'],
  ['Hoy estás normal', 'You feel OK today'],
  ['Hoy estás bien', 'You feel good today'],
  ['Hoy estás genial', 'You feel great today'],
] as const;

const feeling = (mood: number) => {
  const [es, en] = FEELING[mood - 1]!;
  return pick<string>(es, en);
};

/** A section that is still empty: its question is answered with the first step. */
export function NewSection() {
  const [mood, setMood] = useState<number | null>(null);
  const today = mood === null ? {} : { colour: MOOD_COLOURS[mood - 1]!.c };
  return (
    <SectionScreen
      back
      section="bienestar"
      title={pick('Bienestar', 'Wellness')}
      subtitle={pick('Tu coach de bienestar', 'Your wellness coach')}
      intake={{ key: 'kit', spec: { id: 'section-kit', steps: [] }, title: '' }}
      start={
        <SectionStart
          icon="heart"
          isLit={mood !== null}
          beads={Array.from({ length: 14 }, (_, at) => (at ? {} : { isToday: true, ...today }))}
          title={mood === null ? pick('¿Cómo estás hoy?', 'How are you today?') : feeling(mood)}
          text={
            mood === null
              ? pick('Toca una cara y se enciende tu primer día.', 'Tap a face and your first day lights up.')
              : pick('Tu primer día está encendido.', 'Your first day is lit.')
          }
          later={[
            {
              icon: 'moon-outline',
              label: pick('Sueño', 'Sleep'),
              onPress: () => navigate('Sleep'),
            },
            {
              icon: 'book-outline',
              label: pick('Diario', 'Journal'),
              onPress: () => navigate('Journal'),
            },
            {
              icon: 'medkit-outline',
              label: pick('Medicinas', 'Medicines'),
              onPress: () => navigate('Meds'),
            },
            {
              icon: 'leaf-outline',
              label: pick('Rutinas', 'Routines'),
              onPress: () => navigate('SelfCare'),
            },
          ]}
        >
          <View style={styles.faces}>
            {NAMES.map(([es, en], at) => (
              <ScalePressable
                key={es}
                accessibilityLabel={pick(es, en)}
                {...chosenButton(mood === at + 1)}
                haptic={10}
                onPress={() => setMood(at + 1)}
                style={styles.face}
              >
                <MoodFace score={at + 1} size={mood === null ? 52 : mood === at + 1 ? 58 : 41} />
                <Words as="caption" tone={mood === at + 1 ? 'text' : 'secondary'} center lines={1}>
                  {pick(es, en)}
                </Words>
              </ScalePressable>
            ))}
          </View>
        </SectionStart>
      }
    />
  );
}

const styles = StyleSheet.create({
  faces: { flexDirection: 'row', paddingHorizontal: spacing.xs, alignItems: 'flex-end', minHeight: 84 },
  face: { flex: 1, alignItems: 'center', gap: spacing.sm },
});
