import { useState } from 'react';
import { pick } from '#/i18n/pick';
import type { QuestionnaireSpec } from '#/rules/questionnaire/engine';
import { showToast } from '#/services/toast';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Remark } from '#/ui/text/Remark';
import { useColors } from '#/ui/theme';
import { Sample } from '../Sample';

const later = <T,>(value: T, ms: number) => new Promise<T>((done) => setTimeout(done, ms, value));

let attempts = 0;

export const ranking = () => [
  { key: 'sleep', label: pick('Sueño', 'Sleep'), icon: 'moon-outline' },
  { key: 'food', label: pick('Comida', 'Food'), icon: 'restaurant-outline' },
  { key: 'money', label: pick('Dinero', 'Money'), icon: 'wallet-outline' },
];

/** One question of each kind. The first attempt to create the result fails, to show what the user can do then. */
const everyStep = (): QuestionnaireSpec<string> => ({
  id: 'kit',
  steps: [
    {
      id: 'wish',
      type: 'single',
      q: pick('¿Qué quieres poner en orden primero?', 'What do you want to put in order first?'),
      help: pick('El resto viene después, sin prisa.', 'The rest comes later, no rush.'),
      options: ranking().map((option) => ({
        ...option,
        hint: pick('Cinco minutos al día', 'Five minutes a day'),
      })),
    },
    {
      id: 'why',
      type: 'text',
      q: ({ wish }) =>
        wish === 'money'
          ? pick('¿Qué te preocupa del dinero?', 'What worries you about money?')
          : pick('¿Qué te gustaría cambiar?', 'What would you like to change?'),
      optional: true,
      validate: (text) => String(text).length > 3,
    },
    {
      id: 'areas',
      type: 'multi',
      max: 2,
      q: pick('¿Qué más te importa?', 'What else matters to you?'),
      help: pick('Marca hasta 2.', 'Tick up to 2.'),
      options: ranking(),
    },
    {
      id: 'days',
      type: 'chips',
      q: pick('¿Qué días tienes un rato?', 'Which days do you have a moment?'),
      options: pick(
        ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado', 'Domingo'],
        ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'],
      ),
    },
    {
      id: 'weight',
      type: 'number',
      q: pick('¿Cuánto pesas?', 'What do you weigh?'),
      suffix: 'kg',
      placeholder: '70',
      presets: [60, 70, 80],
      prefetch: ({ days }) => later(Array.isArray(days) ? days.length : 0, 1500),
    },
    { id: 'height', type: 'heightImperial', q: pick('¿Cuánto mides?', 'How tall are you?') },
    {
      id: 'muscles',
      type: 'muscles',
      q: pick('¿Qué quieres fortalecer?', 'What do you want to strengthen?'),
      validate: (chosen) => Array.isArray(chosen) && chosen.length > 0,
    },
    { id: 'day', type: 'date', q: pick('¿Cuándo empezamos?', 'When do we start?') },
    {
      id: 'order',
      type: 'rank',
      q: pick('Ponlo en orden', 'Put it in order'),
      help: pick('Lo que más importa, arriba.', 'What matters most goes to the top.'),
      options: ranking(),
    },
  ],
  generateTitle: pick('Preparo tu semana', 'Preparing your week'),
  generateProgress: pick(
    ['Miro tus días libres…', 'Busco huecos tranquilos…', 'Lo pongo en orden…'],
    ['Looking at your free days…', 'Finding quiet gaps…', 'Putting it in order…'],
  ),
  generate: async (answers) => {
    await later(null, 5000);
    if (++attempts % 2) throw new Error('the first attempt');
    return JSON.stringify(answers);
  },
});

/** Opens a questionnaire with every kind of question. */
export function Questionnaire() {
  const { primary } = useColors();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <Sample title={pick('Cuestionario', 'Questionnaire')}>
      <PrimaryButton
        variant="secondary"
        title={pick('Abrir el cuestionario', 'Open the questionnaire')}
        onPress={() => setOpen(true)}
      />
      <PageSheet visible={open} onClose={close} bare>
        <QuestionnaireRunner
          spec={everyStep()}
          accent={primary}
          onCancel={close}
          onComplete={(artifact) => {
            showToast(artifact ?? '');
            close();
          }}
          prefetchView={(_, { loading, data }) => (
            <Remark>
              {loading
                ? pick('Cuento tus días…', 'Counting your days…')
                : pick(`Tienes ${data} días para moverte.`, `You have ${data} days to move.`)}
            </Remark>
          )}
        />
      </PageSheet>
    </Sample>
  );
}
