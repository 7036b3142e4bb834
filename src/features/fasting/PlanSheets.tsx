import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { readClock } from '#/core/days';
import {
  type CatalogProtocol,
  DEFAULT_PROTOCOL,
  FASTING_PROTOCOLS,
  PROTOCOLS,
} from '#/data/fasting/protocols';
import { pick, pickText } from '#/i18n/pick';
import { t, tx } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { dailyWindow } from '#/rules/fasting/changes';
import { levelLabel } from '#/rules/fasting/phases';
import { formatHHMM, protocolById } from '#/rules/fasting/window';
import { isFastingPlanned } from '#/rules/plan/path';
import { chooseFastingPlan, leaveFasting, planFasting } from '#/state/actions/fasting';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { useOnOpen } from '#/ui/sheets/useOpenings';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Column } from '#/ui/text/Column';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const WINDOW_PRESETS = [
  '06:00',
  '08:00',
  '10:00',
  '11:00',
  '12:00',
  '13:00',
  '14:00',
  '16:00',
  '18:00',
  '20:00',
];

function protocolHours({ fastHours, eatHours }: CatalogProtocol): string {
  if (!fastHours) return t('fasting.plans.custom');
  if (eatHours === 0) return t('fasting.plans.whole', { fast: fastHours });
  return t('fasting.plans.hours', { fast: fastHours, eat: eatHours ?? Math.max(0, 24 - fastHours) });
}

export const isChosen = (plan: CatalogProtocol, protocol?: string): boolean =>
  protocolById(plan.id).id === protocolById(protocol).id;

function Bullets({ items }: { items: readonly string[] }) {
  return items.map((item) => (
    <View key={item} style={styles.bullet}>
      <Icon name="checkmark" size={16} />
      <Words as="bodySmall" tone="secondary" style={styles.grow}>
        {item}
      </Words>
    </View>
  ));
}

/** All fasting plans, with their benefits and for whom they are suitable. */
export function PlansSheet({
  open,
  onClose,
  onStart,
}: {
  /** The id of the plan that starts expanded, "" for none; null while the sheet is closed. */
  open: string | null;
  onClose: () => void;
  /** Starts a fast with the chosen plan; null while one is running. */
  onStart: (() => void) | null;
}) {
  const app = useAppNow();
  const { fasting } = useApp();
  const { protocol = DEFAULT_PROTOCOL } = fasting;
  const { warningInk } = useColors();
  const [unfolded, setUnfolded] = useState('');
  useOnOpen(open, () => setUnfolded(open ?? ''));
  // Somebody who no longer fasts has none of them.
  const isMine = (plan: CatalogProtocol) => fasting.source !== 'left' && isChosen(plan, protocol);
  const choose = (plan: CatalogProtocol) => {
    if (!isMine(plan)) chooseFastingPlan(app, plan.id);
    onClose();
  };
  return (
    <PageSheet
      visible={open !== null}
      onClose={onClose}
      title={t('fasting.plans.page')}
      subtitle={t('fasting.plans.pageWhy')}
    >
      {FASTING_PROTOCOLS.map((plan) => {
        const isOpen = unfolded === plan.id;
        const warning = pickText(plan.warning);
        return (
          <Panel key={plan.id}>
            <Thing
              leading={
                <Column as="numericLarge" width={78}>
                  {plan.code}
                </Column>
              }
              title={pickText(plan.name)}
              note={protocolHours(plan)}
              expanded={isOpen}
              onPress={() => setUnfolded(isOpen ? '' : plan.id)}
              trailing={
                <Icon
                  name={isMine(plan) ? 'checkmark-circle' : isOpen ? 'chevron-up' : 'chevron-down'}
                  size={20}
                />
              }
            />
            {isOpen && (
              <Inset style={styles.open}>
                <Words>{pickText(plan.description)}</Words>
                <Words as="h4">{t('fasting.plans.benefits')}</Words>
                <Bullets items={pick(plan.benefits.es, plan.benefits.en)} />
                <Words as="bodySmall" tone="secondary">
                  {`${t('fasting.plans.idealFor')} ${pickText(plan.bestFor)} ${pickText(levelLabel(plan.level))}.`}
                </Words>
                {warning ? (
                  <View style={styles.bullet}>
                    <Icon name="warning-outline" size={16} color={warningInk} />
                    <Words as="bodySmall" tone="warning" style={styles.grow}>
                      {warning}
                    </Words>
                  </View>
                ) : null}
                {onStart && (
                  <PrimaryButton
                    fullWidth
                    leadingIcon="play"
                    title={t('fasting.hill.start')}
                    onPress={() => {
                      choose(plan);
                      onStart();
                    }}
                  />
                )}
                {!isMine(plan) && (
                  <PrimaryButton
                    fullWidth
                    variant="ghost"
                    title={t('fasting.plans.choose')}
                    onPress={() => choose(plan)}
                  />
                )}
              </Inset>
            )}
          </Panel>
        );
      })}
    </PageSheet>
  );
}

