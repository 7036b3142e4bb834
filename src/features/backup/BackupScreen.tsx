import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type ScrollView, StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, daysBetween } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtTimeLocale, writeDate } from '#/i18n/time';
import type { BackupStep } from '#/services/backup/cloud';
import { startOver } from '#/services/navigation';
import { useApp } from '#/state/app';
import { loadDataFile, saveDataFile } from '#/state/dataTransfer';
import { loadLangPref, loadThemePref } from '#/storage/prefs';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tally } from '#/ui/charts/Progress';
import { TextField, type TextFieldProps } from '#/ui/fields/TextField';
import { Toggle } from '#/ui/fields/Toggle';
import { useI18n } from '#/ui/language';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Actions } from '#/ui/surfaces/Letter';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { type Backup, MIN_PIN, useBackup } from './useBackup';

/** The user's data, safe outside their phone: an encrypted copy in the cloud, or a file of their own. */
export function BackupScreen() {
  const backup = useBackup();
  const page = useRef<ScrollView>(null);
  const { restored } = backup;
  const isBusy = backup.step !== null;
  // Before anybody has lived here, there is nothing to back up yet.
  const isNew = useApp().profile === null && !restored;
  // Whoever starts something further down sees at the top how it goes.
  useEffect(() => {
    if (isBusy || restored) page.current?.scrollTo({ y: 0 });
  }, [isBusy, restored]);

  return (
    <Screen ref={page} title={t('backup.title')} subtitle={t('backup.subtitle')}>
      <Standing {...backup} />
      {isNew && <Restore {...backup} />}
      <Code {...backup} />
      <Copy {...backup} />
      {!isNew && <Restore {...backup} />}
      <DataFile {...backup} />
    </Screen>
  );
}

/** What is safe, what is being done, or that everything is back. */
function Standing({ step, restored, hasCopy, last }: Backup) {
  const today = useToday();
  if (step) return <UnderWay step={step} />;
  const brand = t('brand.name');
  const [sentence, note] = restored
    ? [t(`backup.back.${restored}`), t(`backup.back.${restored}Note`)]
    : hasCopy
      ? [
          last ? t('backup.copied', { when: whenOf(last, today) }) : t('backup.copiedSometime'),
          t('backup.copiedNote', { brand }),
        ]
      : [t('backup.home'), t('backup.homeNote', { brand })];
  return (
    <Hill>
      <Words as="displayMedium">{sentence}</Words>
      <Words>{note}</Words>
      {restored && <HomeAgain />}
    </Hill>
  );
}

const STEPS: readonly (readonly BackupStep[])[] = [
  ['gather', 'lock', 'send'],
  ['fetch', 'open', 'write'],
];

function UnderWay({ step }: { step: BackupStep }) {
  const steps = STEPS.find((list) => list.includes(step)) ?? [];
  return (
    <Hill>
      <View aria-live="polite">
        <Words as="displayMedium">{t(`backup.steps.${step}`)}</Words>
      </View>
      <Tally done={steps.indexOf(step) + 1} total={steps.length} />
      <Words>{t('backup.stepsNote')}</Words>
    </Hill>
  );
}

function whenOf(ms: number, today: DayKey): string {
  const date = new Date(ms);
  const time = fmtTimeLocale(date);
  const days = daysBetween(dayKey(date), today);
  if (days === 0) return t('backup.today', { time });
  if (days === 1) return t('backup.yesterday', { time });
  return writeDate(date, { day: 'numeric', month: 'long', year: days > 300 ? 'numeric' : undefined });
}

/** Colours and language came back too: they are put on when the user walks on. */
function HomeAgain() {
  const { setPref } = useTheme();
  const { setLang } = useI18n();
  const walkOn = async () => {
    const [theme, language] = await Promise.all([loadThemePref(), loadLangPref()]);
    startOver();
    await setPref(theme);
    await setLang(language);
  };
  return (
    <Actions>
      <PrimaryButton
        tone="white"
        title={t('backup.backAction')}
        trailingIcon="arrow-forward"
        onPress={walkOn}
      />
    </Actions>
  );
}

function Code({ code, share }: Backup) {
  return (
    <>
      <Heading>{t('backup.codeLabel')}</Heading>
      <Panel>
        <Inset style={styles.group}>
          {/* Somebody copies it by hand: it may take two lines, but is never cut. */}
          <Words as="h2" selectable center style={styles.code}>
            {code || '…'}
          </Words>
          <Words as="bodySmall" tone="secondary">
            {t('backup.codeHint')}
          </Words>
          <PrimaryButton
            fullWidth
            variant="outline"
            leadingIcon="share-outline"
            title={t('backup.share')}
            accessibilityLabel={t('backup.shareLabel')}
            disabled={!code}
            onPress={share}
          />
        </Inset>
      </Panel>
    </>
  );
}

