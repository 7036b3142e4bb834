/*
 * Builds the user's own page from small rows, each of which reads the state it needs, so the
 * screen itself passes hardly any data down. At the top is the person, followed by what is known
 * of them, the app's settings, the coming events, their data and the rest. Taps lead to other
 * screens, open a sheet or start a transfer of the data file. Which rows appear depends in part on
 * the modules that are visible.
 */
import { useState } from 'react';
import { Linking, StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { readText } from '#/core/read';
import { MODULES } from '#/data/modules';
import type { ScreenProps, StackRoute } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime, formatDate } from '#/i18n/time';
import { fmtHeight, fmtWeight } from '#/i18n/units';
import { settings } from '#/platform/settings';
import { lastBackup } from '#/services/backup/cloud';
import { APP_VERSION_NAME } from '#/services/device';
import { routeVisible } from '#/services/modules';
import { navigate, open } from '#/services/navigation';
import { showOptionSheet } from '#/services/optionSheet';
import { useApp } from '#/state/app';
import { loadDataFile, saveDataFile } from '#/state/dataTransfer';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { SettingRow } from '#/ui/settings/SettingRow';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useTourSeen } from '#/ui/tour/FirstTour';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { AgendaSummaryCard, nextEvents } from './AgendaSummaryCard';
import { AvoidsFact, ChoiceFact, CurrencyFact, GoalFact, LanguageFact, LookFact, NoticesFact } from './facts';
import { OnboardingHub, toursToSee } from './OnboardingHub';
import { Portrait } from './Portrait';
import { EnergyRateCard } from './YouHill';

/** The user's own page: their profile, the settings, and their data. */
export function MoreHomeScreen(_: ScreenProps<'MasTab'>) {
  // Puts the sun's x at the centre of the portrait: the gutter, the padding of the row and half of
  // FACE, which is 52. It has to follow when the padding in `styles.person` changes.
  const { gutter } = useFrame();
  return (
    <Screen sun={{ x: gutter + spacing.cardPad + FACE / 2, y: 106 }}>
      <Person />
      <EnergyRateCard />

      <Heading>{t('profile.you.known')}</Heading>
      <Panel plain>
        <GoalFact />
        <ChoiceFact of="activity" />
        <AvoidsFact />
        <SettingRow icon="person-outline" title={t('profile.you.rest')} onPress={() => navigate('Profile')} />
      </Panel>

      <Heading>{t('profile.you.app')}</Heading>
      <Panel plain>
        <LookFact />
        <LanguageFact />
        <CurrencyFact />
        <NoticesFact />
        <ChoiceFact of="clock" />
        <Place to="CustomizeFan" />
      </Panel>

      <Next />

      <Heading>{t('profile.you.data')}</Heading>
      <Panel plain>
        <Copy />
        <SettingRow
          icon="download-outline"
          title={t('profile.you.save')}
          onPress={() => void saveDataFile()}
        />
        <SettingRow icon="push-outline" title={t('profile.you.load')} onPress={() => void loadDataFile()} />
      </Panel>

      <Heading>{t('profile.you.more')}</Heading>
      <Panel plain>
        {routeVisible('Community') && <Place to="Community" />}
        <Tours />
        <Place to="TicketChat" />
        <Place to="Suggestions" />
        <SettingRow
          icon="information-circle-outline"
          title={t('profile.you.about')}
          value={APP_VERSION_NAME}
          onPress={tellAbout}
        />
      </Panel>
    </Screen>
  );
}

/** The portrait is in the place of the sun on other screens. The hill covers its lower edge. */
function Person() {
  const { profile, user } = useApp();
  // Without a profile all four are undefined. Facts that come out empty are filtered away below,
  // so neither the line nor the spoken label has gaps.
  const { age, heightCm, weightKg, units } = profile ?? {};
  const facts = [
    age && t('profile.said.years', { count: age }),
    fmtHeight(heightCm, units),
    fmtWeight(weightKg, units),
  ].filter(Boolean);
  const name = readText(user.name) ?? t('profile.you.unnamed');
  // Measured after the fallback, so the text for a missing name is sized by the same rule. A name
  // of 11 characters is still large, one of 12 is not.
  const isShort = name.length <= LONG_NAME;
  return (
    <ScalePressable
      accessibilityLabel={`${t('profile.you.edit')}: ${[name, ...facts].join(', ')}`}
      dim={0.8}
      onPress={() => navigate('Profile')}
      style={styles.person}
    >
      <Portrait size={FACE} />
      <View style={styles.words}>
        <Words as={isShort ? 'displayLarge' : 'h2'} role="heading" aria-level={1} lines={2}>
          {name}
        </Words>
        {facts.length > 0 && (
          <Words as="bodySmall" tone="secondary">
            {facts.join(' · ')}
          </Words>
        )}
      </View>
    </ScalePressable>
  );
}

