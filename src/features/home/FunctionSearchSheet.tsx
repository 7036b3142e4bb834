import { Fragment, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AREA_LABEL, areaForRoute, groupByArea } from '#/data/areas';
import { CAPABILITIES, type CapabilityEntry } from '#/data/assistant/capabilities';
import { isDiscoverable } from '#/data/modules';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { settings } from '#/platform/settings';
import { isSearch, recentCapabilities, searchCapabilities } from '#/rules/assistant/capabilities';
import { looksForHelp, soundsLikeCry, type Worry } from '#/rules/mood/crisis';
import { cryInTalk, needsAmbulance, prepareForEmergencies, soundsUrgent } from '#/rules/mood/emergency';
import { crisisSlot } from '#/services/crisisHelp';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { useAppNow } from '#/state/app';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { spacing, type Theme } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Emergency } from '#/ui/CrisisCheck';
import { ChipRow, ChoiceChip } from '#/ui/choices/choices';
import { TextField } from '#/ui/fields/TextField';
import { useFirstField } from '#/ui/fields/useFirstField';
import { useFrame } from '#/ui/screen/frame';
import { openAndActivate } from '#/ui/sections/openAndActivate';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';
import { useCell } from '#/ui/useCell';
import { useHasAI } from '#/ui/useHasAI';

/** A function counts as new for this many versions. */
const NEW_FOR = 80;
const MOST_NEW = 6;

const AREA_ICONS: Record<SectionId, string> = {
  inicio: 'home',
  miplan: 'sparkles',
  economia: 'wallet',
  bienestar: 'heart',
  hogar: 'business',
  herramientas: 'construct',
};

/** Home and tools have other colours here than their sections, to tell them apart from the other areas. */
function areaColor(area: SectionId, { colors, mode }: Theme): string {
  if (area === 'herramientas') return colors.textSecondary;
  return area === 'hogar' ? '#C2703D' : SECTION_ACCENTS[area][mode];
}

type Props = { onClose: () => void };

/** A search for everything the app can do. */
export function FunctionSearchSheet({ visible, ...search }: Props & { visible: boolean }) {
  return (
    <PageSheet bare visible={visible} onClose={search.onClose} title={t('home.search.label')}>
      <Search {...search} />
    </PageSheet>
  );
}

/** Also the modules that somebody hasn't chosen: whoever looks for one gets it with the tap that opens it. */
const canBeFound = (route: string) => routeVisible(route) || isDiscoverable(route);

/** Mounted for each opening, so that the search starts empty. */
function Search({ onClose }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const { gutter } = useFrame();
  const field = useFirstField();
  const canAsk = useHasAI();
  const app = useAppNow();
  const [query, setQuery] = useState('');
  const [area, setArea] = useState<SectionId | null>(null);
  // Who pastes a whole sentence types no further letter: it is judged again once everything can be heard.
  useCell(soundsLikeCry);
  useCell(soundsUrgent);

  const isSearching = isSearch(query);
  const worry = cryInTalk(query);
  const isUrgent = needsAmbulance(query);
  /**
   * If the text suggests that the user wants to harm themselves, helplines are shown instead of results. Otherwise a
   * search for "die" would find "studies".
   */
  const found = () => (worry?.isGuess === false ? [] : searchCapabilities(query, getLang(), canBeFound));
  const offered = CAPABILITIES.filter(({ route }) => routeVisible(route));
  const listed = isSearching ? found() : offered.filter(({ route }) => areaForRoute(route) === area);

  const type = (text: string) => {
    void prepareForEmergencies();
    setQuery(text);
    if (isSearch(text)) setArea(null);
  };
  const askAssistant = () => {
    onClose();
    navigate('AIAssistant', { text: query.trim() });
  };
  const showHelp = (asked: Worry) => {
    onClose();
    void crisisSlot.ask(asked);
  };
  const choose = (entry: CapabilityEntry) => {
    onClose();
    openAndActivate(app, entry);
  };

  return (
    <>
      <View style={[styles.head, { paddingTop: top + spacing.sm, paddingLeft: gutter }]}>
        <TextField
          inputRef={field}
          ownHelp
          value={query}
          onChangeText={type}
          icon="search"
          placeholder={t('home.search.placeholder')}
          accessibilityLabel={t('home.search.label')}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          right={query ? <Clear onPress={() => type('')} /> : null}
          style={styles.field}
        />
        <PrimaryButton variant="ghost" title={t('common.close')} onPress={onClose} />
      </View>
      <ScrollView
        style={styles.page}
        contentContainerStyle={[
          styles.list,
          { paddingHorizontal: gutter, paddingBottom: bottom + spacing.xl },
        ]}
        keyboardShouldPersistTaps="handled"
      >
        {!isSearching && <Areas offered={offered} chosen={area} onChoose={setArea} />}
        {isUrgent && <Emergency />}
        {(worry || looksForHelp(query)) && (
          <Panel>
            <Thing
              icon="heart-circle"
              title={t('wellness.help')}
              onPress={() => showHelp(worry ?? { level: 'mild', isGuess: true })}
            />
          </Panel>
        )}
        {isSearching && !worry && !isUrgent && !listed.length && (
          <EmptyState
            icon="search"
            title={t('home.search.none')}
            description={t('home.search.noneHint')}
            action={{ label: t('home.search.byArea'), onPress: () => type('') }}
            secondaryAction={
              canAsk && routeVisible('AIAssistant')
                ? { label: t('home.search.ask'), icon: 'sparkles', onPress: askAssistant }
                : undefined
            }
          />
        )}
        {listed.length > 0 && <Groups list={listed} onChoose={choose} />}
        {!isSearching && !area && <News offered={offered} onChoose={choose} />}
      </ScrollView>
    </>
  );
}

