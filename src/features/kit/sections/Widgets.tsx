import { View } from 'react-native';
import { pick } from '#/i18n/pick';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Tally } from '#/ui/charts/Progress';
import { Tick } from '#/ui/choices/Tick';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { Sample } from '../Sample';

const Habit = ({ name, done }: { name: string; done: boolean }) => (
  <Thing title={name} done={done} trailing={<Tick done={done} label={name} onPress={() => {}} />} />
);

const habits = () => [pick('Leer', 'Read'), pick('Pasear', 'Walk'), pick('Estirar', 'Stretch')];

export function Widgets() {
  return (
    <>
      <Sample
        title="WidgetShell"
        rule={pick(
          'La tarjeta muestra lo más importante. Al abrirla, la pantalla completa aparece debajo.',
          'The card shows what matters most. When it is opened, the whole screen appears below it.',
        )}
      >
        <WidgetShell
          expandedDefault
          iconName="repeat"
          color={SECTION_ACCENTS.miplan.light}
          title={pick('Hábitos de hoy', 'Today’s habits')}
          subtitle={pick('1 de 3 hechos', '1 of 3 done')}
          renderExpanded={
            <View style={{ gap: 12 }}>
              <Heading right="1 de 3">{pick('Hoy', 'Today')}</Heading>
              <Panel>
                {habits().map((name, at) => (
                  <Habit key={name} name={name} done={at === 0} />
                ))}
              </Panel>
            </View>
          }
        >
          <Tally done={1} total={3} />
        </WidgetShell>
        <WidgetShell
          iconName="airplane"
          color="#1E6FB0"
          title={pick('Llanes, en 80 días', 'Llanes, in 80 days')}
          onExpand={() => {}}
        >
          <Words tone="secondary">{pick('Queda reservar el tren.', 'The train is still to book.')}</Words>
        </WidgetShell>
      </Sample>
      <ModuleHistory />
    </>
  );
}