function Next() {
  const { agenda, trips } = useApp();
  // The trips are handed on because the search for coming events takes them into account.
  const { events, moreCount } = nextEvents(agenda, useNow(), trips);
  const isThere = routeVisible('Agenda');
  // With the agenda hidden, events that exist are still shown, but can't be tapped. The card only
  // goes away if there are none as well. With the agenda visible, an empty card stays, as the way
  // into it.
  if (!isThere && !events.length) return null;
  return (
    <AgendaSummaryCard
      events={events}
      moreCount={moreCount}
      onPress={isThere ? () => navigate('Agenda') : undefined}
    />
  );
}

/** The date of the last backup: "hoy, 3:10", or the day. */
function Copy() {
  const last = useStored(lastBackup);
  // Stays null if there was no backup, and the row then says so instead of showing a date.
  const when = last ? new Date(last) : null;
  // A key in the form that dayKey gives, so the two can be compared as they are. Using the hook
  // lets the row stop saying "today" once the day changes.
  const today = useToday();
  const day = when && (dayKey(when) === today ? t('common.today') : formatDate(when));
  return (
    <SettingRow
      icon="cloud-upload-outline"
      title={pickText(MODULES.Backup)}
      value={when ? `${day}, ${fmtTime(when)}` : t('profile.you.noCopy')}
      onPress={() => navigate('Backup')}
    />
  );
}

/**
 * The row that counts the seen tours and opens the list of them.
 */
function Tours() {
  const [isOpen, setOpen] = useState(false);
  const tours = toursToSee().map(([tour]) => tour);
  // One call for each tour, written out: React needs the same hooks in the same order at every
  // render, and `tours` can get shorter when modules are hidden.
  const seen = {
    welcome: useTourSeen('welcome'),
    inicio: useTourSeen('inicio'),
    miplan: useTourSeen('miplan'),
    economia: useTourSeen('economia'),
    bienestar: useTourSeen('bienestar'),
    fan: useTourSeen('fan'),
  };
  // Counts only tours that can be seen now, so the count can't exceed the total. A seen tour whose
  // steps are all hidden is in neither number.
  const count = tours.filter((tour) => seen[tour]).length;
  return (
    <>
      <SettingRow
        icon="map-outline"
        title={t('profile.you.tours')}
        value={t('profile.you.toursSeen', { seen: count, total: tours.length })}
        onPress={() => setOpen(true)}
      />
      <OnboardingHub visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

/**
 * A row for a module, with its icon and name taken from MODULES, so `to` must have an entry there.
 * The entry holds the plain icon name, and the outlined form is made here.
 */
function Place({ to }: { to: StackRoute }) {
  const { icon, ...names } = MODULES[to];
  return <SettingRow icon={`${icon}-outline`} title={pickText(names)} onPress={() => open(to)} />;
}

/** Opens the privacy policy, which is on the same server as the app's proxy. */
function openPrivacy(): void {
  // Keeps only scheme, host and port, and drops the path of the proxy. `new URL` throws if the
  // setting isn't a full address, so the option for this is only offered when one is set.
  const { origin } = new URL(settings.proxyUrl);
  void Linking.openURL(`${origin}/privacidad.html`).catch(noteFailure);
}

/**
 * The spread adds one option or none, so the licences are there in either case.
 */
function tellAbout(): void {
  showOptionSheet({
    icon: 'information-circle-outline',
    title: t('profile.you.about'),
    message: t('profile.you.version', { version: APP_VERSION_NAME }),
    cancelLabel: t('common.close'),
    options: [
      // A proxy on the user's own machine has no public site, and no such page.
      ...(settings.proxyUrl && settings.updatePageUrl
        ? [{ label: t('profile.you.privacy'), icon: 'shield-checkmark-outline', onPress: openPrivacy }]
        : []),
      {
        label: t('profile.you.licenses'),
        icon: 'document-text-outline',
        onPress: () => navigate('Licenses'),
      },
    ],
  });
}

/**
 * The size of the portrait, and also the base for the sun's position. The constants may stand
 * below the components because they are first read when something renders.
 */
const FACE = 104;
/** Names longer than this are smaller, so that they fit beside the portrait. */
const LONG_NAME = 11;

/**
 * The negative margin pulls what follows up by 29, over the portrait. The words have a bottom
 * margin of 14, and as the row is centred, this lifts them by 7.
 */
const styles = StyleSheet.create({
  person: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.lg,
    paddingHorizontal: spacing.cardPad,
    marginTop: 8,
    /** The hill covers the lower edge. */
    marginBottom: -29,
  },
  words: { flex: 1, gap: 2, marginBottom: 14 },
});
