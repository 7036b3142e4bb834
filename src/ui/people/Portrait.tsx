import { type ReactNode, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/**
 * A round picture of a person, a pet or a car. It shows the first of these that is given: photo, drawing, emoji, icon,
 * first letter of the name.
 */
export function Portrait({
  name,
  photo,
  drawing,
  emoji,
  icon,
  color,
  size = 48,
  onPress,
}: {
  name: string;
  /** The URL of the photo. */
  photo?: string | null;
  drawing?: ReactNode;
  emoji?: string;
  icon?: IconName | (string & {});
  color?: string;
  size?: number;
  onPress?: () => void;
}) {
  const { soft, ink } = useAccentColours(color);
  const [missing, setMissing] = useState<string>();
  const round = { width: size, height: size, borderRadius: size / 2 };
  const letter = [...name.trim()][0]?.toUpperCase();
  const words = (text: string, share: number) => (
    <Words
      as="h2"
      allowFontScaling={false}
      color={ink}
      style={{ fontSize: size * share, lineHeight: size * 0.74, letterSpacing: 0 }}
    >
      {text}
    </Words>
  );
  const face =
    photo && photo !== missing ? (
      <Image source={{ uri: photo }} onError={() => setMissing(photo)} style={round} />
    ) : drawing ? (
      drawing
    ) : emoji ? (
      words(emoji, 0.56)
    ) : icon ? (
      <Icon name={icon} size={size * 0.46} color={ink} />
    ) : letter ? (
      words(letter, 0.44)
    ) : (
      <Icon name="person" size={size * 0.46} color={ink} />
    );
  return (
    <Tappable
      accessibilityLabel={name}
      onPress={onPress}
      style={[styles.face, round, { backgroundColor: soft }]}
    >
      <View aria-hidden style={styles.face}>
        {face}
      </View>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  face: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
