import { clamp, isRecord, oneOf, readNumber, textList, textOr } from '#/core/read';
import { EQUIPMENT } from '#/data/training/equipment';
import { pick } from '#/i18n/pick';
import { MOST_MINUTES } from '#/rules/training/day';
import { DAY_TYPES, type DayType, type ExerciseDay } from '#/rules/training/record';
import { asData, dataLine, GEMINI_PRESET, promptCall } from '#/services/ai/ask';
import { askAbout, fact } from '#/services/ai/facts';
import { inAppLanguage, jsonPrompt } from '#/services/ai/jsonPrompt';
import { bodyFact } from '#/services/ai/person';

export type AdjustedDay = { type: DayType; focus: string; duration: number; exercises: string };

const system = () =>
  jsonPrompt({
    task: pick(
      'Eres un entrenador personal experto, prudente y cercano. Reescribes un solo día de entreno según lo que pide la persona y el equipo que tiene.',
      'You are an expert, careful and warm personal trainer. You rewrite a single training day to fit what the person asks for and the equipment they have.',
    ),
    answer: {
      type: '"pilates" | "gym" | "home" | "cardio" | "rest"',
      focus: pick('el foco del día, en pocas palabras', 'the focus of the day, in a few words'),
      duration: pick('número: minutos; 0 si es descanso', 'number: minutes; 0 for a rest day'),
      exercises: pick(
        'los ejercicios separados por comas, cada uno con series y repeticiones o tiempo',
        'the exercises separated by commas, each with sets and repetitions or time',
      ),
    },
    rules: [
      pick('Solo el equipo de la lista.', 'Only the listed equipment.'),
      pick(
        'Con dolor o lesión, nada que cargue esa zona: alternativas seguras, o descanso con una nota breve de recuperación en los ejercicios.',
        'With pain or an injury, nothing that loads that area: safe alternatives, or rest with a short recovery note in the exercises.',
      ),
      dataLine(),
      inAppLanguage(),
    ],
  });

/** One training day as the user wants it instead; null where nobody could write it. */
export const adjustExerciseDay = async ({
  day,
  current,
  change,
  equipment,
  profile,
}: {
  day: string;
  current: ExerciseDay;
  change: string;
  equipment: readonly string[];
  profile: Record<string, unknown> | null;
}): Promise<AdjustedDay | null> => {
  const side = pick('es', 'en') as 'es' | 'en';
  const tools = EQUIPMENT.filter(({ key }) => equipment.includes(key)).map(({ label }) => label[side]);
  return promptCall({
    ...GEMINI_PRESET,
    system: system(),
    prompt: askAbout(
      [
        fact(pick('Día', 'Day'), day),
        fact(
          pick('Plan actual', 'Current plan'),
          asData(
            [current.type, current.focus, current.duration, current.exercises].filter(Boolean).join('; '),
          ),
        ),
        fact(pick('Equipo', 'Equipment'), tools.join(', ') || pick('solo peso corporal', 'bodyweight only')),
        fact(pick('Nivel', 'Level'), profile?.trainingExperience ?? profile?.experience),
        fact(pick('Objetivo', 'Goal'), profile?.primaryGoal ?? profile?.goal),
        fact(
          pick('Lesiones y limitaciones', 'Injuries and limitations'),
          profile?.injuries ?? profile?.limitations,
        ),
        await bodyFact(),
        fact(pick('Lo que quiero cambiar', 'What I want to change'), change && asData(change)),
      ],
      pick('Reescribe SOLO este día.', 'Rewrite ONLY this day.'),
    ),
    maxTokens: 900,
    read: (answer) => {
      if (!isRecord(answer)) return null;
      const type = oneOf(answer.type, DAY_TYPES, 'home');
      const exercises = Array.isArray(answer.exercises)
        ? textList(answer.exercises).join(', ')
        : textOr(answer.exercises);
      if (type !== 'rest' && !exercises) return null;
      const duration = type === 'rest' ? 0 : clamp(readNumber(answer.duration) ?? 0, 0, MOST_MINUTES);
      return { type, focus: textOr(answer.focus), duration, exercises };
    },
  });
};
