import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Card } from '#/ui/surfaces/Card';
import type { IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';

export type CallToAction = { label: string; icon?: IconName | (string & {}); onPress?: () => void };

/** A coloured card with a headline and a button. Screens use a `Hill` instead. */
export function Hero({
  eyebrow,
  title,
  subtitle,
  gradient,
  onPress,
  cta,
  tall = false,
  children,
  style,
  ...rest
}: Omit<ViewProps, 'style' | 'children'> & {
  eyebrow?: string;
  title?: string;
  subtitle?: string;
  gradient?: { colors?: readonly string[] };
  onPress?: () => void;
  cta?: CallToAction;
  tall?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}) {
  const { gradients } = useTheme();
  return (
    <Card
      {...rest}
      tone="hero"
      gradient={gradient?.colors ?? gradients.hero}
      accessibilityLabel={title}
      onPress={onPress}
      style={style}
    >
      <View style={[styles.content, { minHeight: tall ? 188 : 148 }]}>
        {children ?? (
          <>
            {eyebrow ? <Words as="eyebrow">{eyebrow}</Words> : null}
            {title ? <Words as="displayMedium">{title}</Words> : null}
            {subtitle ? (
              <Words as="bodyLarge" tone="secondary">
                {subtitle}
              </Words>
            ) : null}
            {cta ? (
              <PrimaryButton
                tone="white"
                title={cta.label}
                trailingIcon={cta.icon}
                onPress={cta.onPress}
                style={styles.step}
              />
            ) : null}
          </>
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  content: { justifyContent: 'flex-end', gap: 6 },
  step: { alignSelf: 'flex-start', marginTop: 8 },
});
