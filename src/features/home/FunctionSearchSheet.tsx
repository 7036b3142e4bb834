import { Fragment, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AREA_LABEL, areaForRoute } from '#/data/areas';
import { CAPABILITIES, type CapabilityEntry } from '#/data/assistant/capabilities';
import { getLang } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { whenIdle } from '#/platform/idle';
import { settings } from '#/platform/settings';
import {
  groupByArea,
  isSearch,
  recentCapabilities,
  searchCapabilities,
} from '#/rules/assistant/capabilities';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { SECTION_ACCENTS, type SectionId } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { ChipRow, ChoiceChip } from '#/ui/choices';
import { EmptyState } from '#/ui/EmptyState';
import { useFrame } from '#/ui/frame';
import { Heading } from '#/ui/Heading';
import { PageSheet } from '#/ui/PageSheet';
import { Panel } from '#/ui/Panel';
import { RoundButton } from '#/ui/RoundButton';
import { TextField } from '#/ui/TextField';
import { Thing } from '#/ui/Thing';
import { useColors } from '#/ui/theme';
import { useFirstField } from '#/ui/useFirstField';
import { Words } from '#/ui/Words';

/** News stays news for this many versions. */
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

/** Among the others, home and tools wear quieter colours than their sections. */
function useAreaColour(): (area: SectionId) => string {
  const { textSecondary } = useColors();
  return (area) =>
    area === 'hogar' ? '#C2703D' : area === 'herramientas' ? textSecondary : SECTION_ACCENTS[area].light;
}

type Props = {
  onClose: () => void;
  /** What is still being built can't be what somebody is looking for. */
  isBuilt: (route: string) => boolean;
};

/** Everything the app can do, found by what people call it. */
export function FunctionSearchSheet({ visible, ...search }: Props & { visible: boolean }) {
  return (
    <PageSheet bare visible={visible} onClose={search.onClose} title={t('home.search.label')}>
      <Search {...search} />
    </PageSheet>
  );
}

/** Lives as long as the sheet is up, so that it always begins anew. */
function Search({ onClose, isBuilt }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const { gutter } = useFrame();
  const field = useFirstField();
  const isOffered = ({ route }: CapabilityEntry) => isBuilt(route) && routeVisible(route);
  const [query, setQuery] = useState('');
  const [area, setArea] = useState<SectionId | null>(null);
  const isSearching = isSearch(query);
  // The first search reads every name, which takes longer than a letter may: it is done before one is typed.
  useEffect(() => whenIdle(() => void searchCapabilities('tolvex', getLang())), []);

  const type = (text: string) => {
    setQuery(text);
    if (isSearch(text)) setArea(null);
  };
  const choose = ({ route, params }: CapabilityEntry) => {
    onClose();
    open(route, params);
  };

  return (
    <>
      <View style={[styles.head, { paddingTop: top + spacing.sm, paddingHorizontal: gutter }]}>
        <TextField
          inputRef={field}
          value={query}
          onChangeText={type}
          icon="search"
          placeholder={t('home.search.placeholder')}
          accessibilityLabel={t('home.search.label')}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          dictation
          right={query ? <Clear onPress={() => type('')} /> : null}
          style={styles.field}
        />
        <RoundButton icon="close" label={t('common.close')} onPress={onClose} />
      </View>
      <ScrollView
        style={styles.page}
        contentContainerStyle={[
          styles.list,
          { paddingHorizontal: gutter, paddingBottom: bottom + spacing.xl },
        ]}
        keyboardShouldPersistTaps="handled"
      >
        {isSearching ? (
          <Found query={query} isOffered={isOffered} onChoose={choose} onBrowse={() => type('')} />
        ) : (
          <Browse isOffered={isOffered} area={area} onArea={setArea} onChoose={choose} />
        )}
      </ScrollView>
    </>
  );
}

