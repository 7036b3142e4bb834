import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey, readDate } from '#/core/days';
import { instead } from '#/core/failure';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { dayName } from '#/i18n/dayName';
import { pick } from '#/i18n/pick';
import { t, tList } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { shareText } from '#/platform/shareText';
import type { Pet, PetAppointment } from '#/rules/pets/record';
import { visitsOf } from '#/rules/pets/visits';
import type { PetAppointmentDraft } from '#/services/ai/prompts/pets';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { cancelVisit } from '#/state/actions/pets';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TextField } from '#/ui/fields/TextField';
import { useMomentDialog } from '#/ui/fields/useMomentDialog';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Dashed, FlatPanel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { VetNow } from '#/ui/VetNow';
import { PetSign } from '../animals/Animals';
import { OverHill, type Standing } from '../animals/OverHill';
import { CallScript } from './CallScript';
import { TicketPaper } from './TicketPaper';
import { type Ticket, useVisit } from './useVisit';

const MOST_PETS = 3;
const ABOVE = { ticket: 144, asking: 158 };
const PLACES = [[206], [110, 302], [76, 206, 336]];
const SIZES = [0.86, 0.8, 0.58];

/** The pets that the appointment may be about, behind the hill. Cats look unhappy. */
function waiting(pets: readonly Pet[]): Standing[] {
  const shown = pets.slice(0, MOST_PETS);
  if (!shown.length) return [{ id: 'den', species: 'other', x: 206, size: 1.1, isEmpty: true }];
  return shown.map(({ id, species }, at) => ({
    id,
    species,
    x: PLACES[shown.length - 1]![at]!,
    size: SIZES[shown.length - 1]!,
    mood: species === 'dog' ? 'happy' : 'no',
    look: at < shown.length / 2 ? [1, 0] : [-0.9, 0.7],
  }));
}

/** The pet on the ticket, which looks down at it. */
const patient = ({ id, species }: Pet, ticket: Ticket | null): Standing[] => [
  { id, species, x: 206, size: 0.93, mood: ticket?.isFiled ? 'calm' : 'no', look: [0, 0.8] },
];

async function copy(text: string) {
  const how = await shareText(text).catch(instead('dismissed'));
  if (how === 'copied') showToast({ message: t('pets.visit.copied'), icon: 'copy-outline' });
}

type Visit = ReturnType<typeof useVisit>;

/** The text field on the hill. */
function Asking({ visit, focus }: { visit: Visit; focus: Pet | null }) {
  const { accent } = useAccentColours();
  const { once } = useOnce();
  return (
    <>
      <Words as="displayMedium" role="heading" aria-level={2}>
        {focus ? t('pets.visit.whoOne', { name: focus.name }) : t('pets.visit.who')}
      </Words>
      <HillContext.Provider value={false}>
        <TextField
          multiline
          accent={accent}
          value={visit.text}
          onChangeText={visit.write}
          accessibilityLabel={t('pets.visit.who')}
          placeholder={t('pets.visit.placeholder')}
          style={styles.field}
        />
      </HillContext.Provider>
      <PrimaryButton
        tone="white"
        size="lg"
        fullWidth
        leadingIcon="list-outline"
        title={t('pets.visit.prepare')}
        disabled={!visit.text.trim()}
        onPress={() => once(visit.prepare)}
      />
    </>
  );
}

/** All stored appointments, the coming ones first. */
function Others({
  visits,
  onManage,
}: {
  visits: readonly PetAppointment[];
  onManage: (visit: PetAppointment) => void;
}) {
  const { pets } = useApp();
  if (!visits.length) return null;
  const now = Date.now();
  return (
    <>
      <Heading>{t('pets.visit.others')}</Heading>
      <FlatPanel>
        {visits.map((visit) => {
          const pet = pets.find(({ id }) => id === visit.petId);
          const when = readDate(visit.whenISO);
          const reason = visit.reason || t('pets.visit.noReason');
          return (
            <Thing
              key={visit.id}
              leading={<PetSign species={pet?.species ?? 'other'} />}
              title={reason}
              note={facts(
                pet?.name,
                when ? `${dayName(dayKey(when))}, ${fmtTime(when)}` : t('pets.visit.noDate'),
              )}
              done={when !== null && when.getTime() < now}
              trailing={
                <RoundButton
                  icon="ellipsis-vertical"
                  label={t('pets.visit.manage', { reason })}
                  onPress={() => onManage(visit)}
                  style={styles.more}
                />
              }
            />
          );
        })}
      </FlatPanel>
    </>
  );
}

