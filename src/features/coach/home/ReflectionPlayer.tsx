import { StyleSheet, View } from 'react-native';
import type { CoachJournalEntry } from '#/rules/coach/record';
import { GlobalAudioControl } from '#/ui/sound/AudioPlayer';
import { ShareReflectionButton } from '../ShareReflectionButton';

/** A reflection that goes on playing when the home is left. */
export function ReflectionPlayer({ entry, title }: { entry: CoachJournalEntry; title: string }) {
  const { text, audioUri, shareable, id } = entry;
  return (
    <>
      <GlobalAudioControl
        trackKey={audioUri ?? id}
        source={audioUri ? { uri: audioUri } : null}
        text={text}
        title={title}
      />
      {shareable && (
        <View style={styles.row}>
          <ShareReflectionButton text={text} audioUri={audioUri} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
