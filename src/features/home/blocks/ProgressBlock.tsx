import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { type AreaBar, buildAreaBars } from '#/rules/home/glance';
import { isOnHome } from '#/rules/home/sections';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import type { TodayEntry } from '#/rules/today/checklist';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { tickWithUndo } from '#/state/actions/agenda';
import { toggleEntry } from '#/state/actions/today';
import { useApp, useAppLater, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { SECTION_ACCENTS } from '#/theme/accents';
import { dimensions, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Bar } from '#/ui/charts/Progress';
import { Tick } from '#/ui/choices/Tick';
import { FadeInUp } from '#/ui/motion';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Block } from './Block';

const COLOURS = {
  miplan: SECTION_ACCENTS.miplan,
  bienestar: SECTION_ACCENTS.bienestar,
  agenda: SECTION_ACCENTS.inicio,
};

/** The blocks in which the things of an area are ticked: beside them, its bar would say the same again. */
const TICKED_IN: Partial<Record<AreaBar['key'], string>> = { miplan: 'rings', agenda: 'agenda' };

/** The lists that have no block of their own. */
const LISTS = ['habits', 'meds', 'planSteps'] as const;

/** How much of today's plan is done in each area; the hill says how much in all. Expanded, it lists what can be ticked. */
export function ProgressBlock() {
  const app = useAppLater();
  const [isOpen, setOpen] = useState(false);
  const items = filterChecklistByInterest(app.todayItems, app.profile);
  const areas = buildAreaBars(items).filter(({ key }) => !isOnHome(app, TICKED_IN[key] ?? ''));
  const hasLists = LISTS.some((name) => items[name].length > 0);
  if (items.totals.total < 2 || !(areas.length || hasLists)) return null;
  return (
    <Block
      id="progress"
      right={hasLists ? t(isOpen ? 'home.progress.hide' : 'home.progress.show') : undefined}
      onPress={hasLists ? () => setOpen(!isOpen) : undefined}
    >
      <View style={styles.areas}>
        {areas.map((area) => (
          <Area key={area.key} area={area} />
        ))}
      </View>
      {isOpen && <Lists />}
    </Block>
  );
}

/** The lists of open and completed items. */
function Lists() {
  const { todayItems, profile } = useApp();
  const items = filterChecklistByInterest(todayItems, profile);
  const { water } = items;
  return (
    <>
      {LISTS.map((name) => items[name].length > 0 && <Group key={name} name={name} entries={items[name]} />)}
      {water && water.goal > 0 && (
        // It counts towards the day, so it stands among the rest.
        <Panel>
          <Thing
            icon="water"
            title={t('activity.water')}
            note={t('activity.glasses', { count: water.count, goal: water.goal })}
            done={water.done}
            onPress={() => open('Water')}
          />
        </Panel>
      )}
    </>
  );
}

/** Medication can't be ticked all at once, because nobody has taken tonight's doses yet. */
const TICKED_AT_ONCE: readonly string[] = ['habits', 'planSteps'];

/** One of the lists, with a button that ticks all its open items. */
function Group({ name, entries }: { name: (typeof LISTS)[number]; entries: readonly TodayEntry[] }) {
  const app = useAppNow();
  const waiting = entries.filter((entry) => !entry.done);
  const tickAll = () =>
    withUndo(app, t('home.progress.markedAll'), () => {
      for (const entry of waiting) toggleEntry(app, entry);
    });
  return (
    <FadeInUp style={styles.list}>
      <View style={styles.name}>
        <Words as="eyebrow" style={styles.what}>
          {t(`home.progress.${name}`)}
        </Words>
        {waiting.length > 1 && TICKED_AT_ONCE.includes(name) && (
          <ScalePressable hitSlop={dimensions.hitSlopLarge} dim={0.6} haptic={10} onPress={tickAll}>
            <Words as="caption">{t('home.progress.markAll')}</Words>
          </ScalePressable>
        )}
      </View>
      <Panel>
        {entries.map((entry) => (
          <Entry key={entry.id} entry={entry} />
        ))}
      </Panel>
    </FadeInUp>
  );
}

/** Details of an entry: "8:30 · 1 cápsula · con comida". */
function notesOf(entry: TodayEntry): string {
  switch (entry.type) {
    case 'med':
      return facts(entry.timeStr, entry.dose, entry.withFood && t('timeline.withFood'), entry.notes);
    case 'habit':
      return entry.streak > 1 ? t('timeline.streak', { count: entry.streak }) : '';
    case 'planStep':
      return entry.planTitle;
    default:
      return '';
  }
}

function Area({ area: { key, label, value, share } }: { area: AreaBar }) {
  const { isDark } = useColors();
  return (
    <View style={styles.area}>
      <View style={styles.line}>
        <Words as="h4">{label}</Words>
        <Words as="caption">{value}</Words>
      </View>
      <Bar share={share} color={COLOURS[key][isDark ? 'dark' : 'light']} />
    </View>
  );
}

function Entry({ entry }: { entry: TodayEntry }) {
  const app = useAppNow();
  const tick = () => tickWithUndo(app, entry.id, () => toggleEntry(app, entry));
  // A step of a plan opens the screen where it is done.
  const place = 'route' in entry && entry.route && routeVisible(entry.route) ? entry.route : null;
  return (
    <View style={styles.entry}>
      <Thing
        title={entry.name}
        note={notesOf(entry) || undefined}
        done={entry.done}
        onPress={place ? () => open(place) : undefined}
        trailing={null}
        style={styles.what}
      />
      <Tick done={entry.done} label={entry.name} onPress={tick} />
    </View>
  );
}

const styles = StyleSheet.create({
  areas: { gap: spacing.md, paddingHorizontal: spacing.cardPad },
  area: { gap: 6 },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  list: { gap: spacing.sm },
  name: { flexDirection: 'row', paddingHorizontal: spacing.cardPad },
  entry: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.cardPad },
  what: { flex: 1 },
});
