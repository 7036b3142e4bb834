import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { instead } from '#/core/failure';
import { getLang } from '#/i18n/language';
import { t } from '#/i18n/t';
import { isSoundThere } from '#/platform/soundFiles';
import { type DocSummary, readDocument } from '#/rules/notes/record';
import { buildPodcastScript } from '#/services/ai/vision/podcast';
import { generatePodcastTwoVoices, scriptToNarration } from '#/services/podcast';
import { savePodcastMp3 } from '#/services/speech';
import { showToast } from '#/services/toast';
import { updateDocSummary } from '#/state/actions/notes';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { AudioPlayer } from '#/ui/sound/AudioPlayer';
import { Icon } from '#/ui/text/Icon';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { GeneratingBar } from './GeneratingBar';

/** The text from which the podcast is made. */
const storyOf = (doc: DocSummary): string => {
  const { tldr, sections, keyPoints } = readDocument(doc);
  return [tldr, ...sections.flatMap(({ points }) => points), ...keyPoints].filter(Boolean).join('. ');
};

/** The podcast's file, or null if it isn't on this device: backups don't contain audio. */
function usePodcast({ podcastUri }: DocSummary): string | null {
  const [there, setThere] = useState<string | null>(null);
  useEffect(() => {
    let isHere = true;
    if (!podcastUri) setThere(null);
    else {
      void isSoundThere(podcastUri)
        .catch(instead(false))
        .then((isThere) => isHere && setThere(isThere ? podcastUri : null));
    }
    return () => {
      isHere = false;
    };
  }, [podcastUri]);
  return there;
}

/** A podcast of two minutes about a document. Without a connection the device reads the summary aloud. */
export function Podcast({ doc }: { doc: DocSummary }) {
  const app = useApp();
  const { ink } = useAccentColours();
  const growth = useTextGrowth();
  const podcast = usePodcast(doc);
  const [isBusy, setBusy] = useState(false);
  const [isNew, setNew] = useState(false);
  const [narration, setNarration] = useState<string | null>(null);

  const make = async () => {
    const story = storyOf(doc);
    if (isBusy) return;
    if (!story) {
      showToast({ title: t('documents.podcast'), message: t('documents.podcastNoSummary'), tone: 'warn' });
      return;
    }
    setBusy(true);
    setNarration(null);
    const script = await buildPodcastScript({ summaryText: story }).catch(instead(null));
    const audio = script
      ? await generatePodcastTwoVoices({ segments: script, languageCode: getLang(), single: true })
      : null;
    const uri = audio && (await savePodcastMp3(audio, doc.id));
    setBusy(false);
    if (uri) {
      setNew(true);
      updateDocSummary(app, doc.id, { podcastUri: uri });
    } else setNarration(scriptToNarration(script) || story);
  };

  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Icon name="headset-outline" size={24} color={ink} />
        <View style={[styles.words, { flexBasis: 100 * growth }]}>
          <Words as="h4">{t('documents.podcast')}</Words>
          <Words as="bodySmall" tone="secondary">
            {t('documents.podcastNote')}
          </Words>
        </View>
        {podcast || narration || isBusy ? null : (
          <PillButton
            icon="play-outline"
            title={t('documents.podcastGenerate')}
            onPress={() => void make()}
          />
        )}
      </View>
      {isBusy ? (
        <GeneratingBar label={t('documents.podcast')} hint={t('documents.podcastGenerating')} />
      ) : podcast ? (
        <AudioPlayer key={podcast} source={{ uri: podcast }} title={doc.title} autoPlay={isNew} />
      ) : narration ? (
        <AudioPlayer text={narration} title={doc.title} autoPlay onClose={() => setNarration(null)} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.md, marginTop: spacing.md },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
  },
  words: { flexGrow: 1, flexShrink: 1 },
});
