import { startTransition, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { amountOr0 } from '#/core/read';
import { slices } from '#/core/slices';
import { signalsByPieces } from '#/rules/home/signals';
import { knownMeetings } from '#/services/community/meetings';
import { useAppNow } from '#/state/app';
import { createStored, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { FadeInUp } from '#/ui/motion';
import { NowLetter } from './NowLetter';
import { warmWords } from './warmWords';

/**
 * The height of the last letter, or 0 if there was none. This space is reserved while the next one is computed, so that
 * the page below doesn't move.
 */
const lastHeight = createStored<number>({ key: 'gavro.letterHeight', initial: 0, read: amountOr0 });

export const useHasLetter = (): boolean => useStored(lastHeight) > 0;

/** Computes the data for the letter in slices, so that taps are answered in between. */
function useIsReady(visit: Date, isRead: boolean): boolean {
  const app = useAppNow();
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    if (!isRead) return;
    let isHere = true;
    const workOut = async () => {
      const pause = slices();
      for (const _ of signalsByPieces(app, visit)) await pause();
      await Promise.all([warmWords.get(), knownMeetings.get()]);
    };
    void workOut()
      .catch(noteFailure)
      .then(() => isHere && startTransition(() => setReady(true)));
    return () => {
      isHere = false;
    };
  }, [app, visit, isRead]);
  return isReady;
}

/** The place of the letter, the suggestion at the top of the home. It appears once its records are loaded. */
export function LetterPlace({ visit, isRead }: { visit: Date; isRead: boolean }) {
  const height = useStored(lastHeight);
  const isReady = useIsReady(visit, isRead);
  const keep = (now: number) => {
    if (isReady && Math.round(now) !== height) void lastHeight.set(Math.round(now));
  };
  return (
    <View style={styles.sky}>
      <View
        style={isReady ? null : { height }}
        onLayout={({ nativeEvent }) => keep(nativeEvent.layout.height)}
      >
        {isReady && (
          <FadeInUp>
            <NowLetter visit={visit} />
          </FadeInUp>
        )}
      </View>
    </View>
  );
}

/** Leaves room for the sun above the hill. */
const styles = StyleSheet.create({ sky: { paddingTop: 40 + spacing.md } });
