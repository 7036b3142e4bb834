import { useState } from 'react';
import { figure } from '#/i18n/figure';
import { pick } from '#/i18n/pick';
import { LargeStepper } from '#/ui/fields/LargeStepper';
import { ChoiceRow, ChoiceSheet } from '#/ui/settings/ChoiceRow';
import { SettingRow, SwitchRow } from '#/ui/settings/SettingRow';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Sample } from '../Sample';

const PACES = [0.25, 0.5, 1, 2];

export function Settings() {
  const [notices, setNotices] = useState(true);
  const [clock, setClock] = useState<string>('24');
  const [pace, setPace] = useState(0.5);
  const [isOpen, setOpen] = useState(false);
  return (
    <Sample
      title={pick('Ajustes', 'Settings')}
      rule={pick(
        'El renglón muestra lo elegido y, al tocarlo, abre las opciones. Solo los interruptores cambian ahí mismo.',
        'A row shows what is chosen and opens the options when tapped. Only switches change in place.',
      )}
    >
      <Heading>{pick('Lo que sé de ti', 'What I know about you')}</Heading>
      <Panel plain>
        <SettingRow
          icon="speedometer-outline"
          title={pick('Tu ritmo', 'Your pace')}
          value={pick(`${figure(pace)} kg por semana`, `${figure(pace)} kg a week`)}
          onPress={() => setOpen(true)}
        />
        <SettingRow
          icon="nutrition-outline"
          title={pick('No comes', "You don't eat")}
          value={null}
          onPress={() => {}}
        />
        <ChoiceRow
          icon="time-outline"
          title={pick('Reloj', 'Clock')}
          value={clock}
          onChange={setClock}
          options={[
            {
              key: 'auto',
              label: pick('Como el móvil', 'Like the phone'),
              hint: pick('Ahora, 24 horas', 'Now 24 hours'),
            },
            { key: '24', label: pick('24 horas', '24 hours') },
            { key: '12', label: pick('12 horas', '12 hours') },
          ]}
        />
        <SwitchRow
          icon="notifications-outline"
          title={pick('Avisos', 'Notices')}
          note={pick('Citas, hábitos y pagos', 'Events, habits and payments')}
          value={notices}
          onChange={setNotices}
        />
        <SettingRow
          icon="download-outline"
          title={pick('Guardar todo', 'Save everything')}
          onPress={() => {}}
        />
        <SettingRow
          danger
          icon="trash-outline"
          title={pick('Borrar todo', 'Erase everything')}
          onPress={() => {}}
        />
      </Panel>
      <ChoiceSheet
        visible={isOpen}
        onClose={() => setOpen(false)}
        title={pick('Tu ritmo', 'Your pace')}
        warning={pace > 1}
        follows={
          pace > 1
            ? pick('Más de 1 kg por semana cuesta músculo.', 'More than 1 kg a week costs muscle.')
            : pick(
                '550 kcal menos cada día. Es un ritmo que se aguanta.',
                '550 kcal less a day. You can keep that.',
              )
        }
      >
        <LargeStepper
          label={pick('Tu ritmo', 'Your pace')}
          unit="kg"
          step={0.25}
          least={0.25}
          most={2}
          near={PACES}
          value={pace}
          onChange={setPace}
        />
      </ChoiceSheet>
    </Sample>
  );
}
