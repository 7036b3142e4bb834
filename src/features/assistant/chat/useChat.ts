import { useMemo, useRef, useState } from 'react';
import { t } from '#/i18n/t';
import { type ChatLine, freshLines, recentLines, withLines } from '#/rules/assistant/chat';
import type { Worry } from '#/rules/mood/crisis';
import { failureText } from '#/services/ai/ask';
import { assistantTalk } from '#/services/assistant/talk';
import { showToast } from '#/services/toast';
import { useAppNow } from '#/state/app';
import { doAgreed } from '#/state/deeds';
import { running as runningApp } from '#/state/running';
import { useStored } from '#/storage/stored';
import { cryIn } from '#/ui/talk/cryIn';
import { useMessage } from '#/ui/talk/useMessage';
import { useNewest } from '#/ui/useNewest';
import { respond } from './respond';

const change = (at: number, part: Partial<ChatLine>) =>
  assistantTalk.set((talk) => talk.map((line) => (line.at === at ? { ...line, ...part } : line)));

/** How to take back what was confirmed, by the time of its line, for as long as the app runs. */
const undos = new Map<number, () => void>();

/** The conversation with the assistant, its current request, and the proposals that wait for confirmation. */
export function useChat(given?: string) {
  const app = useAppNow();
  const kept = useStored(assistantTalk);
  const talk = useMemo(() => freshLines(kept), [kept]);
  const { busy, ask, stop } = useNewest();
  const [looksAt, setLooksAt] = useState<string[]>([]);
  const [problem, setProblem] = useState('');
  const [worrying, setWorrying] = useState<Worry | null>(null);
  const [running, setRunning] = useState<number | null>(null);
  /** Proposals already answered. A ref, because a second tap can come before the next render. */
  const answered = useRef(new Set<number>());
  const message = useMessage('assistant', {
    given,
    answered: talk.findLast(({ who }) => who === 'you')?.text,
  });
  const { setText } = message;

  async function request(said: string, saidAt?: Date) {
    const told = await ask(async (signal) => {
      // The answer may need any record, and after opening the app directly on this screen some aren't loaded yet.
      await runningApp.store.load();
      return respond(app, said, recentLines(talk), { signal, onLook: setLooksAt, saidAt });
    });
    if (!told) return;
    if (told.problem) {
      setProblem(failureText(told.problem, t('assistantChat.connectError')));
      message.unanswered(said);
      return;
    }
    const at = Date.now();
    void assistantTalk.set((lines) =>
      withLines(lines, { at: at - 1, who: 'you', text: said }, { ...told.answer, at }),
    );
    message.answered();
  }

  /** Sends the typed text, or a suggestion, which leaves the typed text in its field. */
  function send(suggestion?: string) {
    const said = (suggestion ?? message.text).trim();
    if (!said || message.isAsking()) return;
    setProblem('');
    // If a message suggests that the user is in danger, helplines are shown and nothing is sent.
    const worry = cryIn(said);
    setWorrying(worry);
    if (worry) {
      if (!suggestion) setText('');
      return;
    }
    setLooksAt([]);
    const saidAt = suggestion ? undefined : message.saidAt();
    message.send(said, { isTyped: !suggestion });
    void request(said, saidAt);
  }

  function stopAsking() {
    stop();
    message.unanswered(message.sent);
  }

  /** Carries out the confirmed actions and stores which of them failed, by their position in the proposal. */
  async function confirm({ at, deeds = [] }: ChatLine, keys: readonly string[]) {
    if (!keys.length || answered.current.has(at)) return;
    answered.current.add(at);
    setRunning(at);
    const places = [...deeds.keys()].filter((place) => keys.includes(String(place)));
    await runningApp.store.load();
    const before = new Set(app.shopping.map(({ id }) => id));
    const { results, undo } = await doAgreed(
      app,
      places.map((place) => deeds[place]!),
    );
    const done = places.filter((_, order) => results[order]?.ok);
    setRunning(null);
    const toBuy = app.shopping.flatMap(({ id }) => (before.has(id) ? [] : id));
    const failed = places.filter((place) => !done.includes(place));
    if (done.length) {
      undos.set(at, undo);
      showToast({ tone: 'success', message: t('assistantChat.applied', { count: done.length }) });
    }
    void change(at, { outcome: { done, failed, ...(toBuy.length && { toBuy }) } });
  }

  /** What was changed since then stays. After it, the proposal can be confirmed again. */
  function takeBack({ at }: ChatLine) {
    undos.get(at)?.();
    undos.delete(at);
    answered.current.delete(at);
    void change(at, { outcome: undefined });
  }

  function discard({ at, deeds = [] }: ChatLine) {
    if (answered.current.has(at)) return;
    answered.current.add(at);
    for (const toolId of new Set(deeds.map((deed) => deed.toolId))) app.recordActionOutcome(toolId, false);
    void change(at, { outcome: 'discarded' });
  }

  function startAnew() {
    const before = talk;
    void assistantTalk.set([]);
    setProblem('');
    setWorrying(null);
    showToast({
      message: t('assistantChat.cleared'),
      action: {
        label: t('common.undo'),
        onPress: () => void assistantTalk.set((now) => [...before, ...now]),
      },
    });
  }

  return {
    talk,
    /** The message that is being answered. */
    asked: busy ? message.sent : '',
    newest: message.newest,
    busy,
    looksAt,
    problem,
    worrying,
    calmDown: () => setWorrying(null),
    running,
    text: message.text,
    setText,
    send,
    stopAsking,
    confirm,
    canTakeBack: ({ at }: ChatLine) => undos.has(at),
    takeBack,
    discard,
    startAnew,
  };
}

export type Chat = ReturnType<typeof useChat>;
