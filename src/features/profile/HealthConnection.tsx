/*
 * Connects the app to the health store of the device and shows what it delivers, next to a row
 * with the health conditions the user has told of. The store comes from a slot that may be empty,
 * so each use goes through an optional call. Diagnostics are read once when the screen opens and
 * again after connecting, and they decide which rows and readings appear.
 */
import { useEffect, useState } from 'react';
import { instead, noteFailure } from '#/core/failure';
import { listed } from '#/i18n/listed';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { type AppState, useApp } from '#/state/app';
import { type HealthDiagnostics, slots } from '#/state/slots';
import { Readings } from '#/ui/charts/Readings';
import { SettingRow } from '#/ui/settings/SettingRow';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';

/**
 * The text depends on the slot: if it is filled, the user is told about installing, and if it is
 * empty, that this doesn't work in a browser.
 */
const sayMissing = () =>
  showToast({
    tone: 'warn',
    title: t('profile.health.missing'),
    message: t(slots.health ? 'profile.health.install' : 'profile.health.inBrowser'),
  });

const explain = () =>
  showOptionSheet({
    icon: 'heart-outline',
    title: t('profile.health.howTitle'),
    cancelLabel: t('common.ok'),
    message: t('profile.health.how'),
  });

/**
 * Pairs each condition with whether it holds, and keeps the texts of those that do, in this order.
 * With isPregnant set and sugarMedicine at 'pills', the result is the texts for pregnant and
 * sulfonylureas. Insulin and pills are two values of one field, so they never appear together.
 */
const caresOf = (limits: AppState['limits']) =>
  (
    [
      ['pregnant', limits.isPregnant],
      ['breastfeeding', limits.isBreastfeeding],
      ['edHistory', limits.hadEatingDisorder],
      ['diabetesInsulin', limits.sugarMedicine === 'insulin'],
      ['sulfonylureas', limits.sugarMedicine === 'pills'],
      ['elderlyFrail', limits.isFrail],
      ['immunocompromised', limits.isImmunocompromised],
      ['dementia', limits.hasDementia],
    ] as const
  ).flatMap(([care, holds]) => (holds ? [t(`profile.health.cares.${care}`)] : []));

/**
 * What is known of somebody's health, wherever they have told it, and may end some day. A tap asks for it again. Who may
 * become pregnant always has the row: here they look for it.
 */
function CaredFor() {
  const { profile, limits } = useApp();
  const told = caresOf(limits);
  // Both parts are needed to hide the row. It stays if the sex is unknown or there is no profile
  // yet.
  if (!told.length && profile?.sex === 'm') return null;
  return (
    <SettingRow
      icon="shield-checkmark-outline"
      title={t('profile.health.cared')}
      value={listed(told) || null}
      onPress={() => navigate('MiPlanIntake', { round: 'fasting', tellsOnly: true })}
    />
  );
}

/** The source of steps, sleep and pulse, and which data has arrived. */
export function HealthConnection() {
  const { healthAvailable, refreshHealth, backfillHealth } = useApp();
  const [isConnecting, setConnecting] = useState(false);
  const [seen, setSeen] = useState<HealthDiagnostics | null>(null);

  // Gives undefined where the slot is empty, which is why the callers go on with `?.`.
  const store = async () => slots.health?.();
  // Without a store the chain stops before `.catch`, and `?? null` brings the state back to
  // "nothing seen".
  const look = async () => setSeen((await (await store())?.diagnostics().catch(instead(null))) ?? null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the screen opens
  useEffect(() => void look(), []);

  const connect = async () => {
    setConnecting(true);
    try {
      // Returning here still runs the `finally` below, so the row can be tapped again.
      if (!(await healthAvailable())) return sayMissing();
      // The order matters: permissions come before the data is fetched, and look() comes last, so
      // that the rows show the state after connecting and not the one before.
      await (await store())?.requestPermissions();
      await refreshHealth();
      await backfillHealth();
      await look();
    } catch (error) {
      console.warn('The health store could not be connected', error);
    } finally {
      // Needed after success, failure and the early return alike: the row has no onPress while
      // this is true, so it would stay blocked.
      setConnecting(false);
    }
  };

  // Types without permission are left out. Before the diagnostics are there the list is empty, and
  // no readings are drawn.
  const arriving = seen?.types.filter(({ granted }) => granted) ?? [];
  return (
    <>
      <Heading>{t('profile.section.health')}</Heading>
      <Panel plain>
        <CaredFor />
        <SettingRow
          icon="heart-outline"
          title={t('profile.health.title')}
          note={seen?.sources.join(', ') || t('profile.health.hint')}
          value={
            isConnecting
              ? t('profile.health.connecting')
              : seen?.available
                ? t('profile.health.state', seen)
                : t('profile.health.connect')
          }
          onPress={isConnecting ? undefined : () => void connect()}
        />
        {seen?.available ? (
          <SettingRow
            icon="settings-outline"
            title={t('profile.health.open')}
            onPress={() =>
              void store()
                .then((health) => health?.open())
                .catch(noteFailure)
            }
          />
        ) : null}
        {slots.health ? (
          <SettingRow icon="help-circle-outline" title={t('profile.health.help')} onPress={explain} />
        ) : null}
      </Panel>
      {arriving.length ? (
        <Readings items={arriving.map(({ value, ...type }) => ({ label: pickText(type), value }))} />
      ) : null}
    </>
  );
}
