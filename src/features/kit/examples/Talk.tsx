/*
 * Shows a fixed conversation followed by whatever the user sends. The composer in the footer and
 * its suggestions both go through send, which appends to a list; its entries are drawn as bubbles
 * after the proposal and before the thinking line. The replies, sources and proposed changes are
 * literals and don't react to what is sent.
 */
import { useState } from 'react';
import { pick } from '#/i18n/pick';
import { Screen } from '#/ui/screen/Screen';
import { TalkFoot } from '#/ui/talk/Composer';
import { Proposal } from '#/ui/talk/Proposal';
import { Answer, Bubble, Thinking } from '#/ui/talk/Talk';

/** A conversation with the assistant: messages, sources, and changes to confirm. */
export function Talk() {
  const [text, setText] = useState('');
  const [said, setSaid] = useState<string[]>([]);
  // Goes one way: confirming sets it to true, and the discard handler is empty and leaves it as it
  // is.
  const [done, setDone] = useState(false);
  // Takes the words as an argument instead of reading the draft, because a suggestion sends its
  // own title while the composer sends the typed text.
  const send = (words: string) => {
    // Builds a new array, since React skips an update that keeps the same reference. Messages are
    // only added at the end, so a bubble's index never changes and can serve as its key.
    setSaid([...said, words]);
    // Runs for suggestions too, so pressing one also clears a draft that was typed but not sent.
    setText('');
  };
  return (
    <Screen
      title={pick('Asistente', 'Assistant')}
      subtitle={pick('Nada cambia sin tu permiso', 'Nothing changes without your permission')}
      footer={
        <TalkFoot
          text={text}
          onText={setText}
          onSend={() => send(text)}
          placeholder={pick('Escribe o dicta…', 'Write or speak…')}
          suggestions={[
            pick('¿Cómo voy este mes?', 'How is my month?'),
            pick('Planea mi semana', 'Plan my week'),
            pick('¿Qué ceno?', 'What is for dinner?'),
          ].map((title) => ({ title, onPress: () => send(title) }))}
        />
      }
    >
      <Bubble>{pick('¿Cuánto llevo en café este mes?', 'How much for coffee this month?')}</Bubble>
      <Answer>
        {pick('46 € en 11 visitas. Abril cerró en 38 €.', '€46 in 11 visits. April closed at €38.')}
      </Answer>
      <Bubble>
        {pick(
          'Dormí fatal y tengo la tarde llena. Acomódame el día.',
          'I slept badly and my afternoon is full.',
        )}
      </Bubble>
      <Answer
        sources={[
          { name: pick('Sueño', 'Sleep'), icon: 'moon', color: '#34608F' },
          { name: 'Agenda', icon: 'calendar' },
          { name: pick('Entreno', 'Workout'), icon: 'barbell', color: '#D94A5C' },
        ]}
      >
        {pick(
          'Dormiste 5 h 10 min. Te alivio la tarde: muevo el pádel, suavizo el entreno y dejo lista tu noche.',
          'You slept 5 h 10 min. I ease your afternoon: padel moves, the workout gets lighter, your night is set.',
        )}
      </Answer>
      <Proposal
        done={done}
        onConfirm={() => setDone(true)}
        onDiscard={() => {}}
        deeds={[
          {
            key: 'padel',
            title: pick('Pádel con Andrés, a las 19:30', 'Padel with Andrés at 19:30'),
            note: pick('Hoy · estaba a las 18:45', 'Today · was at 18:45'),
          },
          {
            key: 'stretch',
            title: pick('Movilidad, 25 min', 'Mobility, 25 min'),
            note: pick('Hoy · en lugar de Pierna y glúteo', 'Today · instead of legs'),
          },
          {
            key: 'cancel',
            title: pick('Cancelar la cena del jueves', "Cancel Thursday's dinner"),
            note: pick('Agenda · jueves, 21:00', 'Agenda · Thursday, 21:00'),
            off: true,
          },
        ]}
      />
      {said.map((words, at) => (
        <Bubble key={at}>{words}</Bubble>
      ))}
      <Thinking>{pick('Miro tu agenda', 'Looking at your agenda')}</Thinking>
    </Screen>
  );
}
