import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { noteFailure } from '#/core/failure';
import { MODULES } from '#/data/modules';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { aiConsent } from '#/services/ai/consent';
import { navigate } from '#/services/navigation';
import { getUsageOptOut, setUsageOptOut } from '#/services/usage';
import { useApp } from '#/state/app';
import { askToErase } from '#/state/erase';
import { useIsRead, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { SettingRow, SwitchRow } from '#/ui/settings/SettingRow';
import { ConsentSheet } from '#/ui/sheets/ConsentSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { FigureRow } from './FigureRow';
import { AvatarFact, AvoidsFact, ChoiceFact, DietFact, GoalFact, NameFact } from './facts';
import { HealthConnection } from './HealthConnection';
import { PaceFact } from './PaceSheet';

/** What the app knows about the user. Each change is saved at once. */
export function ProfileScreen({ route }: ScreenProps<'Profile'>) {
  const { profile, limits } = useApp();
  const { params } = route;
  useEffect(() => {
    if (params?.erase) void askToErase();
  }, [params]);
  return (
    <Screen title={t('profile.title')} subtitle={t('profile.subtitle')}>
      {profile ? null : (
        <InColumn>
          <Words tone="secondary">{t('profile.empty')}</Words>
        </InColumn>
      )}
      <Panel plain>
        <NameFact />
        <AvatarFact />
      </Panel>

      <Heading>{t('profile.section.body')}</Heading>
      <Panel plain>
        <ChoiceFact of="sex" />
        <FigureRow figure="age" />
        <FigureRow figure="heightCm" />
        <FigureRow figure="weightKg" />
        <ChoiceFact of="units" />
      </Panel>

      <Heading>{t('profile.section.life')}</Heading>
      <Panel plain>
        <GoalFact />
        {profile?.primaryGoal === 'loseFat' && !limits.keepsWeight && <PaceFact />}
        <ChoiceFact of="activity" />
        <ChoiceFact of="experience" />
        <DietFact />
        <AvoidsFact />
      </Panel>

      <HealthConnection />

      <Heading>{t('profile.section.account')}</Heading>
      <Panel plain>
        <SettingRow
          icon="options-outline"
          title={pickText(MODULES.InterestsSettings)}
          note={t('onboarding.interests.subtitle')}
          onPress={() => navigate('InterestsSettings')}
        />
        <SettingRow
          icon="chatbubbles-outline"
          title={t('profile.redoOnboarding')}
          note={t('profile.redoOnboardingHint')}
          onPress={() => navigate('Onboarding')}
        />
        <AISwitch />
        <UsageSwitch />
        <SettingRow
          danger
          icon="trash-outline"
          title={t('profile.reset')}
          note={t('profile.resetHint')}
          onPress={() => void askToErase()}
        />
      </Panel>
      <InColumn>
        <Words as="bodySmall" tone="secondary" style={styles.note}>
          {t('profile.localNote')}
        </Words>
      </InColumn>
    </Screen>
  );
}

/** Whether the AI may read the user's days. A yes is given by the same question as before the first talk with the coach. */
function AISwitch() {
  const has = useStored(aiConsent);
  const canAsk = useHasAI();
  const [isAsked, setAsked] = useState(false);
  const isRead = useIsRead(aiConsent);
  if (!has && !canAsk) return null;
  return (
    <>
      <SwitchRow
        icon="sparkles-outline"
        title={t('profile.ai')}
        note={t('profile.aiHint')}
        value={has}
        disabled={!isRead}
        onChange={(on) => (on ? setAsked(true) : void aiConsent.set(false))}
      />
      <ConsentSheet visible={isAsked} onClose={() => setAsked(false)} />
    </>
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
    setUsageOptOut(!on).catch(noteFailure);
  };
  return (
    <SwitchRow
      icon="stats-chart-outline"
      title={t('profile.usage')}
      note={t('profile.usageHint')}
      value={counts}
      onChange={change}
    />
  );
}

const styles = StyleSheet.create({ note: { marginTop: spacing.sm } });
