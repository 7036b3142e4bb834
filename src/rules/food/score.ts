import { clamp, own, round } from '#/core/read';
import { sum } from '#/core/stats';
import { ADDITIVE_DETAIL, ADDITIVES, type AdditiveRisk, RISK_GENERIC } from '#/data/food/additives';
import { IN_FAVOUR, type Nutrient, TO_LIMIT } from '#/data/food/nutrients';
import { figure } from '#/i18n/figure';
import type { ProductFacts, ScannedFood } from './record';
import { type Language, sideOf } from './restrictions';

export const NUTRISCORE_TO_SCORE: Record<string, number> = { a: 90, b: 65, c: 45, d: 22, e: 5 };
export const RISK_PENALTY: Record<AdditiveRisk, number> = { green: 0, yellow: 10, orange: 30, red: 90 };

const NOVA_TO_SCORE: Record<number, number> = { 1: 80, 2: 60, 3: 40, 4: 15 };
const ORGANIC = ['en:organic', 'en:eu-organic'];
/** No food with an additive to avoid is a good one. */
const MOST_WITH_RED = 49;

export type FoodBand = 'excellent' | 'good' | 'mediocre' | 'bad';
export type ScoredAdditive = { code: string; name: string; nameEn: string; risk: AdditiveRisk };
export type FoodScore = {
  score: number;
  band: FoodBand;
  parts: { nutrition: number; additives: number; organic: number };
  additives: ScoredAdditive[];
  nova: number | null;
  /** Whether an additive to avoid held the score down. */
  capped: boolean;
  confidence: 'high' | 'low';
};

export function bandFromScore(points: number): FoodBand {
  return points >= 75 ? 'excellent' : points >= 50 ? 'good' : points >= 25 ? 'mediocre' : 'bad';
}

export const nutriscoreOf = (grade: string | null): string | null => {
  const letter = grade?.toLowerCase() ?? '';
  return Object.hasOwn(NUTRISCORE_TO_SCORE, letter) ? letter : null;
};

const codeOf = (tag: string) =>
  tag
    .toLowerCase()
    .split(':')
    .at(-1)!
    .replace(/[^a-z0-9]/g, '');

/** Forms of one additive, as "e322i" of "e322", come as tags beside it: it is one additive all the same. */
const withoutForm = (code: string) => code.replace(/^(e\d+[a-h]?)[ivx]+$/, '$1');

function additivesOf(tags: string[]): ScoredAdditive[] {
  const codes = new Set(tags.map(codeOf).map(withoutForm).filter(Boolean));
  return [...codes].map((code) => {
    const known = own(ADDITIVES, code);
    const name = known?.name ?? code.toUpperCase();
    return { code, name, nameEn: known?.en ?? name, risk: known?.risk ?? 'yellow' };
  });
}

/** What a food is judged by. */
type Judged = Pick<ProductFacts, 'nutriscore' | 'novaGroup' | 'additivesTags' | 'labelsTags'>;

/** How good a food is, 0 to 100, by its grade, its additives and how it was grown. */
export function scoreFood(food: Judged): FoodScore {
  const grade = nutriscoreOf(food.nutriscore);
  const nova =
    food.novaGroup !== null && Object.hasOwn(NOVA_TO_SCORE, food.novaGroup) ? food.novaGroup : null;
  const additives = additivesOf(food.additivesTags);
  const labels = food.labelsTags.map((label) => label.toLowerCase());

  const parts = {
    nutrition: grade ? NUTRISCORE_TO_SCORE[grade]! : nova ? NOVA_TO_SCORE[nova]! : 50,
    additives: clamp(100 - sum(additives.map(({ risk }) => RISK_PENALTY[risk])), 0, 100),
    organic: ORGANIC.some((label) => labels.includes(label)) ? 100 : 50,
  };
  const points = round(0.6 * parts.nutrition + 0.3 * parts.additives + 0.1 * parts.organic);
  const capped = additives.some(({ risk }) => risk === 'red');
  const score = capped ? Math.min(points, MOST_WITH_RED) : points;
  return {
    score,
    band: bandFromScore(score),
    parts,
    additives,
    nova,
    capped,
    confidence: grade ? 'high' : 'low',
  };
}

export type Severity = 'high' | 'moderate' | 'low' | 'positive';
export type ConcernComponent = {
  id: string;
  kind: 'nutrient' | 'additive';
  severity: Severity;
  label: string;
  value: string;
  detail: string;
  evidence: string;
};
export type FoodConcerns = { score: number; band: FoodBand; components: ConcernComponent[] };

const SEVERITY_OF_RISK: Record<AdditiveRisk, Severity> = {
  red: 'high',
  orange: 'moderate',
  yellow: 'low',
  green: 'positive',
};
const SEVERITIES: readonly Severity[] = ['high', 'moderate', 'low', 'positive'];

function additiveConcern({ code, name, nameEn, risk }: ScoredAdditive, lang: Language): ConcernComponent {
  const detail = own(ADDITIVE_DETAIL, code);
  const reason = lang === 'en' ? detail?.en : detail?.es;
  return {
    id: `add:${code}`,
    kind: 'additive',
    severity: SEVERITY_OF_RISK[risk],
    label: sideOf({ es: name, en: nameEn }, lang),
    value: code.toUpperCase(),
    detail: reason?.why ?? sideOf(RISK_GENERIC[risk], lang),
    evidence: reason?.evidence ?? '',
  };
}

/** What speaks against a food, and what for it, the worst first. */
export function foodConcerns(food: ScannedFood, lang: Language = 'es'): FoodConcerns {
  const told = (nutrient: Nutrient, severity: (amount: number) => Severity | null): ConcernComponent[] => {
    const stated = food.nutriments?.[nutrient.field] ?? null;
    const amount = stated === null ? null : stated * (nutrient.factor ?? 1);
    const level = amount === null ? null : severity(amount);
    if (amount === null || level === null) return [];
    return [
      {
        id: nutrient.id,
        kind: 'nutrient',
        severity: level,
        label: sideOf(nutrient.label, lang),
        value: `${figure(amount, 1)} g/100g`,
        detail: sideOf(nutrient.detail, lang),
        evidence: sideOf(nutrient.evidence, lang),
      },
    ];
  };
  const { score, band, additives } = scoreFood(food);
  const components = [
    ...TO_LIMIT.flatMap((nutrient) =>
      told(nutrient, (amount) =>
        amount >= nutrient.high ? 'high' : amount >= nutrient.moderate ? 'moderate' : 'low',
      ),
    ),
    ...IN_FAVOUR.flatMap((nutrient) =>
      told(nutrient, (amount) => (amount >= nutrient.from ? 'positive' : null)),
    ),
    ...additives.map((additive) => additiveConcern(additive, lang)),
  ];
  return {
    score,
    band,
    components: components.sort((a, b) => SEVERITIES.indexOf(a.severity) - SEVERITIES.indexOf(b.severity)),
  };
}
