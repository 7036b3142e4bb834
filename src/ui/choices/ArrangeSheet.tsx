/*
 * Lets the user reorder, hide and pin the cards of a page in a bottom sheet. The caller owns the
 * layout: a drag goes through `reorder` and a tap on the eye through `put`, both end in `onChange`
 * with a complete new list, and the result shows once it comes back as `layout`. Pins and the
 * automatic order are passed on to their own callbacks. The one state kept here is whether a drag
 * has ended the automatic order since the sheet opened.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { attempt } from '#/core/read';
import { t } from '#/i18n/t';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Toggle } from '#/ui/fields/Toggle';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useOnOpen } from '#/ui/sheets/useOpenings';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { DraggableList } from './DraggableList';
import { useDragWindow } from './useDragWindow';

/** A card and whether it is visible. Their order in the list is the order on the page. */
export type Arranged = { id: string; visible: boolean };

export type ArrangedCard = {
  name: string;
  icon?: string;
  /** The card can be moved but not hidden. */
  alwaysOn?: boolean;
};

type Props = {
  visible: boolean;
  onClose: () => void;
  title: string;
  layout: readonly Arranged[];
  /** The name and icon of a card. */
  cardOf: (id: string) => ArrangedCard;
  /** Called with each change at once; the sheet doesn't store anything. */
  onChange: (layout: Arranged[]) => void;
  accent?: string;
  /** Whether the cards are ordered by use. Only shown if there is `onToggleAutoOrder`. */
  autoOrder?: boolean;
  /**
   * Without it the switch isn't shown and a drag only changes the order.
   */
  onToggleAutoOrder?: () => void;
  /** Cards that stay in their place while the others are ordered by use. */
  pins?: readonly string[];
  /**
   * Without it rows have neither a pin button nor a note about being pinned, even for ids in
   * `pins`.
   */
  onTogglePin?: (id: string) => void;
};

/**
 * The list is told that each row is 56 high, so the texts in `Row` are limited to two lines in
 * total.
 */
const ROW = 56;
const HANDLE = 44;

/** Orders and hides the cards of a page. */
export function ArrangeSheet({
  visible,
  onClose,
  title,
  layout,
  cardOf,
  onChange,
  accent,
  autoOrder = true,
  onToggleAutoOrder,
  pins = [],
  onTogglePin,
}: Props) {
  const { ink } = useAccentColours(accent);
  const { scroller, dragWindow } = useDragWindow();
  // The first drag turns the automatic order off. This remembers it until the sheet is opened again.
  const [isTakenOver, setTakenOver] = useState(false);
  useOnOpen(visible, () => setTakenOver(false));

  // Both are needed: `autoOrder` being false could also mean that it was off before the sheet
  // opened, which has a text of its own.
  const isManual = isTakenOver && !autoOrder;
  // Cards that are always on count as visible even if the layout says false. Comparing with false
  // also shows a card whose value is missing.
  const isShown = ({ id, visible: shown }: Arranged) => Boolean(cardOf(id).alwaysOn) || shown !== false;
  // Sends the whole list, with visibility as it is shown rather than as it came in. From a (false,
  // always on) and b (false), a tap on b gives true for both; a plain reorder gives true for a and
  // leaves b false.
  const put = (order: readonly Arranged[], tapped?: string) =>
    onChange(
      order.map((card) => ({
        id: card.id,
        visible: card.id === tapped && !cardOf(card.id).alwaysOn ? !isShown(card) : isShown(card),
      })),
    );
  const reorder = (order: Arranged[]) => {
    // The callback is a toggle, so a second call would switch the order back on. `isTakenOver`
    // limits drags to one call per opening, even if `autoOrder` hasn't changed yet by the next
    // drag.
    if (autoOrder && !isTakenOver && onToggleAutoOrder) {
      setTakenOver(true);
      attempt(onToggleAutoOrder, (error) => console.warn('The automatic order could not be switched', error));
    }
    put(order);
  };

  // The sheet's own scrolling is off because the `ScrollView` scrolls the cards. The button at the
  // end only closes, as each change has been sent already.
  return (
    <BottomSheet visible={visible} onClose={onClose} title={title} snapPoints={[1000]} scroll={false}>
      <Words tone="secondary">{t('arranging.hint')}</Words>
      {onToggleAutoOrder && (
        <View style={styles.auto}>
          <View style={styles.grow}>
            <Words as="h4">{t('arranging.auto')}</Words>
            <Words as="bodySmall" tone="secondary" color={isManual ? ink : undefined} aria-live="polite">
              {t(autoOrder ? 'arranging.autoOn' : isManual ? 'arranging.manual' : 'arranging.autoOff')}
            </Words>
          </View>
          <Toggle
            value={autoOrder}
            label={t('arranging.auto')}
            color={accent}
            onChange={() => onToggleAutoOrder()}
          />
        </View>
      )}
      <ScrollView {...scroller} style={styles.list} showsVerticalScrollIndicator={false}>
        <DraggableList
          editing
          data={layout}
          itemHeight={ROW}
          gap={0}
          handle={HANDLE}
          within={dragWindow}
          labelOf={({ id }) => cardOf(id).name}
          onReorder={reorder}
          renderItem={(card, _, isActive) => (
            <Row
              card={cardOf(card.id)}
              shown={isShown(card)}
              isActive={isActive}
              accent={accent}
              isPinned={pins.includes(card.id)}
              canPin={autoOrder}
              onPin={onTogglePin && (() => onTogglePin(card.id))}
              onToggle={() => put(layout, card.id)}
            />
          )}
        />
      </ScrollView>
      <PrimaryButton size="lg" title={t('common.done')} tint={accent} onPress={onClose} />
    </BottomSheet>
  );
}

