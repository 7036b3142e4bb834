/*
 * Chooses which page of the therapy feature is on screen. usePages holds the current view and the
 * actions that change it; Pages draws the matching component and hands it callbacks that set the
 * next view or run one of those actions. A single session goes from its preview to the player, and
 * the page shown after a session leads back to the program or home. A stop outranks the views, so
 * warning signs replace whatever was open.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { regionName } from '#/rules/therapy/names';
import type { SessionResult } from '#/rules/therapy/record';
import { therapyScreening } from '#/rules/therapy/screening';
import type { TherapySession } from '#/rules/therapy/session';
import { tickPlayed } from '#/state/actions/therapy';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { TapGuard } from '#/ui/TapGuard';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { Assessment } from './Assessment';
import { POSES } from './figure/poses';
import { doseText, wordsFor } from './names';
import { Player } from './Player';
import { Program } from './Program';
import { Start } from './Start';
import { PosePicture, Steps } from './Steps';
import { type Blocked, STOP_ACCENTS, Stop } from './Stop';
import { usePages } from './usePages';
import { useTherapy } from './useTherapy';
import { VoiceIntake } from './VoiceIntake';

/** The exercises of a single session, before it begins. */
function Preview({ session, onStart }: { session: TherapySession; onStart: () => void }) {
  // The exercise explained in the sheet, or null while the sheet is closed.
  const [open, setOpen] = useState<TherapyExercise | null>(null);
  const { exercises, screening } = session;
  // Each exercise of a session needs an entry in POSES under its id, because the lookup asserts
  // that there is one. The small pictures get no shared frame, so each is fitted to its own pose.
  // The referral appears just when regions were left out, while any urgency brings the nudge.
  // Steps is given no onStep, so tapping a step does nothing here.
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
      {screening.referral && screening.restrictedRegions.length ? (
        <Remark icon="alert-circle">{pickText(screening.referral)}</Remark>
      ) : null}
      {screening.urgency ? <Remark icon="medkit-outline">{t('therapy.program.nudge')}</Remark> : null}
      <Steps exercise={open} onClose={() => setOpen(null)} />
    </>
  );
}

/** Shown after a session. It praises the user for completing it, or for stopping in time. */
function Done({ result, onClose }: { result: SessionResult; onClose: () => void }) {
  // Worsening is checked first: a session that was completed but made the pain worse still gets
  // the text about stopping.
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
export function TherapyScreen({ route: { params } }: ScreenProps<'Therapy'>) {
  // Holding back Pages also holds back usePages, so its first state is not built before the saved
  // data is there. Other ways in mount at once, and Pages leaves the body of its ordinary screens
  // empty until the data is read.
  const { isRead } = useTherapy();
  // The questions begin with what was told before. A tap on "Neck" would take it away if that came in a moment later.
  return isRead || params?.jumpTo !== 'assess' ? <Pages jumpTo={params?.jumpTo} /> : null;
}

function Pages({ jumpTo }: { jumpTo?: 'assess' | 'program' }) {
  const {
    view,
    setView,
    stop,
    showStop,
    isRead,
    care,
    program,
    home,
    finishAssessment,
    invited,
    ask,
    offerProgram,
    answer,
    playProgram,
    finish,
    openMenu,
  } = usePages(jumpTo);
  // Needed to keep the sun on the start page 50 from the right edge on any screen width.
  const { width } = useWindowDimensions();
  // Null outside the program view and for a missing or ended program. In the program view that
  // leads to the plain title and the empty state, which offers a new program. A paused program
  // still counts as running.
  const running = view.name === 'program' && program && program.status !== 'ended' ? program : null;
  // The menu button belongs to a running program and the sun to the start page; the other views
  // get the title alone.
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
  // A stop is checked before the view and screened afresh from its answers on each render, so the
  // two cannot drift apart. A restricted view brings its finished result along.
  const blocked: Blocked | null = stop
    ? { told: stop.told, screening: therapyScreening(stop.told) }
    : view.name === 'restricted'
      ? view.blocked
      : null;
  // The differing keys make React build a new Screen for each page, so no state is carried from
  // one to the next. Assessment and Player stand outside Screen. Exercises are ticked off during
  // play only if the view has begunOn, which a session started from the preview lacks. Leaving the
  // voice intake still opens the questions, with its hints filled in. Reassessing a program calls
  // ask if care.stop is set, and offerProgram otherwise. TapGuard is told 'stop' or the view's
  // name, matching what is shown.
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
              invited={invited()}
              onCreate={offerProgram}
              onProgram={() => setView({ name: 'program' })}
              onStop={showStop}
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
