import { useCallback, useEffect, useRef, useState } from 'react';
import { isRecord } from '#/core/read';
import { t } from '#/i18n/t';
import {
  isMicrophoneTaken,
  isVoiceAvailable,
  requestMicPermission,
  startListening,
  stopListening,
} from '#/services/dictation';
import { showToast } from '#/services/toast';

const sayClosed = () =>
  showToast({ title: t('speech.permTitle'), message: t('speech.permBody'), tone: 'warn', icon: 'mic-off' });

const sayFailed = (error: unknown) =>
  isRecord(error) && error.code === 'not-allowed'
    ? sayClosed()
    : showToast({ message: t('speech.failed'), tone: 'warn', icon: 'mic-off' });

/** Appends dictated text to a field. If the text is typed, sent or deleted meanwhile, the dictation stops. */
export function useDictation(text: string, onText: (text: string) => void, silenceMs?: number) {
  const [isListening, setListening] = useState(false);
  const latest = useRef({ text, onText });
  latest.current = { text, onText };
  /** The state of this field's dictation. Another field may be listening, and this one must not stop it. */
  const stage = useRef<'off' | 'asking' | 'on' | 'gone'>('off');
  /** Whether the next change of the text comes from the dictation. */
  const isOurs = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once for each change of the text
  useEffect(() => {
    if (stage.current === 'on' && !isOurs.current) void stopListening();
    isOurs.current = false;
  }, [text]);

  useEffect(() => {
    stage.current = 'off';
    return () => {
      if (stage.current === 'on') void stopListening();
      stage.current = 'gone';
    };
  }, []);

  const toggle = useCallback(async () => {
    if (stage.current === 'on') return stopListening();
    if (stage.current !== 'off') return;
    if (!isVoiceAvailable()) {
      showToast({
        title: t('speech.unavailable.title'),
        message: t('speech.unavailable.body'),
        tone: 'warn',
      });
      return;
    }
    if (isMicrophoneTaken()) return showToast({ message: t('speech.recording'), tone: 'info', icon: 'mic' });
    stage.current = 'asking';
    const isAllowed = await requestMicPermission();
    if (stage.current !== 'asking') return;
    stage.current = 'off';
    if (!isAllowed) return sayClosed();
    const before = latest.current.text.trim();
    const write = (said: string) => {
      const whole = [before, said].filter(Boolean).join(' ');
      if (whole === latest.current.text) return;
      isOurs.current = true;
      latest.current.onText(whole);
    };
    const turn = (on: boolean) => {
      stage.current = on ? 'on' : 'off';
      setListening(on);
    };
    turn(true);
    await startListening({
      silenceMs,
      onPartial: write,
      onResult: write,
      onError: sayFailed,
      onStop: () => turn(false),
    });
  }, [silenceMs]);

  return { isListening, toggle };
}
