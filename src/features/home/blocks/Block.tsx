import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { pickText } from '#/i18n/pick';
import { homeSectionById } from '#/rules/home/sections';
import { noteUse } from '#/storage/blockUse';
import { spacing } from '#/theme/tokens';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { Heading } from '#/ui/text/Heading';

/** The name of the home in the settings for automatic order and in the counts of taps. */
export const SURFACE = 'home';

/** The properties of every block of the home. */
export type BlockProps = { visit: Date };

/**
 * A block of the home. Taps in it are counted for the automatic order. `bare` is for a block with a heading of its own.
 */
export function Block({
  id,
  title,
  right,
  onPress,
  bare = false,
  children,
}: {
  id: string;
  /** Instead of the usual name of the block. */
  title?: string;
  right?: ReactNode;
  /** Called by a tap on the text at the right. */
  onPress?: () => void;
  bare?: boolean;
  children?: ReactNode;
}) {
  const section = homeSectionById(id);
  return (
    <UsageTap onUse={() => noteUse(SURFACE, id)} style={styles.block}>
      {!bare && section && (
        <Heading right={right} onPress={onPress}>
          {title ?? pickText(section)}
        </Heading>
      )}
      {children}
    </UsageTap>
  );
}

const styles = StyleSheet.create({ block: { gap: spacing.md } });
