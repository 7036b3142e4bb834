import { useState } from 'react';
import { pick } from '#/i18n/pick';
import { helpIfWorrying } from '#/services/crisisHelp';
import { showOptionSheet } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { SECTION_ACCENTS } from '#/theme/accents';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { CrisisCard } from '#/ui/CrisisCheck';
import { DecimalField } from '#/ui/fields/DecimalField';
import { HelpLink } from '#/ui/HelpLink';
import { useAnimatedValue } from '#/ui/motion';
import { MiniTest } from '#/ui/questions/MiniTest';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { CelebrationOverlay, LifterFigure } from '#/ui/sheets/CelebrationOverlay';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { NoticeCard } from '#/ui/surfaces/NoticeCard';
import { Words } from '#/ui/text/Words';
import { Row, Sample } from '../Sample';
import { Fields, Moments } from './Inputs';
import { ranking } from './Questionnaire';

const IN_PLACE = { position: 'relative', left: 0, right: 0, bottom: 0 } as const;

type Opened = 'sheet' | 'page' | 'questions' | 'praise' | 'plain' | null;

const askToDelete = () =>
  showOptionSheet({
    icon: 'trash-outline',
    title: pick('¿Borrar este viaje?', 'Delete this trip?'),
    message: pick(
      'Se van también sus 14 paradas. Las citas que ya agendaste se quedan.',
      'Its 14 stops go with it. The events you already planned stay.',
    ),
    options: [
      {
        label: pick('Borrar el viaje', 'Delete the trip'),
        icon: 'trash',
        tone: 'destructive',
        onPress: () => showToast({ tone: 'success', message: pick('Viaje borrado', 'Trip deleted') }),
      },
      { label: pick('Mejor archivarlo', 'Archive it instead'), icon: 'archive', onPress: askToDelete },
      { label: pick('Conservar', 'Keep it'), icon: 'calendar', tone: 'primary' },
      { label: pick('Apagada', 'Off'), disabled: true },
    ],
    onCancel: () => showToast(pick('Nada cambió', 'Nothing changed')),
  });

function Notices() {
  const motion = { opacity: useAnimatedValue(1), translateY: useAnimatedValue(0) };
  return (
    <Sample title={pick('Avisos', 'Notes')}>
      <NoticeCard icon="checkmark-circle" color="#1D9E75" motion={motion} style={IN_PLACE}>
        <Words as="bodySmall">
          {pick('Pádel con Andrés, hoy a las 18:45.', 'Padel with Andrés, today at 18:45.')}
        </Words>
      </NoticeCard>
      <Row>
        {(['success', 'error', 'warn', 'info'] as const).map((tone) => (
          <PrimaryButton
            key={tone}
            size="sm"
            variant="secondary"
            title={tone}
            onPress={() =>
              showToast({
                tone,
                title: pick('Sin conexión', 'No connection'),
                message: pick('Lo guardé aquí; lo envío luego.', 'I kept it here; I will send it later.'),
              })
            }
          />
        ))}
      </Row>
    </Sample>
  );
}

const CrisisHelp = () => (
  <Sample
    title={pick('Ayuda en una crisis', 'Help in a crisis')}
    rule={pick(
      'Aparece cuando alguien escribe algo que indica una crisis.',
      'Appears when somebody writes something that indicates a crisis.',
    )}
  >
    <Row>
      <PrimaryButton
        size="sm"
        variant="secondary"
        title={pick('Ya no quiero vivir', 'I don’t want to live')}
        onPress={() => helpIfWorrying(pick('ya no quiero vivir', 'I don’t want to live'))}
      />
    </Row>
    <CrisisCard level="severe" />
    <Hill embedded>
      <HelpLink />
    </Hill>
  </Sample>
);

