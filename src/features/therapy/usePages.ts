import { useEffect, useRef, useState } from 'react';
import { DAY, type DayKey, dayKey } from '#/core/days';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { t } from '#/i18n/t';
import { regionWord } from '#/rules/therapy/names';
import { programChecksFor, programRegion, programSummary } from '#/rules/therapy/program';
import type { Feeling, ProgramChange, SessionResult, TherapyAssessment } from '#/rules/therapy/record';
import { regionOf, restrictedRegions, therapyScreening, withKnown } from '#/rules/therapy/screening';
import type { TherapySession } from '#/rules/therapy/session';
import { showOptionSheet } from '#/services/optionSheet';
import { bodyCare, therapyProgram } from '#/services/therapy/store';
import {
  answerCheck,
  endTherapy,
  finishProgramDay,
  finishSession,
  heedKnownBody,
  pauseTherapy,
  planSession,
  startProgram,
  todaysPlan,
} from '#/state/actions/therapy';
import { useApp } from '#/state/app';
import { offerUndo } from '#/state/undo';
import { useBackHandler } from '#/ui/screen/backHandler';
import type { Prefill } from './Assessment';
import type { Blocked } from './Stop';
import { useTherapy } from './useTherapy';

const ACCENT = '#14B8A6';

type Told = { assessment: TherapyAssessment; session: TherapySession };

type Page =
  | { name: 'start' | 'voice' | 'program' }
  /** `forProgram` if a program of fourteen days follows instead of a single session. */
  | { name: 'assess'; prefill?: Prefill; forProgram: boolean }
  | { name: 'restricted'; blocked: Blocked }
  | ({ name: 'preview' } & Told)
  | { name: 'player'; exercises: readonly TherapyExercise[]; told: Told }
  /** A session of the program. It counts for the day on which it began. */
  | { name: 'player'; exercises: readonly TherapyExercise[]; begunOn: DayKey }
  | { name: 'done'; result: SessionResult; isProgram: boolean };

/** Whoever comes to say how it is now has told before where it was. */
function begin(jumpTo?: 'assess' | 'program'): Page {
  if (jumpTo !== 'assess') return { name: jumpTo ?? 'start' };
  const { muscles, symptom } = bodyCare.peek().stop?.told ?? {};
  return { name: 'assess', forProgram: false, prefill: { muscles, symptom } };
}

/**
 * The way through the pages: questions, a safety check, and then exercises for today or for fourteen days. A warning of
 * that check lies above them all until it was read.
 */
