import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { pickText } from '#/i18n/pick';
import { homeSectionById } from '#/rules/home/sections';
import { noteUse } from '#/storage/blockUse';
import { spacing } from '#/theme/tokens';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { Heading } from '#/ui/text/Heading';

/** Under this name the uses of the home's blocks are counted, and its automatic order is switched. */
export const SURFACE = 'home';

/** What every block of the home is given. */
export type BlockProps = { visit: Date };

/**
 * A block of the home that has something to show. Whatever is tapped in it counts, so that what is used rises.
 * `bare` for one that brings its own heading.
 */
export function Block({
  id,
  right,
  onPress,
  bare = false,
  children,
}: {
  id: string;
  right?: ReactNode;
  /** Where the word at the right leads. */
  onPress?: () => void;
  bare?: boolean;
  children?: ReactNode;
}) {
  const section = homeSectionById(id);
  return (
    <UsageTap onUse={() => noteUse(SURFACE, id)} style={styles.block}>
      {!bare && section && (
        <Heading right={right} onPress={onPress}>
          {pickText(section)}
        </Heading>
      )}
      {children}
    </UsageTap>
  );
}

const styles = StyleSheet.create({ block: { gap: spacing.md } });
