import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { sectionForAccentHex } from '#/theme/accents';
import { dimensions, spacing } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp } from '#/ui/motion';
import { useFrame } from '#/ui/screen/frame';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The properties of every widget. All other data comes from the app state. */
export type WidgetProps = {
  /** Opens a screen. */
  onOpen?: (route: string, params?: object) => void;
};

type Expanded = ReactNode | ((expanded: { collapse: () => void }) => ReactNode);

type Props = {
  iconName?: IconName | (string & {});
  /** The colour of the widget and of the screen that expands in it. */
  color?: string;
  title: string;
  subtitle?: string;
  right?: ReactNode;
  /** Shown in the card itself. A function can offer another tap that expands it. */
  children?: ReactNode | ((card: { expand: () => void }) => ReactNode);
  /** Shown below the card when it is expanded, usually the full screen with `embedded`. */
  renderExpanded?: Expanded;
  /** For a widget that doesn't expand: opens the screen. */
  onExpand?: () => void;
  expandedDefault?: boolean;
};

/** The card of every widget on the home. */
export function WidgetShell({ color, ...props }: Props) {
  return (
    <AccentOverride accent={color} section={sectionForAccentHex(color)}>
      <Widget {...props} />
    </AccentOverride>
  );
}

function Widget({
  iconName,
  title,
  subtitle,
  right,
  children,
  renderExpanded,
  onExpand,
  expandedDefault = false,
}: Omit<Props, 'color'>) {
  const { ink, flat } = useAccentColours();
  const { gutter } = useFrame();
  const [isOpen, setOpen] = useState(expandedDefault);
  const isExpanded = isOpen && Boolean(renderExpanded);
  const collapse = () => setOpen(false);

  return (
    <View
      style={
        isExpanded && [styles.land, { marginHorizontal: -gutter, padding: gutter, backgroundColor: flat }]
      }
    >
      <Panel>
        <Inset style={styles.card}>
          <View style={styles.head}>
            <Icon name={iconName || 'apps-outline'} size={20} color={ink} style={styles.icon} />
            <View style={styles.words}>
              <Words as="h4" lines={2} role="heading" aria-level={3}>
                {title}
              </Words>
              {subtitle ? (
                <Words as="bodySmall" tone="secondary" lines={2}>
                  {subtitle}
                </Words>
              ) : null}
            </View>
            {right}
            {renderExpanded ? (
              <Control
                icon={isOpen ? 'chevron-up' : 'chevron-down'}
                label={t(isOpen ? 'home.widget.collapse' : 'home.widget.expand', { name: title })}
                expanded={isOpen}
                onPress={() => setOpen(!isOpen)}
              />
            ) : onExpand ? (
              <Control
                icon="expand-outline"
                label={t('home.widget.large', { name: title })}
                onPress={onExpand}
              />
            ) : null}
          </View>
          {typeof children === 'function' ? children({ expand: () => setOpen(true) }) : children}
        </Inset>
      </Panel>
      {isExpanded && (
        <FadeInUp distance={6}>
          {typeof renderExpanded === 'function' ? renderExpanded({ collapse }) : renderExpanded}
        </FadeInUp>
      )}
    </View>
  );
}

function Control({
  icon,
  label,
  expanded,
  onPress,
}: {
  icon: IconName;
  label: string;
  expanded?: boolean;
  onPress: () => void;
}) {
  const { textTertiary } = useColors();
  const { ink } = useAccentColours();
  return (
    <ScalePressable
      aria-label={label}
      aria-expanded={expanded}
      haptic={8}
      onPress={onPress}
      style={styles.control}
    >
      <Icon name={icon} size={18} color={expanded ? ink : textTertiary} />
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  /** The coloured background includes the expanded part. */
  land: { gap: spacing.md },
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  icon: { width: 24 },
  words: { flex: 1 },
  /** Extends into the padding of the card, so that the icon is aligned with the text. */
  control: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    margin: -spacing.md,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
