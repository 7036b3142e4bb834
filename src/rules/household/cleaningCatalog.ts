import { uid } from '#/core/ids';
import {
  CATALOG_ZONE_BY_NAME,
  CLEANING_TEMPLATES,
  type CleaningTemplate,
  type TemplateKind,
} from '#/data/household/cleaning';
import { USUAL_CHORES } from '#/data/household/usualChores';
import { isEN } from '#/i18n/language';
import type { TextPair } from '#/i18n/pick';
import type { CleaningTask } from './record';

const KINDS = Object.entries(CLEANING_TEMPLATES) as [TemplateKind, CleaningTemplate][];

const TEMPLATE_TASKS = KINDS.flatMap(([, { tasks }]) => tasks);
const NAMES = new Map(
  [...USUAL_CHORES.map(({ es, en }) => ({ es, en })), ...TEMPLATE_TASKS.map(({ name }) => name)].flatMap(
    (name) => [name.es, name.en].map((text) => [text, name]),
  ),
);
const ZONES = new Map([
  ...Object.entries(CATALOG_ZONE_BY_NAME),
  ...TEMPLATE_TASKS.flatMap(({ name, zone }) => [name.es, name.en].map((text) => [text, zone] as const)),
]);

/** The ready-made plans that can be offered. */
export const getTemplateTypes = (): { key: TemplateKind; name: TextPair }[] =>
  KINDS.map(([key, { name }]) => ({ key, name }));

/** The chores of a ready-made plan, to be added to the household's list. */
export function templateTasks(kind: string, { en = isEN() }: { en?: boolean } = {}): CleaningTask[] {
  const tasks = KINDS.find(([key]) => key === kind)?.[1].tasks ?? [];

  return tasks.map(({ name, zone, frequency, effortMin, day }) => ({
    id: uid(),
    title: en ? name.en : name.es,
    name: { ...name },
    zone,
    frequency,
    effortMin,
    day: day ?? null,
    done: false,
    done_at: null,
    dates: [],
    source: `template:${kind}`,
  }));
}

/** Both names of a chore that the app has proposed, and that was stored with only one. */
export const templateNameByTitle = (title: string): TextPair | null => NAMES.get(title) ?? null;

/** The zone of a chore by its name, whatever zone is stored with it; null where no catalogue has the name. */
export const canonicalZoneByName = ({ name, title }: Pick<CleaningTask, 'name' | 'title'>): string | null =>
  ZONES.get([name?.es, name?.en].find((known) => known && ZONES.has(known)) ?? title) ?? null;