function Clear({ onPress }: { onPress: () => void }) {
  const { textTertiary } = useColors();
  return (
    <RoundButton
      icon="close-circle"
      label={t('common.cancel')}
      color={textTertiary}
      onPress={onPress}
      style={styles.clear}
    />
  );
}

function Areas({
  offered,
  chosen,
  onChoose,
}: {
  offered: readonly CapabilityEntry[];
  chosen: SectionId | null;
  onChoose: (area: SectionId | null) => void;
}) {
  const theme = useTheme();
  return (
    <>
      <Heading>{t('home.search.byArea')}</Heading>
      <ChipRow>
        {groupByArea(offered).map(({ area, caps }) => (
          <ChoiceChip
            key={area}
            quick
            icon={AREA_ICONS[area]}
            label={`${pickText(AREA_LABEL[area])} · ${caps.length}`}
            accent={areaColor(area, theme)}
            selected={area === chosen}
            onPress={() => onChoose(area === chosen ? null : area)}
          />
        ))}
      </ChipRow>
    </>
  );
}

type Listed = { list: readonly CapabilityEntry[]; onChoose: (entry: CapabilityEntry) => void };

/** Results by area. The area with the best result comes first, because the keyboard covers most of the list. */
function Groups({ list, onChoose }: Listed) {
  const theme = useTheme();
  const rank = (caps: readonly CapabilityEntry[]) => list.indexOf(caps[0]!);
  const groups = groupByArea(list).sort((a, b) => rank(a.caps) - rank(b.caps));
  return (
    <>
      <Words as="bodySmall" tone="secondary" aria-live="polite" style={styles.count}>
        {t('home.search.count', { count: list.length })}
      </Words>
      {groups.map(({ area, caps }) => (
        <Fragment key={area}>
          <Heading icon={AREA_ICONS[area]} accent={areaColor(area, theme)} right={String(caps.length)}>
            {pickText(AREA_LABEL[area])}
          </Heading>
          <Functions list={caps} accent={areaColor(area, theme)} onChoose={onChoose} />
        </Fragment>
      ))}
    </>
  );
}

function News({ offered, onChoose }: Omit<Listed, 'list'> & { offered: readonly CapabilityEntry[] }) {
  const list = recentCapabilities(settings.versionCode, NEW_FOR)
    .filter((entry) => offered.includes(entry))
    .slice(0, MOST_NEW);
  if (!list.length) return null;
  return (
    <>
      <Heading>{t('home.search.new', { brand: t('brand.name') })}</Heading>
      <Functions list={list} onChoose={onChoose} />
    </>
  );
}

function Functions({ list, accent, onChoose }: Listed & { accent?: string }) {
  const theme = useTheme();
  return (
    <Panel accent={accent}>
      {list.map((entry) => {
        const { label, hint } = entry[getLang()];
        return (
          <Thing
            key={entry.id}
            icon={entry.icon}
            color={areaColor(areaForRoute(entry.route), theme)}
            title={label}
            note={hint}
            onPress={() => onChoose(entry)}
          />
        );
      })}
    </Panel>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', paddingBottom: spacing.sm },
  field: { flex: 1 },
  /** The button is inside the search field, so it needs no background. */
  clear: { width: 32, backgroundColor: 'transparent', borderWidth: 0 },
  page: { flex: 1, alignSelf: 'stretch' },
  list: { flexGrow: 1, gap: spacing.md },
  count: { paddingHorizontal: spacing.cardPad, marginBottom: -spacing.sm },
});
