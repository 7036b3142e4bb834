import { useEffect, useState } from 'react';
import { instead, noteFailure } from '#/core/failure';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { showOptionSheet } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { useApp } from '#/state/app';
import { type HealthDiagnostics, slots } from '#/state/slots';
import { Readings } from '#/ui/charts/Readings';
import { SettingRow } from '#/ui/settings/SettingRow';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';

const sayMissing = () =>
  showToast({
    tone: 'warn',
    title: pick('Health Connect no disponible', 'Health Connect unavailable'),
    message: slots.health
      ? pick(
          'Instala o actualiza “Health Connect” desde Play Store para sincronizar tus pasos.',
          'Install or update “Health Connect” from the Play Store to sync your steps.',
        )
      : pick(
          'Un navegador no tiene datos de salud. Conéctalos en la app de tu móvil.',
          'A browser has no health data. Connect it in the app on your phone.',
        ),
  });

const explain = () =>
  showOptionSheet({
    icon: 'heart-outline',
    title: pick('Conectar Health Connect', 'Connect Health Connect'),
    cancelLabel: pick('Entendido', 'Got it'),
    message: pick(
      'En la app de salud de tu dispositivo, activa la escritura a Health Connect y permite todos los tipos de datos. Luego toca “Conectar” aquí y concede los permisos.\n\nOjo: los datos sincronizan solo hacia adelante — el histórico viejo puede no importarse, y el sueño puede tardar unas horas en aparecer.',
      'In your device’s health app, turn on writing to Health Connect and allow all data types. Then tap “Connect” here and grant the permissions.\n\nNote: data syncs forward only — older history may not import, and sleep can take a few hours to appear.',
    ),
  });

/** Where steps, sleep and pulse come from, and what of them arrives. */
export function HealthConnection() {
  const { healthAvailable, refreshHealth, backfillHealth } = useApp();
  const [isConnecting, setConnecting] = useState(false);
  const [seen, setSeen] = useState<HealthDiagnostics | null>(null);

  const look = async () => setSeen((await slots.health?.diagnostics().catch(instead(null))) ?? null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the screen opens
  useEffect(() => void look(), []);

  const connect = async () => {
    setConnecting(true);
    try {
      if (!(await healthAvailable())) return sayMissing();
      await slots.health?.requestPermissions();
      await refreshHealth();
      await backfillHealth();
      await look();
    } catch (error) {
      console.warn('The health store could not be connected', error);
    } finally {
      setConnecting(false);
    }
  };

  const arriving = seen?.types.filter(({ granted }) => granted) ?? [];
  return (
    <>
      <Heading>{t('profile.section.health')}</Heading>
      <Panel plain>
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
            onPress={() => void slots.health?.open().catch(noteFailure)}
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
