import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { type AreaBar, buildAreaBars } from '#/rules/home/glance';
import { filterChecklistByInterest } from '#/rules/profile/interests';
import type { TodayEntry } from '#/rules/today/checklist';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { toggleEntry } from '#/state/actions/today';
import { useApp, useAppNow } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { Bar, Ring } from '#/ui/charts/Progress';
import { Tick } from '#/ui/choices/Tick';
import { FadeInUp } from '#/ui/motion';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Block } from './Block';

const COLOURS = {
  miplan: SECTION_ACCENTS.miplan,
  bienestar: SECTION_ACCENTS.bienestar,
  agenda: SECTION_ACCENTS.inicio,
};

/** What has no block of its own on the home. */
const LISTS = ['habits', 'meds', 'selfcare', 'planSteps'] as const;

/** How much of the day is done, as a whole and by its parts. It folds out into what can be ticked. */
export function ProgressBlock() {
  const { todayItems, profile } = useApp();
  const [isOpen, setOpen] = useState(false);
  const items = filterChecklistByInterest(todayItems, profile);
  const { done, total } = items.totals;
  if (total < 2) return null;
  const lists = LISTS.filter((name) => items[name].length > 0);
  return (
    <Block
      id="progress"
      right={lists.length > 0 ? t(isOpen ? 'home.progress.hide' : 'home.progress.show') : undefined}
      onPress={lists.length > 0 ? () => setOpen(!isOpen) : undefined}
    >
      <View style={styles.day}>
        <Ring share={done / total} size={92} label={t('today.progress.label', { done, total })}>
          <BigNumber size="numeric">{`${Math.round((done / total) * 100)}%`}</BigNumber>
          <Words as="caption" tone="secondary">
            {t('home.progress.day')}
          </Words>
        </Ring>
        <View style={styles.areas}>
          {buildAreaBars(items).map((area) => (
            <Area key={area.key} area={area} />
          ))}
        </View>
      </View>
      {isOpen &&
        lists.map((name) => (
          <FadeInUp key={name} style={styles.list}>
            <Words as="eyebrow" style={styles.name}>
              {t(`home.progress.${name}`)}
            </Words>
            <Panel>
              {items[name].map((entry) => (
                <Entry key={entry.id} entry={entry} />
              ))}
            </Panel>
          </FadeInUp>
        ))}
    </Block>
  );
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
  const tick = () => toggleEntry(app, entry);
  const note = 'timeStr' in entry ? entry.timeStr : 'planTitle' in entry ? entry.planTitle : undefined;
  // A step of a plan leads to where it is done.
  const place = 'route' in entry && entry.route && routeVisible(entry.route) ? entry.route : null;
  return (
    <View style={styles.entry}>
      <Thing
        title={entry.name}
        note={note}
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
  day: { flexDirection: 'row', alignItems: 'center', gap: spacing.xl, paddingHorizontal: spacing.cardPad },
  areas: { flex: 1, gap: spacing.md },
  area: { gap: 6 },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
  list: { gap: spacing.sm },
  name: { paddingHorizontal: spacing.cardPad },
  entry: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.cardPad },
  what: { flex: 1 },
});
