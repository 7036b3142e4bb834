import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useDictation } from '#/ui/fields/useDictation';
import { Breathe } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';
import { ScalePressable } from './ScalePressable';

/**
 * The microphone of a text field. It pulsates while listening; a second tap, a pause in speaking or typing stops it.
 */
export function DictationButton({
  text,
  onText,
  accent,
  atOnce = false,
}: {
  text: string;
  onText: (text: string) => void;
  accent?: string;
  /** Starts listening immediately, because the user has already chosen to dictate. */
  atOnce?: boolean;
}) {
  const colors = useColors();
  const colours = useAccentColours(accent || colors.primary);
  const { isListening, toggle } = useDictation(text, onText);
  const begin = useRef(atOnce ? toggle : null);
  useEffect(() => void begin.current?.(), []);
  return (
    <ScalePressable
      accessibilityLabel={t(isListening ? 'speech.stop' : 'speech.start')}
      onPress={toggle}
      haptic={12}
      hitSlop={6}
      style={styles.button}
    >
      {isListening && (
        <Breathe scaleTo={1.35} from={0.3} to={0.12} duration={900} style={FILL}>
          <View style={[styles.round, { backgroundColor: colours.accent }]} />
        </Breathe>
      )}
      <View style={[styles.round, styles.face, isListening && { backgroundColor: colours.fill }]}>
        <Icon
          name={isListening ? 'stop' : 'mic-outline'}
          size={isListening ? 16 : 22}
          color={isListening ? '#FFFFFF' : colours.ink}
        />
      </View>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 36, height: 36 },
  round: { width: 36, height: 36, borderRadius: radius.full },
  face: { alignItems: 'center', justifyContent: 'center' },
});
