import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ListRow } from '#/ui/older/ListRow';
import { SectionHeader } from '#/ui/older/SectionHeader';
import { StatPill } from '#/ui/older/StatPill';
import { ScreenHeader } from '#/ui/screen/ScreenHeader';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { Sample } from '../Sample';

export function Rows() {
  const [on, setOn] = useState(true);
  return (
    <>
      <Sample
        title={pick('Cabeceras', 'Headers')}
        rule={pick(
          'El título vive en el cielo y se va con la página.',
          'The title lives in the sky and leaves with the page.',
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
        <SectionHeader
          title={pick('Tus notas', 'Your notes')}
          caption="12"
          action={{ label: pick('Ver todas', 'See all'), onPress: () => {} }}
        />
      </Sample>
      <Sample
        title={pick('Renglones', 'Rows')}
        rule={pick('Lo que se puede cambiar.', 'What can be changed.')}
      >
        <Panel>
          <ListRow
            tone="flat"
            icon="notifications"
            title={pick('Avisos', 'Notices')}
            subtitle={pick('Citas, hábitos y pagos', 'Events, habits and payments')}
            switchValue={on}
            onSwitchChange={setOn}
          />
          <ListRow
            tone="flat"
            icon="language"
            title={pick('Idioma', 'Language')}
            trailingValue="Español"
            onPress={() => {}}
          />
          <ListRow
            tone="flat"
            disabled
            icon="water"
            title={pick('Beber agua', 'Drink water')}
            subtitle={pick('Apagado', 'Off')}
            switchValue={false}
          />
          <ListRow
            tone="flat"
            destructive
            icon="trash"
            title={pick('Borrar todo', 'Delete everything')}
            onPress={() => {}}
            showChevron={false}
          />
        </Panel>
        <ListRow
          size="lg"
          icon="leaf"
          title={pick('Renglón grande', 'Large row')}
          subtitle={pick('Con su propia hoja', 'On a paper of its own')}
          meta="12 min"
          onPress={() => {}}
        />
        <ListRow
          tone="tinted"
          tint="#5B5FC7"
          icon="school"
          iconColor="#5B5FC7"
          title={pick('Con color', 'Tinted')}
          onPress={() => {}}
        />
        <View style={styles.pills}>
          <StatPill
            icon="flame"
            label={pick('Racha', 'Streak')}
            value={pick('23 días', '23 days')}
            style={styles.half}
          />
          <StatPill icon="moon" label={pick('Sueño', 'Sleep')} value="7h 25m" style={styles.half} />
        </View>
      </Sample>
      <Sample
        title={pick('Vacío', 'Empty')}
        rule={pick(
          'Tierra antes del amanecer: dice qué habrá aquí y ofrece el primer paso.',
          'Land before sunrise: what will be here, and the first step.',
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

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', gap: spacing.sm },
  half: { flex: 1 },
});