const MOST_OTHERS = 8;

/** Coming appointments, the next one first, followed by past ones, the latest first. */
function inOrder(visits: readonly PetAppointment[]): PetAppointment[] {
  const now = Date.now();
  const at = ({ whenISO }: PetAppointment) => readDate(whenISO)?.getTime() ?? now;
  const ahead = visits.filter((visit) => at(visit) >= now).sort((a, b) => at(a) - at(b));
  const over = visits.filter((visit) => at(visit) < now).sort((a, b) => at(b) - at(a));
  return [...ahead, ...over].slice(0, MOST_OTHERS);
}

/** Adds a vet appointment from the user's own words. The details can be corrected before it is added to the agenda. */
export function PetAppointmentScreen({ route }: ScreenProps<'PetAppointment'>) {
  const app = useApp();
  const { pets, petAppointments, agenda } = app;
  const isRead = useLoaded('pets');
  const { modules } = useColors();
  const { once } = useOnce();
  const focus = pets.find(({ id }) => id === route?.params?.petId) ?? (pets.length === 1 ? pets[0]! : null);
  const visit = useVisit(focus);
  const { ticket } = visit;
  const [calling, setCalling] = useState<Partial<PetAppointmentDraft> | null>(null);
  const pet = visit.petOf(ticket?.petId);
  const visits = visitsOf(petAppointments, agenda);
  const others = inOrder(visits.filter(({ id }) => id !== ticket?.id));
  const { ask, dialog } = useMomentDialog({
    value: ticket?.when ?? null,
    onChange: (when) => visit.change({ when }),
    thenTime: true,
  });
  const hasTicket = ticket !== null || visit.isReading;

  const choosePet = async (): Promise<string | null> => {
    const petId = await chooseOption<string>({
      title: t('pets.visit.which'),
      message: t('pets.visit.whichWhy'),
      icon: 'paw-outline',
      options: pets.map(({ id, name }) => ({ label: name, icon: 'paw-outline', value: id })),
    });
    if (petId) visit.change({ petId });
    return petId;
  };
  const file = async () => {
    if (!ticket) return;
    const petId = ticket.petId ?? (pets.length ? await choosePet() : null);
    if (petId || !pets.length) await visit.file({ ...ticket, petId });
  };
  const callAbout = ({
    petId,
    when,
    ...about
  }: Pick<PetAppointmentDraft, 'reason' | 'doctor' | 'clinic'> & {
    petId: string | null;
    when: Date | null;
  }) =>
    setCalling({
      ...about,
      petName: visit.petOf(petId)?.name ?? '',
      whenISO: when && `${dayName(dayKey(when))}, ${fmtTime(when)}`,
    });
  const manage = async (one: PetAppointment) => {
    const deed = await chooseOption<'edit' | 'script' | 'cancel'>({
      title: one.reason || t('pets.visit.noReason'),
      message: facts(visit.petOf(one.petId)?.name, one.clinic),
      icon: 'calendar-outline',
      options: [
        { label: t('pets.visit.edit'), icon: 'create-outline', value: 'edit' },
        { label: t('pets.visit.script'), icon: 'call-outline', value: 'script' },
        { label: t('pets.visit.cancel'), icon: 'trash-outline', tone: 'destructive', value: 'cancel' },
      ],
    });
    if (deed === 'edit') visit.edit(one);
    if (deed === 'script') callAbout({ ...one, when: readDate(one.whenISO) });
    if (deed === 'cancel') withUndo(app, t('pets.visit.cancelled'), () => cancelVisit(app, one.id));
  };

  return (
    <Screen
      section="hogar"
      accent={modules.cleaning.from}
      title={t('pets.visit.title')}
      right={
        ticket ? (
          <RoundButton icon="add" label={t('pets.visit.again')} onPress={visit.startOver} />
        ) : undefined
      }
    >
      {visit.isUrgent && <VetNow />}
      {isRead && (
        <Hill
          crest={
            <OverHill
              pets={hasTicket && pet ? patient(pet, ticket) : waiting(focus ? [focus] : pets)}
              above={hasTicket ? ABOVE.ticket : ABOVE.asking}
              collar={!hasTicket}
              hasPaws={!hasTicket}
            />
          }
        >
          {hasTicket ? (
            <>
              <TicketPaper
                ticket={ticket}
                pet={pet}
                isReading={visit.isReading}
                onWhen={() => ask('date')}
                onPet={() => once(choosePet)}
                onCopy={() => once(() => copy(ticket?.code ?? ''))}
              />
              {ticket && (
                <FileOrCall
                  ticket={ticket}
                  isReading={visit.isReading}
                  onFile={() => (ticket.when ? once(file) : ask('date'))}
                  onCall={() => callAbout(ticket)}
                />
              )}
            </>
          ) : (
            <Asking visit={visit} focus={focus} />
          )}
        </Hill>
      )}
      {ticket && <Correcting visit={visit} ticket={ticket} onPrepare={() => once(visit.prepare)} />}
      {!hasTicket && <Examples onChoose={visit.write} />}
      <Others visits={others} onManage={(one) => void manage(one)} />
      {dialog}
      <CallScript
        about={calling}
        onCopy={(text) => once(() => copy(text))}
        onClose={() => setCalling(null)}
      />
    </Screen>
  );
}

