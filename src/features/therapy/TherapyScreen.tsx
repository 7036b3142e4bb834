import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { DAY, type DayKey, dayKey } from '#/core/days';
import type { ScreenProps } from '#/data/routes';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { regionName, regionWord } from '#/rules/therapy/names';
import { programChecksFor, programRegion, programSummary } from '#/rules/therapy/program';
import type { Feeling, ProgramChange, SessionResult, TherapyAssessment } from '#/rules/therapy/record';
import { regionOf, therapyScreening } from '#/rules/therapy/screening';
import type { TherapySession } from '#/rules/therapy/session';
import { showOptionSheet } from '#/services/optionSheet';
import { bodyCare, therapyProgram } from '#/services/therapy/store';
import {
  answerCheck,
  endTherapy,
  finishProgramDay,
  finishSession,
  pauseTherapy,
  planSession,
  startProgram,
  tickPlayed,
  todaysPlan,
} from '#/state/actions/therapy';
import { offerUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useBackHandler } from '#/ui/screen/backHandler';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { TapGuard } from '#/ui/TapGuard';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { Assessment, type Prefill } from './Assessment';
import { POSES } from './figure/poses';
import { doseText, wordsFor } from './names';
import { Player } from './Player';
import { Program } from './Program';
import { Start } from './Start';
import { PosePicture, Steps } from './Steps';
import { type Blocked, STOP_ACCENTS, Stop } from './Stop';
import { useTherapy } from './useTherapy';
import { VoiceIntake } from './VoiceIntake';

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

const begin = (jumpTo?: 'assess' | 'program'): Page =>
  jumpTo === 'assess' ? { name: 'assess', forProgram: false } : { name: jumpTo ?? 'start' };

/** The exercises of a single session, before it begins. */
function Preview({ session, onStart }: { session: TherapySession; onStart: () => void }) {
  const [open, setOpen] = useState<TherapyExercise | null>(null);
  const { exercises, screening } = session;
  return (
    <>
      <Hill>
        <Words as="displayMedium">{t('therapy.preview.title')}</Words>
        <Words as="bodyLarge">{t('therapy.preview.line', { count: exercises.length })}</Words>
        <PrimaryButton
          tone="white"
          size="lg"
          fullWidth
          leadingIcon="play"
          title={t('therapy.preview.start')}
          onPress={onStart}
        />
      </Hill>
      <Panel>
        {exercises.map((exercise) => (
          <Thing
            key={exercise.id}
            leading={<PosePicture pose={POSES[exercise.id]!} width={72} height={60} />}
            title={wordsFor(exercise).name}
            note={doseText(exercise)}
            onPress={() => setOpen(exercise)}
          />
        ))}
      </Panel>
      {screening.referral ? <Remark icon="alert-circle">{pickText(screening.referral)}</Remark> : null}
      <Steps exercise={open} onClose={() => setOpen(null)} />
    </>
  );
}

/** Shown after a session. It praises the user for completing it, or for stopping in time. */
function Done({ result, onClose }: { result: SessionResult; onClose: () => void }) {
  const [title, text] = result.worsened
    ? [t('therapy.done.stopped'), t('therapy.done.stoppedText')]
    : result.completed
      ? [t('therapy.done.complete'), t('therapy.done.completeText')]
      : [t('therapy.done.partly'), t('therapy.done.partlyText')];
  return (
    <Hill>
      <View style={styles.done}>
        <Words as="displayLarge" role="heading" aria-level={2}>
          {title}
        </Words>
        <Words as="bodyLarge">{text}</Words>
        <PrimaryButton tone="white" size="lg" fullWidth title={t('therapy.done.back')} onPress={onClose} />
      </View>
    </Hill>
  );
}

