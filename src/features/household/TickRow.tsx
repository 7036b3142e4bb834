import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { useOnce } from '#/ui/secondTap';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { useColors } from '#/ui/theme';

/** A row with a checkbox. A tap anywhere ticks or unticks it; a long press shows more actions. */
export function TickRow({
  title,
  note,
  done,
  leading,
  icon,
  figure,
  onTick,
  more,
}: {
  title: string;
  note?: string;
  done: boolean;
  leading?: ReactNode;
  icon?: string;
  /** A number in front of the checkbox. */
  figure?: { text: string; node: ReactNode };
  onTick: () => void;
  more?: { label: string; open: () => void };
}) {
  const { ink } = useAccentColours();
  const { divider } = useColors();
  const { once } = useOnce();
  return (
    <ScalePressable
      role="checkbox"
      aria-checked={done}
      accessibilityLabel={[title, note, figure?.text].filter(Boolean).join(', ')}
      haptic={10}
      scaleTo={0.99}
      ripple={divider}
      onPress={() => once(onTick)}
      onLongPress={more?.open}
      accessibilityHint={more?.label}
      {...(more && {
        accessibilityActions: [{ name: 'more', label: more.label }],
        onAccessibilityAction: more.open,
      })}
    >
      <View aria-hidden style={styles.inert}>
        <Thing
          leading={leading}
          icon={icon}
          title={title}
          note={note}
          done={done}
          trailing={
            <View style={styles.end}>
              {figure?.node}
              {done ? (
                <Icon name="checkmark" size={20} color={ink} style={styles.check} />
              ) : (
                <Tick done={false} label={title} />
              )}
            </View>
          }
        />
      </View>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  inert: { pointerEvents: 'none' },
  end: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  check: { width: 36, textAlign: 'center' },
});