const FileOrCall = ({
  ticket,
  isReading,
  onFile,
  onCall,
}: {
  ticket: Ticket;
  isReading: boolean;
  onFile: () => void;
  onCall: () => void;
}) => (
  <View style={styles.buttons}>
    <PrimaryButton
      tone="white"
      leadingIcon={ticket.isFiled ? 'checkmark' : 'calendar-outline'}
      title={t(ticket.isFiled ? 'pets.visit.filed' : ticket.when ? 'pets.visit.file' : 'pets.visit.noDate')}
      disabled={ticket.isFiled || isReading}
      onPress={onFile}
      style={styles.grow}
    />
    <PrimaryButton
      variant="secondary"
      leadingIcon="call"
      title={t('pets.visit.say')}
      onPress={onCall}
      style={styles.grow}
    />
  </View>
);

/** What is still to be done about the appointment, and a field to change it in one's own words. */
function Correcting({ visit, ticket, onPrepare }: { visit: Visit; ticket: Ticket; onPrepare: () => void }) {
  return (
    <>
      {visit.problem ? (
        <Remark icon="alert-circle-outline">{visit.problem}</Remark>
      ) : (
        <Remark name={t(ticket.isFiled ? 'pets.visit.inAgenda' : 'pets.visit.toCall')}>
          {ticket.isFiled
            ? t('pets.visit.inAgendaWhy')
            : [ticket.reply, t('pets.visit.toCallWhy')].filter(Boolean).join(' ')}
        </Remark>
      )}
      <TextField
        value={visit.text}
        onChangeText={visit.write}
        accessibilityLabel={t('pets.visit.change')}
        placeholder={t('pets.visit.change')}
        onSubmitEditing={onPrepare}
        returnKeyType="send"
        dictation
        right={
          visit.text.trim() ? (
            <RoundButton icon="send" label={t('pets.visit.prepare')} onPress={onPrepare} />
          ) : undefined
        }
      />
    </>
  );
}

function Examples({ onChoose }: { onChoose: (text: string) => void }) {
  const { pets } = useApp();
  const examples = tList('pets.visit.example').map((example, at) =>
    example.replace('{{name}}', pets[at % Math.max(1, pets.length)]?.name ?? t('pets.visit.somebody')),
  );
  return (
    <>
      <Heading>{t('pets.visit.examples')}</Heading>
      <Dashed>
        {examples.map((example) => (
          <ScalePressable
            key={example}
            accessibilityLabel={example}
            haptic={8}
            dim={0.7}
            onPress={() => onChoose(example)}
            style={styles.example}
          >
            <Words as="h4">{pick(`«${example}»`, `“${example}”`)}</Words>
          </ScalePressable>
        ))}
      </Dashed>
    </>
  );
}

const styles = StyleSheet.create({
  field: { marginHorizontal: -spacing.cardPad },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  grow: { flexGrow: 1, paddingHorizontal: 12 },
  example: { minHeight: 44, paddingVertical: 6, justifyContent: 'center' },
  more: { borderWidth: 0, backgroundColor: 'transparent' },
});
