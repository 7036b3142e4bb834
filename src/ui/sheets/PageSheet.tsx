import type { ReactNode } from 'react';
import { Animated, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '#/i18n/t';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { afterFields, SheetLayer } from './SheetLayer';

type Props = {
  visible: boolean;
  onClose?: () => void;
  title?: string;
  subtitle?: string;
  /** At the right of the title. */
  right?: ReactNode;
  /** Stays at the bottom, for the button that saves. */
  footer?: ReactNode;
  /** Without title, margins and scrolling, for content with its own layout, such as a questionnaire. */
  bare?: boolean;
  children?: ReactNode;
};

/** A full page that slides over the screen: a form, an editor, a questionnaire. */
export function PageSheet({ visible, onClose, title, bare, ...page }: Props) {
  const colors = useColors();
  const { height } = useWindowDimensions();
  return (
    <SheetLayer visible={visible} onClose={onClose} travel={height} label={title}>
      {({ shift, pull }) => (
        <Animated.View
          style={[styles.page, { backgroundColor: colors.background, transform: [{ translateY: shift }] }]}
        >
          {bare ? (
            page.children
          ) : (
            <Page {...page} title={title} onClose={onClose} head={<View {...pull} style={styles.pull} />} />
          )}
        </Animated.View>
      )}
    </SheetLayer>
  );
}

function Page({
  title,
  subtitle,
  right,
  footer,
  head,
  onClose,
  children,
}: Omit<Props, 'visible' | 'bare'> & { head: ReactNode }) {
  const colors = useColors();
  const insets = useSafeAreaInsets();
  const { gutter } = useFrame();
  const bottom = Math.max(insets.bottom, spacing.lg);
  const column = { paddingHorizontal: gutter };

  return (
    <>
      <View style={[styles.header, column, { paddingTop: Math.max(insets.top, spacing.sm) + spacing.sm }]}>
        {head}
        <View style={styles.words}>
          <Words as="h2" role="heading" lines={2}>
            {title}
          </Words>
          {subtitle ? (
            <Words as="bodySmall" tone="secondary">
              {subtitle}
            </Words>
          ) : null}
        </View>
        {right}
        {onClose ? (
          <RoundButton icon="close" label={t('common.close')} onPress={() => afterFields(onClose)} />
        ) : null}
      </View>
      <ScrollView
        style={styles.page}
        contentContainerStyle={[styles.content, column, { paddingBottom: footer ? spacing.lg : bottom }]}
        keyboardShouldPersistTaps="handled"
      >
        {children}
      </ScrollView>
      {footer ? (
        <View
          style={[
            styles.footer,
            column,
            { paddingBottom: bottom, backgroundColor: colors.background, borderColor: colors.divider },
          ]}
        >
          {footer}
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignSelf: 'stretch' },
  pull: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingBottom: spacing.md },
  words: { flex: 1, paddingLeft: spacing.cardPad, pointerEvents: 'none' },
  content: { flexGrow: 1, gap: spacing.md },
  footer: { paddingTop: spacing.md, borderTopWidth: 1 },
});
