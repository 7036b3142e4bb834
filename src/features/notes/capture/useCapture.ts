import { useEffect, useRef, useState } from 'react';
import { DAY } from '#/core/days';
import { instead } from '#/core/failure';
import { facts, fold } from '#/core/text';
import type { EventCategory } from '#/data/agenda/categories';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { vibrate } from '#/platform/haptics';
import { durationOf, minutesOfDay } from '#/rules/agenda/day';
import { needsNoRoom } from '#/rules/agenda/load';
import { eventBlocks } from '#/rules/agenda/timeline';
import { categoryOfTitle } from '#/rules/agenda/titles';
import { readMoney } from '#/rules/money/amount';
import { currencyNamed } from '#/rules/money/currency';
import {
  beginOf,
  type CaptureDomain,
  type CaptureFields,
  type CaptureProposal,
  hourIn,
  isNoted,
  isValidFields,
  paramsFromFields,
  proposalsFromCapture,
} from '#/rules/notes/capture';
import { agendaOn } from '#/rules/travel/away';
import { failureText, orFailure } from '#/services/ai/ask';
import { isOffline } from '#/services/ai/transport';
import { analyzeCapture } from '#/services/ai/vision/capture';
import { worthInBudget } from '#/services/money/rates';
import { addEvent } from '#/state/actions/agenda';
import { type AppState, useApp } from '#/state/app';
import { type Offer, offersOf, useExecutor } from '#/state/deeds';
import { type Executor, slots } from '#/state/slots';
import { offerUndo } from '#/state/undo';
import type { TakenPhoto } from '#/ui/camera/photograph';
import { useDraft } from '#/ui/forms/useDraft';
import { useNewest } from '#/ui/useNewest';

/** What the user can photograph. `domains` are the areas that it may concern. */
export const MODES: readonly {
  key: string;
  es: string;
  en: string;
  icon: string;
  domains?: readonly CaptureDomain[];
}[] = [
  { key: 'auto', es: 'Todo', en: 'Anything', icon: 'sparkles-outline' },
  { key: 'food', es: 'Comida', en: 'Food', icon: 'restaurant-outline' },
  { key: 'receipt', es: 'Ticket', en: 'Receipt', icon: 'receipt-outline', domains: ['expenses', 'pantry'] },
  { key: 'list', es: 'Lista', en: 'List', icon: 'cart-outline', domains: ['shopping', 'tasks'] },
  { key: 'date', es: 'Cita', en: 'Date', icon: 'calendar-outline', domains: ['events', 'assignments'] },
];

/** A finding while the user checks it. */
type Checked = CaptureProposal & {
  /** Missing until the user has decided. */
  isIncluded?: boolean;
  /** What they have answered where something had to be asked: its place among the offers. */
  answer?: number;
  /** It couldn't be added, so it stays for correction. */
  hasFailed?: boolean;
};

export type Finding = Checked & {
  isIncluded: boolean;
  /** Of a medicine, what the assistant's card would say: nobody gets alarms that they haven't seen. */
  offer?: Offer;
  /** What speaks against adding it. */
  caution?: string;
  /** What has to be asked first, and the answers. */
  asked?: { question: string; answers: readonly string[] };
};

/** What stands in the agenda at the hour of a found appointment: mostly the same one. */
function crossing({ domain, fields }: Checked, { agenda, trips }: AppState): string | undefined {
  if (domain !== 'events' || !hourIn(fields.note)) return undefined;
  const date = beginOf(fields);
  const start = minutesOfDay(date) ?? 0;
  const day = date.slice(0, 10);
  const other = eventBlocks(agendaOn(agenda, trips, day), day).find(
    ({ e, done, startMin, endMin }) =>
      !done && !needsNoRoom(e) && startMin < start + durationOf({ date }) && start < endMin,
  );
  return other && t('agenda.follows.crosses', { title: other.e.title, time: fmtTime(other.e.date) });
}

