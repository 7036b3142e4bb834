/*
 * Keeps an error thrown while rendering from taking down more than the part it wraps. React first
 * calls `getDerivedStateFromError`, which switches to the fallback, and then `componentDidCatch`,
 * which sends the report. Once the report is confirmed, a second state change lets the error page
 * say so. Retrying clears both flags and mounts the children afresh. As with every React error
 * boundary, errors in event handlers and in asynchronous code don't arrive here.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { Linking, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { settings } from '#/platform/settings';
import { logError, messageOf, stackOf } from '#/services/errorReport';
import { canGoBack, goBack } from '#/services/navigation';
import { getActiveTheme } from '#/theme/active';
import { fontFamilyForWeight } from '#/theme/fonts';
import { Icon } from '#/ui/text/Icon';

type Props = {
  /**
   * Names the place of the failure in the report. Without it, the report says 'error-boundary'.
   */
  context?: string;
  /** What to show in place of a small part that failed. Without it, there is a full error page. */
  instead?: (retry: () => void) => ReactNode;
  children?: ReactNode;
};
/**
 * `isReported` becomes true only after `logError` has confirmed the report, so it lags behind
 * `hasFailed` and may stay false.
 */
type State = { hasFailed: boolean; isReported: boolean };

/** If a component inside fails, shows a way to try again, while the rest of the app keeps working. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { hasFailed: false, isReported: false };

  /**
   * React calls this during rendering, so it may only return state. The report is a side effect
   * and has to wait for `componentDidCatch`.
   */
  static getDerivedStateFromError(): Partial<State> {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    // The error's own stack shows where it was thrown, and the component stack shows where in the
    // tree that was. React may give none, which leaves the part after the heading empty.
    const stack = `${stackOf(error)}\n\n--- componentStack ---${componentStack ?? ''}`;
    const context = this.props.context ?? 'error-boundary';
    // Nothing waits for the report, so the fallback is visible while it is still being sent.
    void logError({ message: messageOf(error), stack, context, fatal: true }).then((isReported) => {
      if (isReported) this.setState({ isReported });
    });
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    // React has removed the failed children, so they start again with fresh state. If the cause is
    // still there, they throw again, which brings back the fallback and sends another report.
    const retry = () => this.setState({ hasFailed: false, isReported: false });
    const { instead } = this.props;
    // A replacement gets only `retry`. Whether the error was reported is shown on the full page
    // alone.
    return instead ? instead(retry) : <ErrorScreen isReported={this.state.isReported} onRetry={retry} />;
  }
}

/** Uses neither the providers nor other components, because those may be what failed. */
function ErrorScreen({ isReported, onRetry }: { isReported: boolean; onRetry: () => void }) {
  // A plain function call instead of `useColors` or another hook, so the page can be drawn without
  // a theme provider above it.
  const { colors, typography, shadows } = getActiveTheme();
  // `openURL` returns a promise that is rejected if the address can't be opened. The rejection is
  // caught here, so a failed tap leaves the page as it is.
  const openUpdates = () => void Linking.openURL(settings.updatePageUrl).catch(noteFailure);
  return (
    <ScrollView
      style={{ flex: 1, backgroundColor: colors.background }}
      contentContainerStyle={styles.column}
      showsVerticalScrollIndicator={false}
    >
      <View style={[styles.sign, { backgroundColor: colors.primarySoft }]}>
        <Icon name="construct-outline" size={34} color={colors.primary} />
      </View>
      <Text role="heading" style={[typography.h2, styles.words]}>
        {t('errorBoundary.title')}
      </Text>
      <Text style={[typography.body, styles.words, { color: colors.textSecondary }]}>
        {t('errorBoundary.body')}
      </Text>
      {isReported && (
        <Text aria-live="polite" style={[typography.bodySmall, styles.words, { color: colors.textTertiary }]}>
          {t('errorBoundary.reported')}
        </Text>
      )}
      <Pressable
        role="button"
        onPress={onRetry}
        style={({ pressed }) => [
          styles.retry,
          shadows.crisp,
          { backgroundColor: colors.primary, opacity: pressed ? 0.88 : 1 },
        ]}
      >
        <Icon name="refresh" size={18} color={colors.textInverse} />
        <Text style={[styles.retryLabel, { color: colors.textInverse }]}>{t('errorBoundary.retry')}</Text>
      </Pressable>
      {canGoBack() && <Link icon="chevron-back" label={t('common.back')} onPress={goBack} />}
      {settings.updatePageUrl !== '' && (
        <Link icon="cloud-download-outline" label={t('errorBoundary.update')} onPress={openUpdates} />
      )}
    </ScrollView>
  );
}

/**
 * A quieter button for the other ways out, below the filled retry button. It fetches its own
 * colour, so that icon and label match without the caller passing one.
 */
function Link({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) {
  const { primaryDark } = getActiveTheme().colors;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.link, { opacity: pressed ? 0.7 : 1 }]}
    >
      <Icon name={icon} size={17} color={primaryDark} />
      <Text style={[styles.linkLabel, { color: primaryDark }]}>{label}</Text>
    </Pressable>
  );
}

/**
 * Created once when the module loads, so colours that depend on the theme are added during
 * rendering instead. `flexGrow` lets the column fill the screen and centre short content, while
 * longer content can still scroll. The sign is a circle because its radius of 38 is half of 76,
 * and the radius of 999 gives the retry button fully round ends at any height it is likely to
 * have.
 */
const styles = StyleSheet.create({
  column: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 28, gap: 12 },
  sign: { width: 76, height: 76, borderRadius: 38, alignItems: 'center', justifyContent: 'center' },
  words: { textAlign: 'center', maxWidth: 420 },
  retry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 24,
    borderRadius: 999,
    marginTop: 12,
  },
  retryLabel: { fontSize: 15, fontFamily: fontFamilyForWeight(800) },
  link: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 12 },
  linkLabel: { fontSize: 14, fontFamily: fontFamilyForWeight(700) },
});