export function usePages(jumpTo?: 'assess' | 'program') {
  const [view, setView] = useState<Page>(() => begin(jumpTo));
  const { care, active, program, isRead } = useTherapy();
  const app = useApp();
  const { limits } = app;
  /** The time of the last warning that the user has read. A newer one, also from another window, is shown at once. */
  const [stopRead, setStopRead] = useState<string | null>(null);
  const isAsking = view.name === 'assess' || view.name === 'voice';
  const stop = !isAsking && care.stop && care.stop.at !== stopRead ? care.stop : null;
  useEffect(() => {
    if (isRead && program && limits) heedKnownBody(app);
  }, [isRead, program, limits, app]);
  /** For one day, the last answers can be used for a program without asking again, unless it hurts more since then. */
  const recent = useRef<{ assessment: TherapyAssessment; at: number } | null>(null);
  const home = () => {
    if (stop) setStopRead(stop.at);
    setView({ name: 'start' });
  };
  const isFirst = view.name === 'start' && !stop;
  useBackHandler(isFirst || view.name === 'assess' || (view.name === 'player' && !stop) ? undefined : home);

  /** Once exercises are allowed, an older warning about another region must not cover them. */
  const passStop = () => setStopRead(bodyCare.peek().stop?.at ?? null);

  const create = (assessment: TherapyAssessment) => {
    const built = startProgram(app, assessment);
    if (built.allowed) {
      passStop();
      return setView({ name: 'program' });
    }
    const { screening, reason } = built;
    if (!reason) {
      recent.current = null;
      return home();
    }
    passStop();
    setView({
      name: 'restricted',
      blocked: { told: withKnown(assessment, limits), screening, isRestricted: true },
    });
  };
  const finishAssessment = (assessment: TherapyAssessment, forProgram: boolean) => {
    recent.current = { assessment, at: Date.now() };
    if (forProgram) return create(assessment);
    const session = planSession(app, assessment);
    const { screening, exercises } = session;
    if (!session.allowed) {
      recent.current = null;
      return home();
    }
    passStop();
    if (exercises.length) return setView({ name: 'preview', assessment, session });
    setView({
      name: 'restricted',
      blocked: { told: withKnown(assessment, limits), screening, isRestricted: true },
    });
  };
  const ask = () => setView({ name: 'assess', forProgram: true });

  /** Today's answers, and the region for which a program can be offered: none that they have just ruled out. */
  const offer = () => {
    const last = recent.current;
    const told = !care.stop && last && Date.now() - last.at < DAY ? last.assessment : null;
    const region = told && programRegion(told, limits);
    if (region) return { known: told, region };
    const refused = told ? therapyScreening(told, limits).restrictedRegions : restrictedRegions(limits);
    return { known: null, region: active.find((entry) => !refused.includes(entry.region))?.region ?? null };
  };

  const offerProgram = () => {
    const { known, region } = offer();
    const where = region ? t('therapy.program.where', { region: regionWord(region) }) : '';
    showOptionSheet({
      title: t('therapy.program.title'),
      message: t('therapy.program.confirm', { where }),
      icon: 'shield-checkmark',
      accent: ACCENT,
      options: [
        {
          label: t('therapy.program.begin'),
          icon: 'play',
          tone: 'primary',
          onPress: () => (known ? create(known) : ask()),
        },
      ],
    });
  };

  const answer = (region: string, feeling: Feeling): ProgramChange | null => {
    const answered = answerCheck(app, region, feeling);
    if (!answered) return null;
    const { changed, takeBack } = answered;
    const entry = bodyCare.peek().regions.find((one) => one.region === region);
    const last = recent.current;
    offerUndo(
      entry
        ? t('therapy.program.answered', { answer: t(`therapy.answered.${feeling}`) })
        : { tone: 'success', message: t('therapy.start.recovered') },
      () => {
        takeBack();
        recent.current = last;
      },
    );
    if (feeling === 'worse' || !entry) recent.current = null;
    else if (last && regionOf(last.assessment) === region)
      recent.current = { ...last, assessment: { ...last.assessment, severity: entry.severity } };
    return changed;
  };

  const playProgram = () => {
    if (!program) return;
    const begunOn = dayKey();
    const { exercises } = todaysPlan(program, begunOn);
    const checks = programChecksFor(program, begunOn);
    const left = exercises.filter(({ id }) => !checks[id]);
    setView({ name: 'player', exercises: left.length ? left : exercises, begunOn });
  };
  const finish = (played: Extract<Page, { name: 'player' }>, result: SessionResult) => {
    if (result.worsened) recent.current = null;
    const isProgram = 'begunOn' in played;
    if (isProgram) {
      const ids = played.exercises.map(({ id }) => id);
      finishProgramDay(app, ids, result, played.begunOn);
    } else finishSession(app, played.told.assessment, played.told.session, result);
    setView({ name: 'done', result, isProgram });
  };
  const openMenu = () =>
    showOptionSheet({
      title: t('therapy.program.menu'),
      icon: 'options-outline',
      accent: ACCENT,
      options: [
        ...(therapyProgram.peek()?.status === 'active' && !programSummary(therapyProgram.peek()).needsReassess
          ? [{ label: t('therapy.program.menuPause'), icon: 'pause', onPress: pauseTherapy }]
          : []),
        {
          label: t('therapy.program.menuAbandon'),
          icon: 'trash-outline',
          tone: 'destructive',
          onPress: () => {
            offerUndo(t('therapy.program.left'), endTherapy());
            home();
          },
        },
      ],
    });

  return {
    view,
    setView,
    /** The warning that hasn't been read yet. */
    stop,
    /** Shows the last warning again. */
    showStop: () => setStopRead(null),
    isRead,
    care,
    program,
    home,
    finishAssessment,
    /** The region for which a program is offered. */
    invited: () => offer().region,
    ask,
    offerProgram,
    answer,
    playProgram,
    finish,
    openMenu,
  };
}
