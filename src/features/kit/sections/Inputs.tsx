import { useState } from 'react';
import { View } from 'react-native';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { showToast } from '#/services/toast';
import { darker } from '#/theme/colour';
import { FabButton } from '#/ui/buttons/FabButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { QuickAction } from '#/ui/buttons/QuickAction';
import { Pill } from '#/ui/choices/Pill';
import { Segments } from '#/ui/choices/Segments';
import { DateTimeField } from '#/ui/fields/DateTimeField';
import { DecimalField } from '#/ui/fields/DecimalField';
import { NumberPad } from '#/ui/fields/NumberPad';
import { SearchBar } from '#/ui/fields/SearchBar';
import { Stepper } from '#/ui/fields/Stepper';
import { TextField } from '#/ui/fields/TextField';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { CollapsibleCard } from '#/ui/surfaces/CollapsibleCard';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Row, Sample } from '../Sample';

function Pills() {
  const { primary } = useColors();
  const [chosen, choose] = useState(true);
  return (
    <Sample
      title={pick('Etiquetas', 'Pills')}
      rule={pick('Elegidas y sin elegir.', 'Chosen and not chosen.')}
    >
      <Row>
        <Pill label="Normal" />
        <Pill label={pick('Con color', 'Tinted')} icon="leaf" tone="tinted" tint={primary} />
        <Pill label={pick('Marca', 'Brand')} tone="brand" />
        <Pill label={pick('Degradado', 'Gradient')} tone="gradient" />
        <Pill label={pick('Logrado', 'Done')} icon="checkmark" tone="success" />
        <Pill label={pick('Justo', 'Tight')} tone="warning" />
        <Pill label={pick('Tarde', 'Late')} icon="alert-circle" tone="danger" />
        <Pill label={pick('Elegida', 'Chosen')} selected={chosen} onPress={() => choose(!chosen)} />
        <Pill
          label={pick('Con color', 'Tinted')}
          icon="leaf"
          tone="tinted"
          tint={primary}
          selected={chosen}
          onPress={() => choose(!chosen)}
        />
        <Pill label={pick('Chica', 'Small')} size="sm" />
        <Pill label={pick('Grande', 'Large')} icon="flash" size="lg" tone="tinted" tint={primary} />
      </Row>
    </Sample>
  );
}

function Shortcuts() {
  const { modules } = useColors();
  const stops = ({ fill }: { fill: string }) => [fill, darker(fill, 0.14)];
  return (
    <Sample title={pick('Botón flotante, búsqueda, accesos', 'Floating button, search, shortcuts')}>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 16 }}>
        <FabButton style={{ marginTop: 24 }} onPress={() => showToast(pick('Algo nuevo', 'Something new'))} />
        <View style={{ flex: 1, gap: 8 }}>
          <SearchBar onPress={() => showToast(pick('Aquí se abre la búsqueda', 'The search opens here'))} />
          <SearchBar value={pick('ayuno', 'fasting')} rightLabel="3" />
        </View>
      </View>
      <View style={{ flexDirection: 'row', gap: 8 }}>
        <QuickAction icon="camera" label={pick('Foto', 'Photo')} gradient={stops(modules.meals)} />
        <QuickAction icon="wallet" label={pick('Gasto', 'Expense')} gradient={stops(modules.economy)} />
        <QuickAction icon="water" label={pick('Agua', 'Water')} gradient={stops(modules.cleaning)} />
        <QuickAction icon="🌙" label={pick('Sueño', 'Sleep')} gradient={stops(modules.sleep)} />
      </View>
    </Sample>
  );
}

function Amounts() {
  const [kind, setKind] = useState<'out' | 'in'>('out');
  const [typed, setTyped] = useState('132500');
  const [glasses, setGlasses] = useState(2);
  return (
    <Sample title={pick('Montos y pasos', 'Amounts and steps')}>
      <Segments
        value={kind}
        onChange={setKind}
        segments={[
          { key: 'out', label: pick('Gasto', 'Expense') },
          { key: 'in', label: pick('Ingreso', 'Income'), count: 3 },
        ]}
      />
      <Words as="numericGiga">{fmtMoney(typed)}</Words>
      <NumberPad value={typed} onChange={setTyped} />
      <CollapsibleCard
        icon="water"
        title={pick('Agua', 'Water')}
        subtitle={pick('Lo que llevas hoy', 'What you had today')}
        count={`${glasses} / 8`}
        defaultOpen
      >
        <Stepper label={pick('vasos', 'glasses')} value={glasses} onChange={setGlasses} />
      </CollapsibleCard>
    </Sample>
  );
}

export function Moments() {
  const [at, setAt] = useState<Date>();
  const [time, setTime] = useState({ hour: 7, minute: 30 });
  const [picks, setPicks] = useState(false);
  return (
    <Sample title={pick('Fecha y hora', 'Date and time')}>
      <DateTimeField value={at} onChange={setAt} />
      <PrimaryButton
        variant="secondary"
        title={pick('Hora de dormir', 'Bedtime')}
        onPress={() => setPicks(true)}
      />
      <TimeWheelSheet
        visible={picks}
        value={time}
        title={pick('Hora de dormir', 'Bedtime')}
        onClose={() => setPicks(false)}
        onConfirm={(next) => {
          setTime(next);
          setPicks(false);
        }}
      />
    </Sample>
  );
}

export function Fields() {
  const [text, setText] = useState('');
  const [amount, setAmount] = useState<number | null>(0);
  return (
    <Sample title={pick('Campos', 'Fields')}>
      <TextField label={pick('Nombre', 'Name')} value={text} onChangeText={setText} />
      <DecimalField
        accessibilityLabel={pick('Peso', 'Weight')}
        suffix="kg"
        value={amount}
        onChange={setAmount}
        error={amount ? null : pick('Escribe un peso mayor que cero.', 'Type a weight above zero.')}
      />
      <TextField
        multiline
        accessibilityLabel={pick('Nota', 'Note')}
        placeholder={pick('Cuéntame con tus palabras…', 'Tell me in your own words…')}
        value={text}
        onChangeText={setText}
      />
    </Sample>
  );
}

/** Fields and controls for text, numbers, times and choices. */
export const Inputs = () => (
  <>
    <Pills />
    <Shortcuts />
    <Amounts />
    <Moments />
    <Fields />
  </>
);
