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
import { useHasAI } from '#/ui/useHasAI';
import { type ToolName, ToolRail } from './ToolRail';

const SMART = [
  ['recorder', 'Recorder'],
  ['pdf', 'Documents'],
  ['web', 'Documents'],
  ['calc', 'Calculators'],
  ['notes', 'Notes'],
] as const satisfies readonly (readonly [ToolName, StackRoute])[];

const OTHERS = [
  ['tools', 'scan-outline', 'Tools'],
  ['timers', 'timer-outline', 'Timers'],
  ['converter', 'swap-horizontal', 'Converter'],
] as const satisfies readonly (readonly [string, string, StackRoute])[];

/** Tools for voice, documents and numbers, and a link to all others. */
export function SmartToolsScreen(_: Partial<ScreenProps<'SmartTools'>>) {
  const hasAI = useHasAI();
  const tools = SMART.filter(([, route]) => routeVisible(route)).map(([key, route]) => ({
    key,
    name: t(`tools.smart.${key}.title`),
    what: t(key === 'recorder' && !hasAI ? 'tools.smart.recorder.alone' : `tools.smart.${key}.desc`),
    onPress: () => open(route),
  }));
  const first = tools.length > 3 ? 2 : tools.length;
  return (
    <Screen section="herramientas" title={t('tools.title')}>
      <Hill>
        <Words as="displayMedium">{t('tools.smart.ask')}</Words>
        <ToolRail tools={tools.slice(0, first)} />
        {tools.length > first ? <ToolRail tools={tools.slice(first)} /> : null}
      </Hill>
      <Heading>{t('tools.more')}</Heading>
      <Panel plain>
        {OTHERS.filter(([, , route]) => routeVisible(route)).map(([key, icon, route]) => (
          <Thing
            key={key}
            icon={icon}
            title={t(key === 'tools' ? 'tools.all' : `${key}.title`)}
            note={t(`${key}.subtitle`)}
            onPress={() => open(route)}
          />
        ))}
      </Panel>
    </Screen>
  );
}
