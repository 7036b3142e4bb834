import { pick } from '#/i18n/pick';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScreenHeader } from '#/ui/screen/ScreenHeader';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Facts, Fold } from '#/ui/surfaces/Fold';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Sample } from '../Sample';

export function Rows() {
  return (
    <>
      <Sample
        title={pick('Cabeceras', 'Headers')}
        rule={pick(
          'El título está sobre el cielo y se desplaza con la página.',
          'The title is on the sky and scrolls with the page.',
        )}
      >
        <ScreenHeader
          back
          onBack={() => {}}
          title={pick('Hábitos', 'Habits')}
          subtitle={pick('Martes 14 de octubre', 'Tuesday, October 14')}
          right={<RoundButton icon="add" label={pick('Nuevo', 'New')} />}
        />
        <ScreenHeader compact back onBack={() => {}} title={pick('Hábitos', 'Habits')} />
      </Sample>
      <Sample
        title={pick('Renglones', 'Rows')}
        rule={pick(
          'Un icono, un nombre, una explicación y una cifra.',
          'An icon, a name, an explanation and a number.',
        )}
      >
        <Panel>
          <Thing
            icon="paw"
            title={pick('Mascotas', 'Pets')}
            note={pick('Vacuna de Lola', "Lola's vaccine")}
            trailing={
              <BigNumber size="numeric" unit={pick('días', 'days')}>
                9
              </BigNumber>
            }
            onPress={() => {}}
          />
          <Thing
            icon="car"
            title={pick('Vehículos', 'Vehicles')}
            note={pick('ITV del coche', 'Inspection')}
            onPress={() => {}}
          />
          <Thing done icon="brush" title={pick('Limpieza', 'Cleaning')} note={pick('Hecha', 'Done')} />
        </Panel>
        <FlatPanel>
          <Thing
            done
            icon="checkmark"
            title={pick('Fregar los platos', 'Wash up')}
            note={pick('Cocina', 'Kitchen')}
          />
          <Thing done icon="checkmark" title={pick('Hacer las camas', 'Make the beds')} />
        </FlatPanel>
      </Sample>
      <Sample title={pick('Datos y listas plegables', 'Facts and collapsible lists')}>
        <Heading right={pick('Editar', 'Edit')} onPress={() => {}}>
          {pick('Ficha', 'Facts')}
        </Heading>
        <Facts
          items={[
            { label: pick('Raza', 'Breed'), value: pick('Mestiza', 'Mongrel') },
            { label: pick('Nació el', 'Born on'), value: pick('3 de marzo de 2022', 'March 3, 2022') },
            { label: 'Microchip', value: '941 000 024 681 357' },
          ]}
        />
        <Fold flat title={pick('5 entregadas', '5 handed in')}>
          <Thing done icon="checkmark" title={pick('Ensayo', 'Essay')} />
        </Fold>
        <Fold title={pick('Historial', 'History')} note="128">
          <FlatPanel>
            <Thing done title={pick('Llamar al pediatra', 'Call the doctor')} />
          </FlatPanel>
        </Fold>
      </Sample>
      <Sample
        title={pick('Vacío', 'Empty')}
        rule={pick(
          'Dice qué habrá aquí y ofrece el primer paso.',
          'Says what will be here and offers the first step.',
        )}
      >
        <EmptyState
          title={pick('Aquí vivirán tus notas', 'Your notes will live here')}
          description={pick(
            'Escribe una idea suelta; yo la ordeno y te la recuerdo.',
            'Write down a loose idea; I sort it and remind you.',
          )}
          action={{ label: pick('Escribir la primera', 'Write the first'), icon: 'create' }}
          secondaryAction={{ label: pick('Importar', 'Import') }}
        />
        <EmptyState
          icon="paw"
          color="#C2410C"
          title={pick('Aquí vivirán tus mascotas', 'Your pets will live here')}
          action={{ label: pick('Añadir la primera', 'Add the first') }}
        />
      </Sample>
    </>
  );
}
