import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Heading } from '#/ui/text/Heading';
import type { IconName } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';

export type HeaderAction = { label: string; onPress?: () => void; icon?: IconName | (string & {}) };

/** A `Heading` with a count and a link. */
export function SectionHeader({
  title,
  caption,
  action,
  accent,
  sticky = false,
  style,
}: {
  title?: string;
  caption?: string | number;
  action?: HeaderAction;
  accent?: string;
  /** For a heading that stays at the top of a list, which needs a background. */
  sticky?: boolean;
  style?: StyleProp<ViewStyle>;
}) {
  const { background } = useColors();
  return (
    <View style={[sticky && { backgroundColor: background }, style]}>
      <Heading
        note={caption === undefined || caption === '' ? undefined : String(caption)}
        right={action?.label}
        onPress={action?.onPress}
        accent={accent}
      >
        {title}
      </Heading>
    </View>
  );
}
