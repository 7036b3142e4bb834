import { StyleSheet, View } from 'react-native';
import type { PetNeed } from '#/rules/pets/next';
import { tagWords } from '#/rules/pets/words';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const SIDE = 60;
/** How far the text grows with the device's text size, because a round tag has little space. */
const MOST = 1.1;

/**
 * A pet's next need and its date as a tag on the collar or lead. It is amber if the date is today, and empty if there
 * is no need.
 */
export function Tag({ need }: { need?: PetNeed }) {
  const { hillFoot } = useAccentColours();
  const today = useToday();
  if (!need) return <View style={[styles.ring, styles.tag]} aria-hidden />;
  const { top, below } = tagWords(need, today);
  return (
    <View style={styles.hung} aria-hidden>
      <View style={styles.eye} />
      <View style={[styles.tag, { backgroundColor: need.day === today ? '#FFD489' : '#FFFFFF' }]}>
        <Words as="h4" color={hillFoot} maxFontSizeMultiplier={MOST} lines={1} style={styles.top}>
          {top}
        </Words>
        <Words as="caption" color={hillFoot} maxFontSizeMultiplier={MOST} lines={1} style={styles.below}>
          {below}
        </Words>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  hung: { alignItems: 'center', paddingTop: 7 },
  eye: {
    position: 'absolute',
    top: 0,
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 2.6,
    borderColor: '#FFFFFF',
  },
  tag: { width: SIDE, height: SIDE, borderRadius: SIDE / 2, alignItems: 'center', justifyContent: 'center' },
  ring: { borderWidth: 2.6, borderColor: 'rgba(255,255,255,0.6)', marginTop: 7 },
  top: { lineHeight: 18 },
  below: { lineHeight: 14, fontSize: 11.5 },
});
