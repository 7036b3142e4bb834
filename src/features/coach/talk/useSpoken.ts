import { useEffect, useMemo, useState } from 'react';
import { t } from '#/i18n/t';
import { sentenceAt, sentencesOf } from '#/rules/coach/sentences';
import { playVoice, stopVoice, useVoice } from '#/services/sound/voice';
import { showToast } from '#/services/toast';
import { useLeaving } from '#/ui/useLeaving';

/** Shows a text one sentence at a time. The user moves forward with a tap, or the voice does it while it reads. */
export function useSpoken(text: string, audioUri?: string) {
  const sentences = useMemo(() => sentencesOf(text), [text]);
  const [chosen, setChosen] = useState({ text, at: 0 });
  const voice = useVoice(text);
  const byHand = chosen.text === text ? chosen.at : 0;
  const byVoice = voice?.duration ? sentenceAt(sentences, voice.position / voice.duration) : null;
  const at = Math.min(byVoice ?? byHand, sentences.length - 1);

  // When the voice stops, the sentence it had reached stays on screen.
  useEffect(() => {
    if (byVoice !== null) setChosen({ text, at: byVoice });
  }, [text, byVoice]);

  // Nothing on other screens could stop the voice.
  useLeaving(stopVoice);
  useEffect(() => stopVoice, []);

  const read = () =>
    playVoice(
      { text, source: audioUri ? { uri: audioUri } : null },
      { onDone: (how) => how === 'failed' && showToast({ tone: 'error', message: t('sound.failed') }) },
    );
  return {
    sentences,
    at,
    isReading: voice !== null,
    read,
    toggleVoice: voice ? stopVoice : read,
    next: at < sentences.length - 1 ? () => setChosen({ text, at: at + 1 }) : undefined,
  };
}

export type Spoken = ReturnType<typeof useSpoken>;