function Row({
  card: { name, icon = 'apps-outline', alwaysOn },
  shown,
  isActive,
  accent,
  isPinned,
  canPin,
  onPin,
  onToggle,
}: {
  card: ArrangedCard;
  shown: boolean;
  isActive: boolean;
  accent?: string;
  isPinned: boolean;
  /**
   * Pins matter only in the automatic order. Without it the button stays in place but is disabled,
   * so the pin remains visible.
   */
  canPin: boolean;
  onPin?: () => void;
  onToggle: () => void;
}) {
  const colors = useColors();
  const { ink } = useAccentColours(accent);
  // Always on wins over pinned, since there is room for one note.
  const note = alwaysOn ? t('arranging.always') : isPinned && onPin ? t('arranging.pinned') : '';
  return (
    <View
      style={[
        styles.row,
        isActive
          ? { backgroundColor: colors.surface, borderRadius: radius.lg }
          : { borderBottomWidth: 1, borderColor: colors.divider },
      ]}
    >
      <Icon name="reorder-three" size={22} color={colors.textTertiary} />
      <Icon name={icon} size={20} color={shown ? ink : colors.textTertiary} />
      <View style={styles.grow}>
        <Words as="h4" lines={note ? 1 : 2} tone={shown ? undefined : 'tertiary'}>
          {name}
        </Words>
        {note ? (
          <Words as="bodySmall" tone="secondary" lines={1}>
            {note}
          </Words>
        ) : null}
      </View>
      {onPin && (
        <Sign
          icon={isPinned ? 'pin' : 'pin-outline'}
          color={!canPin ? colors.borderStrong : isPinned ? ink : colors.textTertiary}
          label={`${t(isPinned ? 'arranging.unpin' : 'arranging.pin')}: ${name}`}
          disabled={!canPin}
          onPress={onPin}
        />
      )}
      {alwaysOn ? (
        <View style={styles.sign}>
          <Icon name="lock-closed-outline" size={18} color={colors.textTertiary} />
        </View>
      ) : (
        <Sign
          icon={shown ? 'eye-outline' : 'eye-off-outline'}
          color={shown ? ink : colors.textTertiary}
          label={`${t(shown ? 'arranging.hide' : 'arranging.show')}: ${name}`}
          onPress={onToggle}
        />
      )}
    </View>
  );
}

/** An icon without a background, so that the row stays low. */
const Sign = ({
  icon,
  color,
  label,
  disabled,
  onPress,
}: {
  icon: string;
  color: string;
  label: string;
  disabled?: boolean;
  onPress: () => void;
}) => (
  <ScalePressable
    accessibilityLabel={label}
    disabled={disabled}
    haptic={10}
    dim={0.6}
    onPress={onPress}
    style={styles.sign}
  >
    <Icon name={icon} size={20} color={color} />
  </ScalePressable>
);

/**
 * A sign is 44 to the touch but takes only 32 of the row's width because of its margins. The lock
 * uses the same box, so it lines up with the eyes in other rows.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  auto: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginTop: spacing.lg },
  list: { flexShrink: 1, marginHorizontal: -spacing.md, marginVertical: spacing.md },
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginHorizontal: spacing.xs,
    paddingHorizontal: spacing.sm,
  },
  sign: { width: 44, height: 44, marginHorizontal: -6, alignItems: 'center', justifyContent: 'center' },
});