function Risen() {
  const [open, setOpen] = useState<Opened>(null);
  const [weight, setWeight] = useState<number | null>(null);
  const close = () => setOpen(null);
  const opener = (what: Opened, title: string) => (
    <PrimaryButton size="sm" variant="secondary" title={title} onPress={() => setOpen(what)} />
  );
  return (
    <Sample title={pick('Hojas', 'Sheets')}>
      <Row>
        <PrimaryButton
          size="sm"
          variant="secondary"
          title={pick('Opciones', 'Options')}
          onPress={askToDelete}
        />
        {opener('sheet', pick('Hoja', 'Sheet'))}
        {opener('page', pick('Página', 'Page'))}
        {opener('questions', pick('Preguntas', 'Questions'))}
        {opener('praise', pick('Celebración', 'Celebration'))}
        {opener('plain', pick('Con un signo', 'With a sign'))}
      </Row>
      <BottomSheet
        visible={open === 'sheet'}
        onClose={close}
        title={pick('Tu peso de hoy', 'Your weight today')}
      >
        <DecimalField
          autoFocus
          accessibilityLabel={pick('Peso', 'Weight')}
          suffix="kg"
          value={weight}
          onChange={setWeight}
        />
        <PrimaryButton
          size="lg"
          fullWidth
          title={pick('Guardar', 'Save')}
          style={{ marginTop: 16 }}
          onPress={() => {
            if (!weight)
              return showToast({ tone: 'warn', message: pick('Escribe tu peso.', 'Type your weight.') });
            showToast({ tone: 'success', message: `${weight} kg` });
            close();
          }}
        />
      </BottomSheet>
      <PageSheet
        visible={open === 'page'}
        onClose={close}
        title={pick('Nuevo viaje', 'New trip')}
        footer={<PrimaryButton size="lg" title={pick('Guardar', 'Save')} onPress={close} />}
      >
        <Fields />
        <Moments />
      </PageSheet>
      <PageSheet visible={open === 'questions'} onClose={close} bare>
        <MiniTest
          title={pick('Tus hábitos', 'Your habits')}
          onCancel={close}
          onComplete={(answers) => {
            showToast(JSON.stringify(answers));
            close();
          }}
          questions={[
            {
              id: 'first',
              type: 'single',
              q: pick('¿Qué va primero?', 'What comes first?'),
              options: ranking().map(({ key, ...option }) => ({ value: key, ...option })),
            },
            { id: 'order', type: 'rank', q: pick('Ponlo en orden', 'Put it in order'), initial: ranking() },
            {
              id: 'energy',
              type: 'scale',
              q: pick('¿Cuánta energía tienes?', 'How much energy do you have?'),
            },
            { id: 'weight', type: 'number', q: pick('¿Cuánto pesas?', 'What do you weigh?'), suffix: 'kg' },
            { id: 'more', type: 'text', q: pick('¿Algo más?', 'Anything else?'), optional: true },
          ]}
        />
      </PageSheet>
      <CelebrationOverlay
        visible={open === 'praise'}
        onClose={close}
        accent={SECTION_ACCENTS.miplan.light}
        title={pick('¡Nuevo récord!', 'New record!')}
        subject={pick('Sentadilla con barra', 'Barbell squat')}
        value={81}
        unit="kg"
        details={[pick('Hasta hoy eran 79.', 'It was 79 until today.')]}
        message={pick(
          'Tu máximo estimado subió. El registro te sugerirá el siguiente peso.',
          'Your estimated maximum went up. The log will suggest the next weight.',
        )}
        figure={<LifterFigure accent={SECTION_ACCENTS.miplan.light} />}
      />
      <CelebrationOverlay
        visible={open === 'plain'}
        onClose={close}
        emoji="🌙"
        title={pick('Cerraste tu día', 'Your day is closed')}
        details={[pick('5/7 tareas', '5/7 tasks'), pick('Racha de 12 días', 'A run of 12 days')]}
        message={pick('Que descanses.', 'Rest well.')}
      />
    </Sample>
  );
}

/** Sheets, messages and dialogs. */
export const Sheets = () => (
  <>
    <Notices />
    <Risen />
    <CrisisHelp />
  </>
);