function Clear({ onPress }: { onPress: () => void }) {
  const { textTertiary } = useColors();
  return (
    <RoundButton
      icon="close-circle"
      label={t('home.search.clear')}
      color={textTertiary}
      onPress={onPress}
      style={styles.clear}
    />
  );
}

type Choice = { onChoose: (entry: CapabilityEntry) => void };
type Offer = Choice & { isOffered: (entry: CapabilityEntry) => boolean };

function Found({ query, isOffered, onChoose, onBrowse }: Offer & { query: string; onBrowse: () => void }) {
  const found = searchCapabilities(query, getLang(), isOffered);
  if (found.length) return <Groups list={found} onChoose={onChoose} />;
  return (
    <EmptyState
      icon="search"
      title={t('home.search.none')}
      description={t('home.search.noneHint')}
      action={{ label: t('home.search.browse'), onPress: onBrowse }}
    />
  );
}

function Browse({
  isOffered,
  area,
  onArea,
  onChoose,
}: Offer & { area: SectionId | null; onArea: (area: SectionId | null) => void }) {
  const colourOf = useAreaColour();
  const offered = CAPABILITIES.filter(isOffered);
  const recent = recentCapabilities(settings.versionCode, NEW_FOR).filter(isOffered).slice(0, MOST_NEW);
  return (
    <>
      <Heading>{t('home.search.byArea')}</Heading>
      <ChipRow>
        {groupByArea(offered).map(({ area: key, caps }) => (
          <ChoiceChip
            key={key}
            quick
            icon={AREA_ICONS[key]}
            label={`${pickText(AREA_LABEL[key])} · ${caps.length}`}
            accent={colourOf(key)}
            selected={key === area}
            onPress={() => onArea(key === area ? null : key)}
          />
        ))}
      </ChipRow>
      {area && (
        <Groups list={offered.filter(({ route }) => areaForRoute(route) === area)} onChoose={onChoose} />
      )}
      {!area && recent.length > 0 && (
        <>
          <Heading>{t('home.search.new', { brand: t('brand.name') })}</Heading>
          <Functions list={recent} onChoose={onChoose} />
        </>
      )}
    </>
  );
}

type Listed = Choice & { list: readonly CapabilityEntry[] };

/** The area with the best answer comes first: the keyboard leaves room for little more. */
function Groups({ list, onChoose }: Listed) {
  const colourOf = useAreaColour();
  const rank = (caps: readonly CapabilityEntry[]) => list.indexOf(caps[0]!);
  const groups = groupByArea(list).sort((a, b) => rank(a.caps) - rank(b.caps));
  const count = t('home.search.count', { count: list.length });
  const isOne = groups.length === 1;
  return (
    <>
      {!isOne && (
        <Words as="bodySmall" tone="secondary" aria-live="polite" style={styles.count}>
          {count}
        </Words>
      )}
      {groups.map(({ area, caps }) => (
        <Fragment key={area}>
          <Heading
            icon={AREA_ICONS[area]}
            accent={colourOf(area)}
            right={isOne ? count : String(caps.length)}
          >
            {pickText(AREA_LABEL[area])}
          </Heading>
          <Functions list={caps} accent={colourOf(area)} onChoose={onChoose} />
        </Fragment>
      ))}
    </>
  );
}

function Functions({ list, accent, onChoose }: Listed & { accent?: string }) {
  const colourOf = useAreaColour();
  return (
    <Panel accent={accent}>
      {list.map((entry) => {
        const { label, hint } = entry[getLang()];
        return (
          <Thing
            key={entry.id}
            icon={entry.icon}
            color={colourOf(areaForRoute(entry.route))}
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
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingBottom: spacing.sm },
  field: { flex: 1 },
  /** Stands in the field as the microphone does: only the way out has a face. */
  clear: { width: 32, backgroundColor: 'transparent', borderWidth: 0 },
  page: { flex: 1, alignSelf: 'stretch' },
  list: { flexGrow: 1, gap: spacing.md },
  count: { paddingHorizontal: spacing.cardPad, marginBottom: -spacing.sm },
});
