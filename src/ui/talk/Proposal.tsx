import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tick } from '#/ui/choices/Tick';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

export type ProposedDeed = {
  key: string;
  title: string;
  note?: string;
  /** Not ticked at first, for actions that delete or cancel something. */
  off?: boolean;
};

/**
 * Proposed changes with a checkbox each, and one button that confirms the ticked ones. `done` shows them as carried
 * out.
 */
export function Proposal({
  deeds,
  onConfirm,
  onDiscard,
  discard = t('kit.discard'),
  title = t('kit.wouldDo'),
  icon = 'flash',
  confirm = (count) => t('kit.confirm', { count }),
  busy = false,
  done = false,
  children,
}: {
  deeds: readonly ProposedDeed[];
  onConfirm: (keys: string[]) => void;
  onDiscard?: () => void;
  /** What the other button says, where it only goes back. */
  discard?: string;
  title?: string;
  icon?: IconName | (string & {});
  /** The text of the button for a number of changes ("Añadir 3"). */
  confirm?: (count: number) => string;
  busy?: boolean;
  done?: boolean;
  /** Shown between the changes and the button, for example how certain the proposal is. */
  children?: ReactNode;
}) {
  const { ink } = useAccentColours();
  const [off, setOff] = useState(() => deeds.filter((deed) => deed.off).map((deed) => deed.key));
  const chosen = deeds.filter((deed) => !off.includes(deed.key)).map((deed) => deed.key);
  const toggle = (key: string) =>
    setOff((keys) => (keys.includes(key) ? keys.filter((one) => one !== key) : [...keys, key]));
  const shown = done ? deeds.filter((deed) => chosen.includes(deed.key)) : deeds;
  const head = (
    <Inset style={styles.head}>
      <Icon name={icon} size={16} color={ink} />
      <Words as="eyebrow">{title}</Words>
    </Inset>
  );
  const foot = done ? null : (
    <Inset style={styles.foot}>
      {children}
      <View style={styles.actions}>
        <PrimaryButton
          leadingIcon="checkmark"
          title={confirm(chosen.length)}
          loading={busy}
          disabled={chosen.length === 0}
          onPress={() => onConfirm(chosen)}
        />
        {onDiscard ? (
          <PrimaryButton variant="ghost" title={discard} disabled={busy} onPress={onDiscard} />
        ) : null}
      </View>
    </Inset>
  );
  return (
    <Panel flat={done}>
      {shown.map(({ key, title: name, note }, at) => (
        <View key={key}>
          {at === 0 ? head : null}
          <Thing
            done={done}
            leading={
              <Tick
                square
                done={chosen.includes(key)}
                label={[name, note].filter(Boolean).join(', ')}
                onPress={done || busy ? undefined : () => toggle(key)}
              />
            }
            title={name}
            note={note}
            onPress={done || busy ? undefined : () => toggle(key)}
            trailing={null}
          />
          {at === shown.length - 1 ? foot : null}
        </View>
      ))}
    </Panel>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingBottom: 0 },
  foot: { gap: spacing.md, paddingTop: spacing.xs, paddingBottom: spacing.cardPad },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
});