/** What speaks against a finding, or isn't known of a medicine, leaves it out until the user decides. */
function withOffer(finding: Checked, executor: Executor | null, app: AppState): Finding {
  const { domain, tool, fields, answer, isIncluded } = finding;
  if (domain !== 'meds') {
    const caution = isNoted(finding, app) ? t('smartCapture.known') : crossing(finding, app);
    return { ...finding, caution, isIncluded: isIncluded ?? !caution };
  }
  const action = { toolId: tool, params: paramsFromFields(domain, fields) };
  const { question, offers } = executor ? offersOf(executor, action) : { question: '', offers: [] };
  const offer = offers[question ? (answer ?? -1) : 0];
  return {
    ...finding,
    offer,
    caution: offer?.caution,
    ...(question && { asked: { question, answers: offers.map(({ name }) => name) } }),
    isIncluded: offer !== undefined && (isIncluded ?? !offer.caution),
  };
}

type Phase = 'camera' | 'scanning' | 'review' | 'applying' | 'done' | 'error';

type State = {
  phase: Phase;
  photo: TakenPhoto | null;
  findings: readonly Checked[];
  summary: string;
  error: string;
  /** Whether trying again later may help: there was no connection or no answer. */
  canRetry: boolean;
  applied: number;
};

const BEGIN: State = {
  phase: 'camera',
  photo: null,
  findings: [],
  summary: '',
  error: '',
  canRetry: false,
  applied: 0,
};

/** Findings that somebody has begun to check, and how many of the same photo were added already. */
const UNCHECKED = { findings: [] as readonly Checked[], summary: '', applied: 0 };

/** Only findings that match the selected mode, unless there are none. */
function ofMode(found: readonly CaptureProposal[], mode: string): readonly CaptureProposal[] {
  const domains = MODES.find(({ key }) => key === mode)?.domains;
  const wanted = domains ? found.filter(({ domain }) => domains.includes(domain)) : found;
  return wanted.length ? wanted : found;
}

/**
 * Reads a photo and adds its findings. The photo is only kept while the screen is open. Findings that somebody has changed
 * are kept until they are added or another photo is taken, also while the app is closed.
 */