/** The usual times, and the user's own if it isn't one of them. */
const presetsWith = (own?: string) =>
  [...new Set([...WINDOW_PRESETS, ...(own ? [own] : [])])].sort().map((time) => {
    const minutes = readClock(time) ?? 0;
    return { key: time, label: fmtTime(Math.floor(minutes / 60), minutes % 60) };
  });

/** The fasting plan, and when the daily eating window begins. */
export function SettingsSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('fasting.plans.settings')}>
      {visible && <Settings onClose={onClose} />}
    </PageSheet>
  );
}

function Settings({ onClose }: { onClose: () => void }) {
  const app = useAppNow();
  const { fasting } = useApp();
  const [protocol, setProtocol] = useState(protocolById(fasting.protocol).id);
  const [opens, setOpens] = useState(fasting.windowStart ?? '12:00');
  const [closes, setCloses] = useState(fasting.windowEnd ?? '20:00');
  const [tellsOfClosing, setTells] = useState(fasting.tellsOfClosing !== false);
  const isOwn = protocol === 'custom';
  const wanted = { protocol, windowStart: opens, ...(isOwn && { windowEnd: closes }) };
  const window = dailyWindow(wanted);
  const isPossible = !window || window.eatStart !== window.eatEnd;
  const { i18nKey } = protocolById(protocol);
  return (
    <>
      <Heading>{t('fasting.plans.protocol')}</Heading>
      <View style={styles.column}>
        <PillChoice
          label={t('fasting.plans.protocol')}
          value={protocol}
          onChange={setProtocol}
          options={PROTOCOLS.map(({ id, i18nKey: key }) => ({
            key: id,
            label: tx(`fasting.protocol.${key}.short`),
            spoken: tx(`fasting.protocol.${key}.name`),
          }))}
        />
        <Words tone="secondary">{tx(`fasting.protocol.${i18nKey}.desc`)}</Words>
      </View>
      {window && (
        <>
          <Heading>{t('fasting.plans.opens')}</Heading>
          <View style={styles.column}>
            <PillChoice
              label={t('fasting.plans.opens')}
              value={opens}
              onChange={setOpens}
              options={presetsWith(fasting.windowStart)}
            />
          </View>
          {isOwn && (
            <>
              <Heading>{t('fasting.plans.closes')}</Heading>
              <View style={styles.column}>
                <PillChoice
                  label={t('fasting.plans.closes')}
                  value={closes}
                  onChange={setCloses}
                  options={presetsWith(fasting.windowEnd)}
                />
              </View>
            </>
          )}
          <Words tone="secondary" style={styles.column}>
            {isPossible
              ? t('fasting.plans.derived', {
                  from: formatHHMM(window.eatStart),
                  to: formatHHMM(window.eatEnd),
                })
              : t('fasting.plans.equal')}
          </Words>
          <Panel>
            <SwitchRow
              icon="notifications-outline"
              title={t('fasting.plans.tells')}
              note={t('fasting.plans.tellsNote')}
              value={tellsOfClosing}
              onChange={setTells}
            />
          </Panel>
        </>
      )}
      <PrimaryButton
        size="lg"
        fullWidth
        title={t('common.save')}
        disabled={!isPossible}
        onPress={() => {
          planFasting(app, { ...(window ? wanted : { protocol }), source: 'manual', tellsOfClosing });
          onClose();
        }}
      />
      {isFastingPlanned(fasting) && (
        <PrimaryButton
          fullWidth
          variant="ghost"
          title={t('fasting.plans.leave')}
          onPress={() => {
            withUndo(app, t('fasting.plans.left'), () => leaveFasting(app));
            onClose();
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  open: { gap: spacing.sm },
  bullet: { flexDirection: 'row', gap: spacing.sm, alignItems: 'flex-start' },
  grow: { flex: 1 },
  column: { paddingHorizontal: spacing.cardPad, gap: spacing.sm },
});
