import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { moduleOf } from '#/data/modules';
import { t } from '#/i18n/t';
import { type Shortcut, type ShortcutPlace, shortcutName, shortcutsOf } from '#/rules/home/shortcuts';
import { open } from '#/services/navigation';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { ChoiceChip } from '#/ui/choices/choices';
import { createCode, useCode } from '#/ui/code';
import { useFrame } from '#/ui/screen/frame';
import { useCanOpen } from './places';

const sheetCode = createCode(() => import('./ShortcutSheet').then((m) => m.ShortcutSheet));

/** Shortcuts to the areas that the user has arranged, or that they named as important. */
export function Shortcuts() {
  const { profile, limits, personalization } = useApp();
  const canOpen = useCanOpen();
  const [opened, setOpened] = useState('');
  const [sheet, setSheet] = useState<'never' | 'open' | 'closed'>('never');
  const shortcuts = shortcutsOf(personalization.homeShortcuts, profile, limits);
  const reachable = (places: readonly Shortcut[]) =>
    places.filter((one): one is ShortcutPlace => one.type === 'module' && canOpen(one.route));
  const group = shortcuts.find(({ id }) => id === opened);
  return (
    <>
      <Row>
        {shortcuts.map((one) =>
          one.type === 'module' ? (
            reachable([one]).map((place) => <Place key={one.id} {...place} />)
          ) : (
            <ChoiceChip
              key={one.id}
              quick
              selected={opened === one.id}
              label={shortcutName(one)}
              icon="apps"
              // A group that is still empty opens where it can be filled.
              onPress={() =>
                reachable(one.children).length ? setOpened(opened === one.id ? '' : one.id) : setSheet('open')
              }
            />
          ),
        )}
        <ChoiceChip
          quick
          icon="create-outline"
          label={t('home.shortcuts.edit')}
          onPress={() => setSheet('open')}
        />
      </Row>
      {group?.type === 'group' && reachable(group.children).length > 0 && (
        <Row>
          {reachable(group.children).map((place) => (
            <Place key={place.id} {...place} />
          ))}
        </Row>
      )}
      {sheet !== 'never' && (
        <Sheet visible={sheet === 'open'} onClose={() => setSheet('closed')} shortcuts={shortcuts} />
      )}
    </>
  );
}

function Sheet(props: { visible: boolean; onClose: () => void; shortcuts: readonly Shortcut[] }) {
  const Loaded = useCode(sheetCode);
  return Loaded ? <Loaded {...props} /> : null;
}

function Row({ children }: { children: ReactNode }) {
  const { gutter } = useFrame();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      role="group"
      aria-label={t('today.quick.title')}
      style={{ marginHorizontal: -gutter }}
      contentContainerStyle={[styles.row, { paddingHorizontal: gutter }]}
    >
      {children}
    </ScrollView>
  );
}

function Place({ route }: ShortcutPlace) {
  const { icon, section } = moduleOf(route)!;
  return (
    <ChoiceChip
      quick
      label={shortcutName({ id: route, type: 'module', route })}
      icon={icon}
      accent={SECTION_ACCENTS[section].light}
      onPress={() => open(route)}
    />
  );
}

const styles = StyleSheet.create({ row: { gap: spacing.sm } });
