import type { ReactNode } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { vibrate } from '#/platform/haptics';
import { spacing } from '#/theme/tokens';
import { AccentOverride, useAccent } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import type { IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { SunriseWindow } from './SunriseWindow';

const SIDE = 180;

export type EmptyAction = {
  label: string;
  onPress?: (event: GestureResponderEvent) => void;
  icon?: IconName | (string & {});
};

const ticking = (action: EmptyAction) => (event: GestureResponderEvent) => {
  vibrate(15);
  action.onPress?.(event);
};

/** For a screen without data: a drawing, a sentence about what will be shown here, and a button for the first step. */
export function EmptyState({
  icon,
  illustration,
  title,
  description,
  message,
  color,
  action,
  secondaryAction,
}: {
  icon?: IconName | (string & {});
  illustration?: ReactNode;
  title?: string;
  description?: string;
  message?: string;
  color?: string;
  action?: EmptyAction;
  secondaryAction?: EmptyAction;
}) {
  const { primary } = useColors();
  const { section, accent } = useAccent();
  const tint = color === primary ? undefined : color;
  const words = description ?? message;
  return (
    <View style={styles.column}>
      <View style={styles.picture}>
        {illustration ?? (
          <AccentOverride section={section} accent={color ?? accent}>
            <SunriseWindow icon={icon} size={SIDE} />
          </AccentOverride>
        )}
      </View>
      {title ? (
        <Words as="h2" center lines={3} role="heading" aria-level={2}>
          {title}
        </Words>
      ) : null}
      {words ? (
        <Words as="bodyLarge" tone="secondary" center lines={5}>
          {words}
        </Words>
      ) : null}
      {action && (
        <PrimaryButton
          title={action.label}
          leadingIcon={action.icon}
          size="lg"
          tint={tint}
          onPress={ticking(action)}
          style={styles.action}
        />
      )}
      {secondaryAction && (
        <PrimaryButton
          title={secondaryAction.label}
          leadingIcon={secondaryAction.icon}
          variant="ghost"
          haptic={false}
          tint={tint}
          onPress={ticking(secondaryAction)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: {
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.xl,
    paddingVertical: spacing.lg,
  },
  picture: {
    width: SIDE,
    height: SIDE,
    marginTop: spacing.sm,
    marginBottom: spacing.sm,
    alignItems: 'center',
    justifyContent: 'center',
  },
  action: { marginTop: spacing.md },
});
