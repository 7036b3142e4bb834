import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { CoachJournalEntry } from '#/rules/coach/record';
import { navigate } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { GlobalAudioControl } from '#/ui/sound/AudioPlayer';
import { ShareReflectionButton } from '../ShareReflectionButton';

/** A player for a reflection, which continues when the user leaves the home. */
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
      <View style={styles.row}>
        <PillButton
          icon="book-outline"
          title={t('coach.reflect.read')}
          onPress={() => navigate('CoachHistory')}
        />
        {shareable && <ShareReflectionButton text={text} audioUri={audioUri} />}
      </View>
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm } });
