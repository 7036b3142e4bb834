import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { CODE_LENGTH, readJoinCode } from '#/rules/community/codes';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useMyName } from '#/ui/people/useMyName';
import { useOnce } from '#/ui/secondTap';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { CodeField } from './CodeField';
import { ScanCode } from './ScanCode';

/** Codes of the first version were one letter shorter. */
const SHORTEST = CODE_LENGTH - 1;

/** Joins a group with a code, which can be typed, pasted or scanned. */
export function CodeEntry({
  invited,
  onEnter,
}: {
  /** The code of an opened invitation. It is filled in, but the user has to confirm it. */
  invited?: string | null;
  /** Returns an error message or null. The code stays in the field until it was accepted. */
  onEnter: (code: string, name: string) => Promise<string | null>;
}) {
  const { withName, sheet } = useMyName();
  const { once, busy } = useOnce();
  const { soft, ink } = useAccentColours();
  const [code, setCode] = useState(invited ?? '');
  const [problem, setProblem] = useState<string | null>(null);
  const [isScanning, setScanning] = useState(false);
  // Another invitation may be opened while the screen is visible.
  useEffect(() => {
    if (invited) setCode(invited);
  }, [invited]);

  const enter = (given: string) =>
    withName((name) =>
      once(async () => {
        const failure = await onEnter(given, name);
        setProblem(failure);
        if (failure === null) setCode('');
      }),
    );
  const type = (text: string) => {
    setProblem(null);
    setCode(text);
    if (text.length === CODE_LENGTH && text !== code && readJoinCode(text)) enter(text);
  };
  return (
    <View style={styles.form}>
      <View style={styles.line}>
        <CodeField value={code} onChange={type} onSubmit={() => enter(code)} disabled={busy} />
        <ScalePressable
          accessibilityLabel={t('community.scan.open')}
          onPress={() => setScanning(true)}
          haptic={10}
          style={[styles.scan, { backgroundColor: soft }]}
        >
          <Icon name="qr-code-outline" size={22} color={ink} />
        </ScalePressable>
      </View>
      {problem ? (
        <Words as="bodySmall" tone="danger" aria-live="polite">
          {problem}
        </Words>
      ) : null}
      {code.length >= SHORTEST && (
        <PrimaryButton title={t('community.join')} loading={busy} onPress={() => enter(code)} />
      )}
      <ScanCode
        visible={isScanning}
        onClose={() => setScanning(false)}
        onCode={(read) => {
          setScanning(false);
          setCode(read);
          enter(read);
        }}
      />
      {sheet}
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.md, alignItems: 'flex-start' },
  scan: { width: 50, height: 50, borderRadius: 25, alignItems: 'center', justifyContent: 'center' },
  line: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
