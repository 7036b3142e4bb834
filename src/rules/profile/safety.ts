import { listOr, readAmount, recordOr } from '#/core/read';

/** Two answers out of five tell of a troubled relation to food. */
const SCOFF_POSITIVE = 2;
const UNDERWEIGHT_BMI = 18.5;
const ADULT = 18;
const ELDERLY = 70;

/** Answers that rule fasting out by themselves, where they are a plain yes. */
const FACTS = [
  'fastingBlocked',
  'pregnant',
  'breastfeeding',
  'diabetesInsulin',
  'sulfonylureas',
  'edHistory',
  'elderlyFrail',
  'immunocompromised',
  'dementia',
  'minor',
] as const;

const MEDICINES = ['insulin', 'sulfonylureas'];

/** Whether any source knows a reason for which this person must not fast: the plan's questions, the profile, answers. */
export function mustNotFast(...sources: unknown[]): boolean {
  return sources.map(recordOr).some((source) => {
    const [kg, cm, age] = [source.weightKg, source.heightCm, source.age].map((value) => readAmount(value));
    const isThin = Boolean(kg && cm) && kg! / (cm! / 100) ** 2 < UNDERWEIGHT_BMI;
    return (
      FACTS.some((fact) => source[fact] === true || source[fact] === 'yes') ||
      listOr(source.scoff).filter((answer) => answer === true).length >= SCOFF_POSITIVE ||
      listOr(source.meds).some((medicine) => MEDICINES.includes(medicine as string)) ||
      isThin ||
      Boolean(age && (age < ADULT || age > ELDERLY))
    );
  });
}
