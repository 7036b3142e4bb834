import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import { radius } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { GroundWindow } from '#/ui/screen/Ground';
import { Icon, type IconName } from '#/ui/text/Icon';

/**
 * A photo of a place, a dish or a trip. Without a photo, or if it can't be loaded, it shows the sky at `hour`, or else
 * the icon.
 */
export function Photo({
  uri,
  label,
  hour,
  icon = 'image-outline',
  accent,
  width,
  height = width,
  round = radius.md,
}: {
  uri?: string | null;
  /** A description for screen readers. Leave it out if text beside the photo says the same. */
  label?: string;
  hour?: number;
  icon?: IconName | (string & {});
  accent?: string;
  width: number;
  height?: number;
  round?: number;
}) {
  const { section } = useAccent();
  const { soft, ink } = useAccentColours(accent);
  const [missing, setMissing] = useState<string>();
  const frame = { width, height, borderRadius: round };
  if (uri && uri !== missing) {
    return (
      <Image
        source={{ uri }}
        onError={() => setMissing(uri)}
        alt={label ?? ''}
        resizeMode="cover"
        style={[frame, { backgroundColor: soft }]}
      />
    );
  }
  if (hour !== undefined) {
    return (
      <GroundWindow
        hour={hour}
        accent={accent}
        land={section}
        width={width}
        height={height}
        round={round}
        {...cropFor(width, height)}
      />
    );
  }
  return (
    <View aria-hidden style={[frame, styles.empty, { backgroundColor: soft }]}>
      <Icon name={icon} size={Math.min(28, height * 0.45)} color={ink} />
    </View>
  );
}

/** The part of the sky with the sun, for a frame of this shape. More than 294 would reach beyond its right end. */
function cropFor(width: number, height: number) {
  const across = clamp((width / height) * 120, 130, 294);
  return { left: Math.max(0, 300 - across * 0.62), top: 6, across };
}

const styles = StyleSheet.create({ empty: { alignItems: 'center', justifyContent: 'center' } });
