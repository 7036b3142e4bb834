import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { MODULES } from '#/data/modules';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { getUsageOptOut, setUsageOptOut } from '#/services/usage';
import { exportAllData, shareExport } from '#/state/dataFile';
import { askToErase } from '#/state/erase';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { LanguageSelector } from '#/ui/fields/LanguageSelector';
import { ThemeSelector } from '#/ui/fields/ThemeSelector';
import { Toggle } from '#/ui/fields/Toggle';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { BodyFields } from './BodyFields';
import { HealthConnection } from './HealthConnection';
import { Identity } from './Identity';

/** A tap on a button leaves the finger's field as it is: what stands in it is kept first. */
const leaveFields = () => Keyboard.dismiss();

async function exportData() {
  leaveFields();
  try {
    const { uri, missing } = await exportAllData();
    await shareExport(uri);
    if (missing.length) {
      showToast({ tone: 'warn', message: t('profile.exportMissing', { what: missing.join(', ') }) });
    }
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error);
    showToast({ tone: 'error', title: t('profile.export'), message });
  }
}

/** What the app knows of its user, and how it behaves. Every change is kept at once. */
export function ProfileScreen() {
  const { danger } = useColors();
  return (
    <Screen title={t('profile.title')} subtitle={t('profile.subtitle')}>
      <Identity />
      <BodyFields />

      <Heading>{t('profile.section.look')}</Heading>
      <ThemeSelector />
      <Heading>{t('profile.section.language')}</Heading>
      <LanguageSelector />

      <HealthConnection />

      <Heading>{t('profile.section.account')}</Heading>
      <Panel>
        <Place
          to="InterestsSettings"
          note={pick('Elige qué se ve en tu Inicio', 'Choose what shows on your Home')}
        />
        <Place to="Onboarding" title={t('profile.redoOnboarding')} note={t('profile.redoOnboardingHint')} />
        <Place to="Backup" />
        <Thing
          icon="download-outline"
          title={t('profile.export')}
          note={t('profile.exportHint')}
          onPress={() => void exportData()}
        />
      </Panel>

      <Heading>{t('profile.section.app')}</Heading>
      <Panel>
        <Place to="NotificationSettings" />
        <Place to="CustomizeFan" />
        <Place to="TicketChat" />
        <Place to="Suggestions" />
        <Place to="Licenses" />
        <UsageSwitch />
      </Panel>

      <PrimaryButton
        variant="outline"
        tint={danger}
        leadingIcon="trash-outline"
        title={t('profile.reset')}
        onPress={() => {
          leaveFields();
          void askToErase();
        }}
        style={styles.erase}
      />
      <InColumn>
        <Words as="bodySmall" tone="secondary" center>
          {t('profile.resetHint')}
        </Words>
        <Words as="bodySmall" tone="tertiary" center style={styles.note}>
          {t('profile.localNote')}
        </Words>
      </InColumn>
    </Screen>
  );
}

type PlaceName =
  | 'Backup'
  | 'CustomizeFan'
  | 'InterestsSettings'
  | 'Licenses'
  | 'NotificationSettings'
  | 'Onboarding'
  | 'Suggestions'
  | 'TicketChat';

function Place({ to, title, note }: { to: PlaceName; title?: string; note?: string }) {
  const { icon, ...names } = MODULES[to];
  return (
    <Thing
      icon={`${icon}-outline`}
      title={title ?? pickText(names)}
      note={note}
      onPress={() => navigate(to as 'Backup')}
    />
  );
}

function UsageSwitch() {
  const [counts, setCounts] = useState(true);
  useEffect(() => {
    getUsageOptOut().then(
      (off) => setCounts(!off),
      () => undefined,
    );
  }, []);
  const change = (on: boolean) => {
    setCounts(on);
    setUsageOptOut(!on).catch(() => undefined);
  };
  return (
    <Thing
      icon="stats-chart-outline"
      title={t('profile.usage')}
      note={t('profile.usageHint')}
      trailing={<Toggle value={counts} onChange={change} label={t('profile.usage')} />}
    />
  );
}

const styles = StyleSheet.create({
  erase: { marginTop: 20 },
  note: { marginTop: 20 },
});
