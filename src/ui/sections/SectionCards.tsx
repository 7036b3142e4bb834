import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { noteUse } from '#/storage/blockUse';
import { spacing } from '#/theme/tokens';
import { UsageTap } from '#/ui/buttons/UsageTap';
import { type Code, createCode, useCode } from '#/ui/code';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';
import { useGradualList } from '#/ui/useGradually';
import { DormantDrawer } from './DormantDrawer';
import { useSectionPage } from './page';
import type { Section } from './useSection';

/** Loads the code of each card, by its id. Cards without an entry aren't shown. */
export type CardLoaders = Readonly<Partial<Record<string, () => Promise<ComponentType>>>>;

const codes = new WeakMap<() => Promise<ComponentType>, Code<ComponentType>>();

function codeOf(load: () => Promise<ComponentType>): Code<ComponentType> {
  const code = codes.get(load) ?? createCode(load);
  codes.set(load, code);
  return code;
}

function Loaded({ load }: { load: () => Promise<ComponentType> }) {
  const Shown = useCode(codeOf(load), true);
  return Shown ? <Shown /> : null;
}

/** A card. Taps in it are counted, and if it fails the other cards still work. An empty card takes no space. */
function Card({ section, id, load }: { section: string; id: string; load: () => Promise<ComponentType> }) {
  const [isEmpty, setEmpty] = useState(true);
  return (
    <ErrorBoundary context={`card:${section}:${id}`} instead={() => null}>
      <View
        onLayout={({ nativeEvent }) => setEmpty(nativeEvent.layout.height === 0)}
        style={isEmpty && styles.empty}
      >
        <UsageTap onUse={() => noteUse(section, id)} style={styles.card}>
          <Loaded load={load} />
        </UsageTap>
      </View>
    </ErrorBoundary>
  );
}

/** The cards of a section in their order, followed by those that are no longer used. */
export function SectionCards() {
  const { section, onWhole } = useSectionPage();
  return section.isReady && section.known.length > 0 ? <Cards {...section} onDrawn={onWhole} /> : null;
}

function Cards({ id: section, loaders, active, dormant, onDrawn }: Section & { onDrawn: () => void }) {
  const draw = (ids: readonly string[]) =>
    ids.flatMap((id) => {
      const load = loaders[id];
      return load ? [<Card key={id} section={section} id={id} load={load} />] : [];
    });
  const shown = draw(active);
  const resting = draw(dormant);
  const { drawn, isWhole } = useGradualList(shown, ({ key }) => key);
  useEffect(() => {
    if (isWhole) onDrawn();
  }, [isWhole, onDrawn]);
  return (
    <>
      {drawn}
      {isWhole && resting.length > 0 && (
        <DormantDrawer
          title={t('sections.dormant', { count: resting.length })}
          note={t('sections.dormantNote')}
        >
          {resting}
        </DormantDrawer>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  /** Removes the gap that the page leaves below each element. */
  empty: { marginTop: -spacing.md },
});
