/*
 * Shows three forms in sheets, each opened by its own button: an expense, an event and a vehicle.
 * The first two are put together by hand from fields bound to state in the exported component, so
 * their values outlast closing the sheet. The vehicle form is passed to RecordSheet as data
 * instead: a list of fields, initial values, and functions that turn the current values into text.
 * The expense button just closes its sheet, and the vehicle form's save handler is empty.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { figure } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Bar } from '#/ui/charts/Progress';
import { PillChoice } from '#/ui/choices/PillChoice';
import { AmountField, LargeAmount } from '#/ui/fields/LargeAmount';
import { LargeText } from '#/ui/fields/LargeText';
import { NumberPad } from '#/ui/fields/NumberPad';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { Row, Sample } from '../Sample';

/**
 * Built on each call so that the labels follow the current language. The key is what the state
 * stores, so it must stay the same in every language.
 */
const KINDS = () => [
  { key: 'food', icon: 'cart', label: pick('Supermercado', 'Groceries') },
  { key: 'out', icon: 'restaurant', label: pick('Restaurantes', 'Restaurants') },
  { key: 'car', icon: 'car', label: pick('Transporte', 'Transport') },
];

/** One main answer in large type, the others already filled in, and a button that names the result. */
export function Forms() {
  // One value in place of three booleans, so two sheets can't be open at once; null means that
  // none is.
  const [open, setOpen] = useState<'spend' | 'event' | 'record' | null>(null);
  // Text and not a number, so that a half-typed entry such as "132." can be kept as it is. It is
  // converted where it is needed: 132.5 / 1200 adds about 0.11 to the bar as its next part, and
  // 456 - 132.5 leaves 323.5. The 456 is what remains of 1200 after the 62 % already shown as the
  // bar's share.
  const [amount, setAmount] = useState('132.5');
  // Shared by the expense and event sheets, so a choice made in one is also selected in the other.
  // It must match one of the keys in KINDS.
  const [kind, setKind] = useState('food');
  // Empty at first, so the event sheet starts with its error text set; the first character typed
  // removes it.
  const [name, setName] = useState('');
  // Null is allowed beside numbers, so an empty field need not be stored as 0. The consumption
  // sentence in the sheet uses a literal 6.1 and does not follow this value or the kilometres.
  const [litres, setLitres] = useState<number | null>(37.5);
  const [km, setKm] = useState<number | null>(86_400);
  // Serves all three sheets. It resets only which one is open and leaves the amount, kind and name
  // alone, so they are still there on reopening.
  const close = () => setOpen(null);
  // The weekday pills use their index as key, so the value [1, 3] selects M and J. That value is
  // fixed and its handler is empty, so the selection stays the same when pressed.
  return (
    <Sample
      title={pick('Formularios con un campo grande', 'Forms with one large field')}
      rule={pick(
        'El importe o el nombre va grande y sin caja. Encima del botón se lee qué pasará al guardar.',
        'The amount or the name is large and has no box. The line above the button says what saving will do.',
      )}
    >
      <Row>
        <PrimaryButton title={pick('Gasto', 'Expense')} onPress={() => setOpen('spend')} />
        <PrimaryButton variant="secondary" title={pick('Evento', 'Event')} onPress={() => setOpen('event')} />
        <PrimaryButton
          variant="secondary"
          title={pick('Ficha', 'Record')}
          onPress={() => setOpen('record')}
        />
      </Row>
      <Vehicle visible={open === 'record'} onClose={close} />
      <BottomSheet visible={open === 'spend'} onClose={close} snapPoints={[860]}>
        <View style={{ gap: 14 }}>
          <LargeAmount
            value={amount}
            currency="EUR"
            label={pick('Importe', 'Amount')}
            right={
              <Row>
                <RoundButton icon="mic-outline" label={pick('Dictar', 'Dictate')} />
                <RoundButton icon="receipt-outline" label={pick('Foto del ticket', 'Photo of the receipt')} />
              </Row>
            }
          />
          <PillChoice
            options={KINDS()}
            value={kind}
            onChange={setKind}
            label={pick('Categoría', 'Category')}
          />
          <Bar share={0.62} pace={0.45} next={Number(amount) / 1200} />
          <Words as="bodySmall" tone="secondary">
            {pick('Después te quedan', 'Left afterwards:')} {fmtMoney(456 - Number(amount), 'EUR')}
          </Words>
          <NumberPad value={amount} onChange={setAmount} />
          <PrimaryButton
            size="lg"
            leadingIcon="checkmark"
            title={pick('Añadir gasto', 'Add expense')}
            onPress={close}
          />
        </View>
      </BottomSheet>
      <BottomSheet visible={open === 'event'} onClose={close} snapPoints={[700]}>
        <View style={{ gap: 16 }}>
          <LargeText
            label={pick('Nuevo evento', 'New event')}
            placeholder={pick('¿Qué es?', 'What is it?')}
            value={name}
            onChangeText={setName}
            error={name ? null : pick('Ponle un nombre', 'Give it a name')}
          />
          <PillChoice short options={KINDS()} value={kind} onChange={setKind} label={pick('Clase', 'Kind')} />
          <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
            <AmountField
              size="numericLarge"
              label={pick('Cantidad', 'Amount')}
              value={litres}
              onChange={setLitres}
              unit={pick('litros', 'litres')}
            />
            <AmountField size="numericLarge" thousands label="km" value={km} onChange={setKm} unit="km" />
          </View>
          <PillChoice
            spread
            options={['L', 'M', 'X', 'J', 'V', 'S', 'D'].map((label, key) => ({ key, label }))}
            value={[1, 3]}
            onChange={() => {}}
          />
          <Words as="bodySmall" tone="secondary">
            {pick(
              `Has gastado ${figure(6.1)} litros cada 100 km.`,
              `You used ${figure(6.1)} litres per 100 km.`,
            )}
          </Words>
          <PrimaryButton
            size="lg"
            leadingIcon="checkmark"
            title={pick('Añadir al jueves', 'Add to Thursday')}
          />
        </View>
      </BottomSheet>
    </Sample>
  );
}