function Copy(backup: Backup) {
  const { pin, setPin, isRemembered, setRemembered, isAuto, needsPin, setAuto, hasCopy, step, backUp } =
    backup;
  const { dangerInk } = useColors();
  return (
    <>
      <Heading>{t('backup.pinLabel')}</Heading>
      <Panel>
        <Inset>
          <PinField
            value={pin}
            onChangeText={setPin}
            accessibilityLabel={t('backup.pinLabel')}
            placeholder={t('backup.pinPlaceholder', { min: MIN_PIN })}
          />
        </Inset>
        <Thing
          title={t('backup.remember')}
          trailing={<Toggle value={isRemembered} onChange={setRemembered} label={t('backup.remember')} />}
        />
        <Thing
          title={t('backup.auto')}
          note={t(needsPin ? 'backup.autoNeedsPin' : 'backup.autoHint')}
          trailing={<Toggle value={isAuto} onChange={setAuto} label={t('backup.auto')} />}
        />
      </Panel>
      <PrimaryButton
        fullWidth
        size="lg"
        leadingIcon="cloud-upload"
        title={t(hasCopy ? 'backup.now' : 'backup.turnOn')}
        accessibilityLabel={t('backup.now')}
        loading={step !== null}
        onPress={backUp}
      />
      {hasCopy && (
        <PrimaryButton
          variant="ghost"
          tint={dangerInk}
          title={t('backup.delete')}
          disabled={step !== null}
          onPress={backup.deleteCopy}
        />
      )}
    </>
  );
}

function Restore({ restore, step }: Backup) {
  const [code, setCode] = useState('');
  const [pin, setPin] = useState('');
  return (
    <>
      <Heading>{t('backup.restoreHeading')}</Heading>
      <Panel>
        <Inset style={styles.group}>
          <TextField
            value={code}
            onChangeText={setCode}
            accessibilityLabel={t('backup.restoreCode')}
            placeholder="GAVRO-XXXX-XXXX-XXXX"
            autoCapitalize="characters"
            autoCorrect={false}
          />
          <PinField
            value={pin}
            onChangeText={setPin}
            accessibilityLabel={t('backup.restorePin')}
            placeholder={t('backup.pinLabel')}
          />
          <Words as="bodySmall" tone="secondary">
            {t('backup.restoreHint')}
          </Words>
          <PrimaryButton
            fullWidth
            variant="outline"
            leadingIcon="cloud-download-outline"
            title={t('backup.restore')}
            disabled={step !== null}
            onPress={() => restore(code, pin)}
          />
        </Inset>
      </Panel>
    </>
  );
}

function DataFile({ setRestored }: Backup) {
  const [busy, setBusy] = useState<'save' | 'load' | null>(null);
  const load = async (tell?: (isBusy: boolean) => void) => {
    if (await loadDataFile(tell)) setRestored('file');
  };
  const row = (name: 'save' | 'load', run: typeof saveDataFile) => ({
    title: t(`exportData.${name}`),
    note: t(`exportData.${name}Note`),
    onPress: busy ? undefined : () => run((isBusy) => setBusy(isBusy ? name : null)),
    trailing: busy === name ? <ActivityIndicator /> : undefined,
  });
  return (
    <>
      <Heading>{t('exportData.heading')}</Heading>
      <Panel>
        <Thing icon="share-outline" {...row('save', saveDataFile)} />
        <Thing icon="download-outline" {...row('load', load)} />
      </Panel>
    </>
  );
}

/** Hidden while it is typed, unless the user wants to see it: nobody can tell them later what they typed wrong. */
function PinField(field: TextFieldProps) {
  const [isShown, setShown] = useState(false);
  const { textSecondary } = useColors();
  return (
    <TextField
      {...field}
      secureTextEntry={!isShown}
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="off"
      right={
        <ScalePressable
          accessibilityLabel={t(isShown ? 'backup.hidePin' : 'backup.showPin')}
          onPress={() => setShown(!isShown)}
          hitSlop={12}
        >
          <Icon name={isShown ? 'eye-off-outline' : 'eye-outline'} size={20} color={textSecondary} />
        </ScalePressable>
      }
    />
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.md },
  code: { letterSpacing: 1.5 },
});
