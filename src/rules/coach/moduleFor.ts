import { rank } from '#/core/stats';
import { fold } from '#/core/text';
import type { CapabilityEntry } from '#/data/assistant/capabilities';
import { getLang } from '#/i18n/language';
import { searchCapabilities } from '#/rules/assistant/capabilities';

/** Words that are too common to point to a screen. */
const EMPTY = new Set(
  `algo tal sobre mejor mas menos hoy ayuda ayudame sugiere sugiereme recomienda recomiendame modulo funcion necesito
   siento estoy muy todo nada some something help suggest recommend module feature about better need feel very today`.split(
    /\s+/,
  ),
);

/** The screen that fits what somebody wrote, if one does. */
export function moduleForText(said: string, isThere: (route: string) => boolean): CapabilityEntry | null {
  if (said.trim().length < 3) return null;
  const lang = getLang();
  const whole = searchCapabilities(said, lang, isThere);
  if (whole.length) return whole[0]!;
  const points = new Map<string, { entry: CapabilityEntry; points: number }>();
  for (const word of fold(said).split(' ')) {
    if (word.length < 4 || EMPTY.has(word)) continue;
    for (const { _score, ...entry } of searchCapabilities(word, lang, isThere)) {
      const before = points.get(entry.id)?.points ?? 0;
      points.set(entry.id, { entry, points: before + _score });
    }
  }
  return rank([...points.values()], (one) => one.points, { most: 1 })[0]?.entry ?? null;
}
