import { StyleSheet, View } from 'react-native';
import { amountOr0 } from '#/core/read';
import { createStored, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { FadeInUp } from '#/ui/motion';
import { NowLetter } from './NowLetter';

/**
 * How tall the last letter was, 0 where there was none. Its place is kept while the next one is written, so that the
 * day below it stays where it is.
 */
const lastHeight = createStored<number>({ key: 'gavro.letterHeight', initial: 0, read: amountOr0 });

export const useHasLetter = (): boolean => useStored(lastHeight) > 0;

/** The sky, and the letter that stands in it once its records are read. */
export function LetterPlace({ visit, isRead }: { visit: Date; isRead: boolean }) {
  const height = useStored(lastHeight);
  const keep = (now: number) => {
    if (isRead && Math.round(now) !== height) void lastHeight.set(Math.round(now));
  };
  return (
    <View style={styles.sky}>
      <View
        style={isRead ? null : { height }}
        onLayout={({ nativeEvent }) => keep(nativeEvent.layout.height)}
      >
        {isRead && (
          <FadeInUp>
            <NowLetter visit={visit} />
          </FadeInUp>
        )}
      </View>
    </View>
  );
}

/** The sun has its place above the hill. */
const styles = StyleSheet.create({ sky: { paddingTop: 40 + spacing.md } });
