import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { BottomSheet } from './BottomSheet';

/** More than the height of any window, so that the sheet is as high as its content. */
const TALL = [2000];

export type Opened = { visible: boolean; onClose: () => void };

/** A sheet that explains something in a few points, with its buttons below. */
export function ExplainedSheet({
  title,
  body,
  points,
  icon,
  children,
  ...opened
}: Opened & {
  title: string;
  body: string;
  points: readonly string[];
  icon: IconName;
  children: ReactNode;
}) {
  const { ink } = useAccentColours();
  return (
    <BottomSheet {...opened} snapPoints={TALL} accessibilityLabel={title}>
      <View style={styles.sheet}>
        <Words as="h2" role="heading">
          {title}
        </Words>
        <Words tone="secondary">{body}</Words>
        {points.map((point) => (
          <View key={point} style={styles.point}>
            <Icon name={icon} size={20} color={ink} />
            <Words style={styles.words}>{point}</Words>
          </View>
        ))}
        {children}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md },
  point: { flexDirection: 'row', gap: spacing.md },
  words: { flex: 1 },
});