export function useCapture() {
  const app = useApp();
  const { ask, stop } = useNewest();
  const [mode, setMode] = useState('auto');
  const [state, setState] = useState<State>(BEGIN);
  const executor = useExecutor(state.findings.some(({ domain }) => domain === 'meds'));
  const findings = state.findings.map((finding) => withOffer(finding, executor, app));
  const isApplying = useRef(false);
  const { draft, isRestored, change: hold, clear, keep } = useDraft(UNCHECKED, 'capture', { keptFor: DAY });
  const latest = useRef(state);
  latest.current = state;
  const change = (part: Partial<State>) => setState((now) => ({ ...now, ...part }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs once, when the findings of the last time have been read
  useEffect(() => {
    if (isRestored && latest.current.phase === 'camera') change({ phase: 'review', ...draft });
  }, [isRestored]);
  const fail = (error: string, canRetry = false) => change({ phase: 'error', error, canRetry });

  /** An expense in the budget's currency. Without a rate its amount is left to the user, with what was paid in the note. */
  async function inOwnMoney(found: CaptureProposal): Promise<CaptureProposal> {
    const { budget } = app;
    const { amount, note } = found.fields;
    const currency = currencyNamed(found.fields.currency || null, budget.currency);
    if (found.domain !== 'expenses' || currency === budget.currency) return found;
    const paid = readMoney(amount);
    const worth = await worthInBudget(budget, paid, currency).catch(instead(null));
    const own = worth
      ? { amount: String(worth) }
      : { amount: '', note: facts(note, fmtMoney(paid, currency)) };
    return { ...found, fields: { ...found.fields, ...own } };
  }

  async function read(photo: TakenPhoto): Promise<void> {
    setState({ ...BEGIN, phase: 'scanning', photo });
    const told = await ask((signal) =>
      orFailure((onFailure) => analyzeCapture({ base64: photo.base64, signal, onFailure })),
    );
    if (!told) return;
    if (told.problem) {
      const isAway = isOffline(told.problem);
      return fail(
        isAway ? t('smartCapture.error.offline') : failureText(told.problem, t('smartCapture.error.empty')),
        true,
      );
    }
    const found = await Promise.all(ofMode(proposalsFromCapture(told.answer), mode).map(inOwnMoney));
    if (!found.length) return fail(t('smartCapture.error.empty'));
    // What was just bought is at home now, and isn't bought again at once.
    const atHome = new Set(
      found.flatMap(({ domain, fields }) => (domain === 'pantry' ? fold(fields.name) : [])),
    );
    const isBought = ({ domain, fields }: CaptureProposal) =>
      domain === 'shopping' && atHome.has(fold(fields.name));
    change({
      phase: 'review',
      findings: found.map((finding) => (isBought(finding) ? { ...finding, isIncluded: false } : finding)),
      summary: told.answer?.summary ?? '',
    });
  }

  /** Shows the findings as the user has changed them. */
  function check(findings: readonly Checked[]): void {
    latest.current = { ...latest.current, findings };
    const { summary, applied } = latest.current;
    change({ findings });
    if (findings.length) hold({ findings, summary, applied });
    else clear();
  }
  const patch = (id: string, part: (finding: Checked) => Partial<Checked>) =>
    check(
      latest.current.findings.map((finding) =>
        finding.id === id ? { ...finding, ...part(finding) } : finding,
      ),
    );

  /** Returns what takes it back, or null if it couldn't be added. */
  async function add({ domain, tool, fields, offer }: Finding): Promise<(() => void) | null> {
    if (!isValidFields(domain, fields)) return null;
    const params = offer?.params ?? paramsFromFields(domain, fields);
    if (domain === 'events') {
      const { title, date, notes, category } = params as Record<string, string>;
      const isOwnDoctor = categoryOfTitle(title, app.pets) === 'medical';
      // Not with the assistant's action, which would set an event without a date to today.
      const event = {
        title: title!,
        date,
        notes,
        category: isOwnDoctor ? 'medical' : (category as EventCategory),
        ...(date && !hourIn(notes) && { placedBy: 'app' }),
      };
      let isAdded = false;
      const takeBack = app.undoable(() => {
        isAdded = addEvent(app, event) !== null;
      });
      return isAdded ? takeBack : null;
    }
    const executor = await slots.executor?.();
    return (await executor?.run(tool, params))?.undo ?? null;
  }

  async function apply(): Promise<void> {
    if (isApplying.current) return;
    isApplying.current = true;
    change({ phase: 'applying' });
    const before = state;
    const undos: (() => void)[] = [];
    const left: Checked[] = [];
    const chosen = findings.filter(({ isIncluded }) => isIncluded);
    for (const [at, finding] of chosen.entries()) {
      const undo = await add(finding).catch(instead(null));
      if (undo) undos.unshift(undo);
      else left.push({ ...finding, hasFailed: true });
      // If the app is closed now, nothing is added twice.
      const remaining = [...left, ...chosen.slice(at + 1)];
      hold({ findings: remaining, summary: before.summary, applied: before.applied + undos.length });
      keep();
    }
    if (!left.length) clear();
    isApplying.current = false;
    vibrate(15);
    const applied = before.applied + undos.length;
    change({ phase: left.length ? 'review' : 'done', findings: left, applied });
    if (!undos.length) return;
    offerUndo({ tone: 'success', message: t('smartCapture.done.body', { count: undos.length }) }, () => {
      for (const undo of undos) undo();
      // The findings are there again, unless another photo was taken since.
      if (latest.current.photo !== before.photo) return;
      latest.current = before;
      setState(before);
      check(before.findings);
    });
  }

  return {
    ...state,
    findings,
    mode,
    setMode,
    read,
    cannotOpen: () => fail(t('smartCapture.error.image')),
    again: () => state.photo && void read(state.photo),
    toCamera() {
      stop();
      clear();
      setState(BEGIN);
    },
    toggle: ({ id, isIncluded }: Finding) => patch(id, () => ({ isIncluded: !isIncluded })),
    answer: (id: string, answer: number) => patch(id, () => ({ answer })),
    edit: (id: string, fields: CaptureFields) =>
      patch(id, (finding) => ({ fields: { ...finding.fields, ...fields }, hasFailed: false })),
    discard: (id: string) => check(latest.current.findings.filter((finding) => finding.id !== id)),
    apply: () => void apply(),
  };
}

export type Capture = ReturnType<typeof useCapture>;