/** A form is described by a list of its fields. */
function Vehicle(sheet: { visible: boolean; onClose: () => void }) {
  // The type argument describes the record that initial, follows and action share, and each
  // field's key names one of its properties; a new field needs an entry in all three places: type,
  // initial and fields. The inspection date is filled in from the start, so follows returns the
  // reminder text at once, and null if the date is emptied. The action reads "Add vehicle" until
  // there is a name, after which "Van" gives "Add Van". Spreading sheet passes on visible and
  // onClose.
  return (
    <RecordSheet<{ name: string; fuel: string; km: number | null; itv: string; plate: string; notes: string }>
      {...sheet}
      draftName="kit"
      initial={{ name: '', fuel: 'petrol', km: null, itv: '2026-06-30', plate: '', notes: '' }}
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: pick('Nuevo vehículo', 'New vehicle'),
          placeholder: pick('¿Cómo lo llamas?', 'What do you call it?'),
          missing: pick('Ponle un nombre', 'Give it a name'),
        },
        {
          key: 'fuel',
          kind: 'choice',
          label: pick('Combustible', 'Fuel'),
          options: [
            { key: 'petrol', label: pick('Gasolina', 'Petrol') },
            { key: 'diesel', label: 'Diésel' },
            { key: 'power', label: pick('Eléctrico', 'Electric') },
          ],
        },
        {
          key: 'km',
          kind: 'number',
          icon: 'speedometer-outline',
          label: pick('Kilómetros', 'Kilometres'),
          unit: 'km',
        },
        { key: 'itv', kind: 'day', icon: 'calendar-outline', label: pick('Próxima ITV', 'Next inspection') },
        { key: 'plate', kind: 'text', icon: 'card-outline', label: pick('Matrícula', 'Plate'), more: true },
        {
          key: 'notes',
          kind: 'text',
          icon: 'document-text-outline',
          label: pick('Notas', 'Notes'),
          more: true,
          multiline: true,
        },
      ]}
      follows={({ itv }) =>
        itv ? pick('Te avisamos dos semanas antes.', 'We remind you two weeks before.') : null
      }
      action={({ name }) =>
        name ? pick(`Añadir ${name}`, `Add ${name}`) : pick('Añadir vehículo', 'Add vehicle')
      }
      onSave={() => {}}
    />
  );
}
