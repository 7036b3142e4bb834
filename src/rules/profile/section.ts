import { attempt, clamp, listOr, numberOr, oneOf, textOr } from '#/core/read';
import { rank } from '#/core/stats';

// Every section's page lists the lines and panels that it could show, each with its condition. This picks the most
// urgent lines and puts the panels in order.

export const HERO_TONES = ['neutral', 'good', 'warn', 'bad', 'info'] as const;
export type HeroTone = (typeof HERO_TONES)[number];

/** Where a line or panel leads. */
export type SectionCta = { label?: string; route?: string; params?: object; icon?: string };

/** The argument of every function in a configuration. */
export type SectionContext<State, Answers, Derived> = {
  state: State;
  /** What the section's own questions were answered with. */
  answers: Answers;
  /** Worked out once for all rules. */
  derived: Derived;
};

/** A value, or a function that gives it. */
type Computed<Value, Context> = Value | ((context: Context) => Value);
type Missing = null | undefined;

export type HeroRule<Context> = {
  id: string;
  /** Without one, the line is always there. */
  when?: boolean | ((context: Context) => unknown);
  /** Without words there is no line. */
  text: Computed<string | Missing, Context>;
  tone?: Computed<HeroTone | Missing, Context>;
  /** 0 to 100. The most urgent line stands on the hill. */
  urgency?: Computed<number | Missing, Context>;
  /** Instead of the icon of its tone. */
  icon?: Computed<string | Missing, Context>;
  cta?: Computed<SectionCta | Missing, Context>;
};

export type PanelRule<Context> = {
  key: string;
  when?: boolean | ((context: Context) => unknown);
  title: Computed<string | Missing, Context>;
  summary?: Computed<string | Missing, Context>;
  /** Today's figure of the area; the summary is then its unit. */
  figure?: Computed<string | Missing, Context>;
  /** A line below the title, for an area with a figure. */
  note?: Computed<string | Missing, Context>;
  cta?: Computed<SectionCta | Missing, Context>;
  icon?: Computed<string | Missing, Context>;
  /** 0 to 100; 50 where nothing is said. */
  relevance?: Computed<number | Missing, Context>;
};

export type SectionConfig<State = unknown, Answers = unknown, Derived = unknown> = {
  /** At most so many lines, 1 to 5. */
  maxHero?: number;
  /** So many panels start unfolded. */
  expandedPanels?: number;
  /** From this urgency on a line is also an alert. */
  alertUrgency?: number;
  derive?: (state: State, answers: Answers) => Derived;
  hero?: readonly HeroRule<SectionContext<State, Answers, Derived>>[];
  panels?: readonly PanelRule<SectionContext<State, Answers, Derived>>[];
};

export type HeroLine = {
  key: string;
  text: string;
  tone: HeroTone;
  urgency: number;
  icon?: string;
  cta?: SectionCta;
};

export type SectionPanel = {
  key: string;
  title: string;
  /** Today's figure of the area; the summary is then its unit. */
  figure?: string;
  summary: string;
  /** A line below the title. */
  note?: string;
  cta: SectionCta | null;
  icon?: string;
  /** Unfolded when the page opens. */
  visible: boolean;
  order: number;
};

export type SectionAlert = Pick<HeroLine, 'key' | 'text' | 'urgency'>;
export type SectionResult = { hero: HeroLine[]; panels: SectionPanel[]; alerts: SectionAlert[] };

const within = (value: unknown, least: number, most: number, fallback: number) =>
  clamp(numberOr(value, fallback), least, most);

/** A function that fails gives no value, and the rest of the section is still built. */
const guarded = <T>(work: () => T): T | undefined =>
  attempt<T | undefined>(work, (error) => {
    console.warn('A rule of a section failed', error);
    return undefined;
  });

export function buildSection<State, Answers, Derived>(
  config: SectionConfig<State, Answers, Derived>,
  state: State,
  answers: Answers,
): SectionResult {
  const derived = (guarded(() => config.derive?.(state, answers)) ?? {}) as Derived;
  const context = { state, answers, derived };
  type Context = typeof context;
  const compute = <Value>(value: Computed<Value, Context>): Value | undefined =>
    typeof value === 'function' ? guarded(() => (value as (context: Context) => Value)(context)) : value;
  const holds = ({ when }: { when?: boolean | ((context: Context) => unknown) }) =>
    when === undefined || !!compute<unknown>(when);
  const given = (name: 'icon' | 'figure' | 'note', value: Computed<string | Missing, Context>) => {
    const text = textOr(compute(value));
    return text ? { [name]: text } : {};
  };

  const lines = listOr<HeroRule<Context>>(config.hero).flatMap((rule): HeroLine[] => {
    const text = holds(rule) ? textOr(compute(rule.text)) : '';
    if (!text) return [];
    const cta = compute(rule.cta);
    return [
      {
        key: rule.id,
        text,
        tone: oneOf(compute(rule.tone), HERO_TONES, 'neutral'),
        urgency: within(compute(rule.urgency), 0, 100, 0),
        ...given('icon', rule.icon),
        ...(cta && { cta }),
      },
    ];
  });
  const most = Math.floor(within(config.maxHero, 1, 5, 3));
  const hero = rank(lines, ({ urgency }) => urgency).slice(0, most);

  const open = within(config.expandedPanels, 0, 20, 2);
  const panels = listOr<PanelRule<Context>>(config.panels)
    .filter((rule) => rule.key && holds(rule))
    .map((rule) => ({ rule, relevance: within(compute(rule.relevance), 0, 100, 50) }));

  return {
    hero,
    panels: rank(panels, ({ relevance }) => relevance).map(({ rule }, order) => ({
      key: rule.key,
      title: compute(rule.title) ?? '',
      summary: compute(rule.summary) ?? '',
      cta: compute(rule.cta) ?? null,
      ...given('icon', rule.icon),
      ...given('figure', rule.figure),
      ...given('note', rule.note),
      visible: order < open,
      order,
    })),
    alerts: hero
      .filter(({ urgency }) => urgency >= within(config.alertUrgency, 0, 100, 70))
      .map(({ key, text, urgency }) => ({ key, text, urgency })),
  };
}