/** Help for pain: questions about it, a safety check, and then exercises for today or for fourteen days. */
export function TherapyScreen({ route }: ScreenProps<'Therapy'>) {
  const [view, setView] = useState<Page>(() => begin(route.params?.jumpTo));
  const { care, active, program, isRead } = useTherapy();
  /** The time of the last warning that the user has read. A newer one, also from another window, is shown at once. */
  const [stopRead, setStopRead] = useState<string | null>(null);
  const isAsking = view.name === 'assess' || view.name === 'voice';
  const stop = !isAsking && care.stop && care.stop.at !== stopRead ? care.stop : null;
  const { width } = useWindowDimensions();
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
    const built = startProgram(assessment);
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
    setView({ name: 'restricted', blocked: { told: assessment, screening, isRestricted: true } });
  };
  const finishAssessment = (assessment: TherapyAssessment, forProgram: boolean) => {
    recent.current = { assessment, at: Date.now() };
    if (forProgram) return create(assessment);
    const session = planSession(assessment);
    const { screening, exercises } = session;
    if (!session.allowed) {
      recent.current = null;
      return home();
    }
    passStop();
    if (exercises.length) return setView({ name: 'preview', assessment, session });
    setView({ name: 'restricted', blocked: { told: assessment, screening, isRestricted: true } });
  };
  const ask = () => setView({ name: 'assess', forProgram: true });

  /** Today's answers, and the region for which a program can be offered: none that they have just ruled out. */
  const offer = () => {
    const last = recent.current;
    const told = !care.stop && last && Date.now() - last.at < DAY ? last.assessment : null;
    const region = told && programRegion(told);
    if (region) return { known: told, region };
    const refused = told ? therapyScreening(told).restrictedRegions : [];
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
    const answered = answerCheck(region, feeling);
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
      finishProgramDay(ids, result, played.begunOn);
    } else finishSession(played.told.assessment, played.told.session, result);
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

  const running = view.name === 'program' && program && program.status !== 'ended' ? program : null;
  const header = running
    ? {
        title: regionName(running.region),
        subtitle: t('therapy.program.title'),
        lower: 110,
        right: (
          <RoundButton icon="ellipsis-horizontal" label={t('therapy.program.more')} onPress={openMenu} />
        ),
      }
    : view.name === 'start'
      ? {
          title: t('therapy.title'),
          subtitle: t('therapy.subtitle'),
          lower: 305,
          sun: { x: width - 50, y: 134, r: 24 },
        }
      : { title: t('therapy.title') };
  const blocked: Blocked | null = stop
    ? { told: stop.told, screening: therapyScreening(stop.told) }
    : view.name === 'restricted'
      ? view.blocked
      : null;
  return (
    <>
      {blocked ? (
        <Screen
          key="stop"
          section="bienestar"
          accent={STOP_ACCENTS[blocked.screening.level === 'emergency' ? 'emergency' : 'block']}
          title={t('therapy.title')}
          onBack={home}
        >
          <Stop blocked={blocked} onClose={home} />
        </Screen>
      ) : view.name === 'assess' ? (
        <Assessment
          prefill={view.prefill}
          onDone={(assessment) => finishAssessment(assessment, view.forProgram)}
          onCancel={home}
        />
      ) : view.name === 'player' ? (
        <Player
          exercises={view.exercises}
          onExercise={'begunOn' in view ? (id) => tickPlayed(id, view.begunOn) : undefined}
          onEnd={(result) => finish(view, result)}
        />
      ) : (
        <Screen
          key={view.name}
          section="bienestar"
          {...header}
          onBack={view.name === 'start' ? undefined : home}
        >
          {!isRead ? null : view.name === 'start' ? (
            <Start
              onAssess={() => setView({ name: 'assess', forProgram: false })}
              onVoice={() => setView({ name: 'voice' })}
              onMuscle={(muscle) =>
                setView({ name: 'assess', forProgram: false, prefill: { muscles: [muscle] } })
              }
              onAnswer={answer}
              invited={offer().region}
              onCreate={offerProgram}
              onProgram={() => setView({ name: 'program' })}
              onStop={() => setStopRead(null)}
            />
          ) : view.name === 'voice' ? (
            <VoiceIntake
              onParsed={(prefill) => setView({ name: 'assess', forProgram: false, prefill })}
              onCancel={(hints) => setView({ name: 'assess', forProgram: false, prefill: { hints } })}
            />
          ) : view.name === 'preview' ? (
            <Preview
              session={view.session}
              onStart={() => setView({ name: 'player', exercises: view.session.exercises, told: view })}
            />
          ) : view.name === 'done' ? (
            <Done
              result={view.result}
              onClose={() => (view.isProgram ? setView({ name: 'program' }) : home())}
            />
          ) : running ? (
            <Program
              program={running}
              onAnswer={answer}
              onPlay={playProgram}
              onReassess={care.stop ? ask : offerProgram}
            />
          ) : (
            <EmptyState
              icon="body-outline"
              title={t('therapy.program.none')}
              description={t('therapy.program.noneText')}
              action={{ label: t('therapy.start.create'), onPress: offerProgram }}
            />
          )}
        </Screen>
      )}
      <TapGuard shown={blocked ? 'stop' : view.name} />
    </>
  );
}

const styles = StyleSheet.create({ done: { gap: spacing.lg } });
