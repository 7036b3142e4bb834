import { at, type DayKey } from '#/core/days';
import type { CoachJournalEntry } from '#/rules/coach/record';
import { chance, newLife, pick } from './life';

const REFLECTIONS = [
  [
    'Ayer llegasteis tarde los tres, y nadie se enfadó. Hugo iba cantando y Vega, con un zapato en cada mano. Tú te reíste. Eso también es llegar. Hoy sal cinco minutos antes, y deja que canten.',
    'Yesterday the three of you were late, and nobody was angry. Hugo was singing and Vega had a shoe in each hand. You laughed. That is arriving, too. Leave five minutes earlier today, and let them sing.',
  ],
  [
    'Descansar no interrumpe lo que haces: lo termina. El cuerpo ordena de noche lo que el día dejó tirado. Elige hoy una cosa que pueda esperar, y déjala esperar de verdad.',
    'Rest does not interrupt what you do: it completes it. At night the body tidies what the day left lying around. Choose one thing today that can wait, and truly let it wait.',
  ],
] as const;
const STORIES = [
  [
    'Había un faro que no sabía apagarse. Una noche, la luna le dijo: «Descansa, esta guardia es mía».',
    'There was a lighthouse that could not switch itself off. One night the moon said: “Rest, this watch is mine.”',
  ],
] as const;
const LINES = [
  [
    'Hoy no me ha dado la vida. Ni siquiera he llamado a mi madre.',
    'There was no time for anything today. I didn’t even call my mother.',
  ],
  ['Me cuesta decir que no en el trabajo.', 'I find it hard to say no at work.'],
] as const;
const REPLIES = [
  [
    'Llámala mañana desde el autobús. Diez minutos le bastan, y a ti también.',
    'Call her tomorrow from the bus. Ten minutes are enough for her, and for you.',
  ],
  [
    'Empieza por uno pequeño: «hoy no llego, ¿te sirve el jueves?».',
    'Begin with a small one: “I can’t today, would Thursday do?”',
  ],
] as const;

/** The coach's diary for the last months, with the maximum number of entries that the app stores. */
export function coachDiary(today: DayKey, years: number, language?: 'es' | 'en'): string {
  const { days, say } = newLife(today, years, language);
  const journal = days
    .slice(0, -1)
    .reverse()
    .slice(0, 200)
    .flatMap((day): CoachJournalEntry[] => {
      const entry = (
        kind: CoachJournalEntry['kind'],
        time: string,
        texts: readonly (readonly [string, string])[],
      ) => ({
        id: `${day}:${kind}`,
        ts: at(day, time)!.getTime(),
        kind,
        text: say(...pick(`${day}:${kind}`, texts)),
      });
      const talk = [entry('chat-coach', '21:13', REPLIES), entry('chat-user', '21:12', LINES)];
      return [
        ...(chance(`${day}:story`) < 0.3 ? [entry('story', '21:14', STORIES)] : []),
        ...(chance(`${day}:talk`) < 0.6 ? talk : []),
        entry('reflection', '07:40', REFLECTIONS),
      ];
    })
    .slice(0, 500);
  return JSON.stringify({ journal });
}
