import type { ScreenProps, StackRoute } from '#/data/routes';
import { t } from '#/i18n/t';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';

const SMART = [
  ['recorder', 'mic', 'Recorder'],
  ['pdf', 'document-text', 'Documents'],
  ['web', 'globe-outline', 'Documents'],
  ['calc', 'calculator', 'Calculators'],
  ['notes', 'create', 'Notes'],
] as const satisfies readonly (readonly [string, string, StackRoute])[];

const OTHERS = [
  ['tools', 'construct', 'Tools'],
  ['timers', 'timer', 'Timers'],
  ['converter', 'swap-horizontal', 'Converter'],
] as const satisfies readonly (readonly [string, string, StackRoute])[];

/** Tools for voice, documents and numbers, and a link to all others. */
export function SmartToolsScreen(_: Partial<ScreenProps<'SmartTools'>>) {
  return (
    <Screen section="herramientas" title={t('tools.title')} subtitle={t('tools.smart.subtitle')}>
      <Hill>
        <Words as="displayMedium">{t('tools.smart.ask')}</Words>
        <Panel>
          {SMART.filter(([, , route]) => routeVisible(route)).map(([key, icon, route]) => (
            <Thing
              key={key}
              icon={icon}
              title={t(`tools.smart.${key}.title`)}
              note={t(`tools.smart.${key}.desc`)}
              onPress={() => open(route)}
            />
          ))}
        </Panel>
      </Hill>
      <Heading>{t('tools.more')}</Heading>
      <Panel plain>
        {OTHERS.filter(([, , route]) => routeVisible(route)).map(([key, icon, route]) => (
          <Thing
            key={key}
            icon={icon}
            title={t(`${key}.title`)}
            note={t(`${key}.subtitle`)}
            onPress={() => open(route)}
          />
        ))}
      </Panel>
    </Screen>
  );
}
