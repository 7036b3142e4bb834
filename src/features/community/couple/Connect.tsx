import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { CODE_LENGTH, readJoinCode } from '#/rules/community/codes';
import { ownCurrency } from '#/rules/money/currency';
import { type Answer, createSendingId } from '#/services/community/call';
import { createCoupleSpace, joinCoupleSpace } from '#/services/community/couple';
import { problemText } from '#/services/community/problem';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { enterCoupleSpace, hasSharedBefore } from '#/state/actions/couple';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useMyName } from '#/ui/people/useMyName';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { CodeField } from '../camp/CodeField';
import { ScanCode } from '../camp/ScanCode';

/**
 * The two ways into a space: making one, and entering the partner's. What lies on the phone from before goes with them
 * only if the user says so. `sheets` has to be drawn.
 */
export function useConnecting(invited: string | null) {
  const app = useApp();
  const { withName, sheet } = useMyName();
  const { once, busy } = useOnce();
  const sending = useRef(createSendingId()).current;
  const [isJoining, setJoining] = useState(false);
  const [code, setCode] = useState('');
  const [problem, setProblem] = useState<string | null>(null);
  const [isScanning, setScanning] = useState(false);
  useEffect(() => {
    if (!invited) return;
    setCode(invited);
    setJoining(true);
  }, [invited]);

  /** Null where the user has thought better of it. */
  const askWhose = async (): Promise<boolean | null> => {
    if (!hasSharedBefore(app)) return true;
    const count = app.coupleLedger.filter(({ settled }) => !settled).length;
    return chooseOption<boolean>({
      title: t('couple.begin.old'),
      message: count ? t('couple.begin.oldWhy', { count }) : t('couple.begin.oldPlan'),
      options: [
        { value: true, label: t('couple.begin.ours'), icon: 'people-outline', tone: 'primary' },
        { value: false, label: t('couple.begin.notOurs'), icon: 'sparkles-outline' },
      ],
    });
  };
  const connect = async (find: () => Promise<Answer<{ groupId: string }>>): Promise<string | null> => {
    const isOurs = await askWhose();
    if (isOurs === null) return null;
    const found = await find();
    const entered = found.ok ? await enterCoupleSpace(app, found.groupId, isOurs) : found;
    if (!entered.ok) return problemText(entered.error);
    sending.done();
    setJoining(false);
    setCode('');
    return null;
  };
  const create = () =>
    withName((name) =>
      once(async () => {
        const currency = app.coupleBudget.currency ?? ownCurrency(app.budget);
        const failure = await connect(() => createCoupleSpace(name, { id: sending.of('space'), currency }));
        if (failure) showToast({ title: t('community.error.title'), message: failure, tone: 'error' });
      }),
    );
  const join = (given: string) =>
    withName((name) => once(async () => setProblem(await connect(() => joinCoupleSpace(given, name)))));
  const type = (text: string) => {
    setProblem(null);
    setCode(text);
    if (text.length === CODE_LENGTH && text !== code && readJoinCode(text)) join(text);
  };

  const sheets = (
    <>
      {sheet}
      <BottomSheet
        visible={isJoining}
        onClose={() => setJoining(false)}
        title={t('couple.begin.code')}
        snapPoints={[480]}
      >
        <View style={styles.form}>
          <Words tone="secondary">{t('couple.begin.codeWhy')}</Words>
          <View style={styles.code}>
            <CodeField value={code} onChange={type} onSubmit={() => join(code)} disabled={busy} />
            <RoundButton
              icon="qr-code-outline"
              label={t('community.scan.open')}
              onPress={() => setScanning(true)}
            />
          </View>
          {problem ? (
            <Words as="bodySmall" tone="danger" aria-live="polite">
              {problem}
            </Words>
          ) : null}
          <PrimaryButton
            fullWidth
            size="lg"
            title={t('couple.begin.join')}
            loading={busy}
            disabled={code.length < CODE_LENGTH - 1}
            onPress={() => join(code)}
          />
        </View>
      </BottomSheet>
      <ScanCode
        visible={isScanning}
        onClose={() => setScanning(false)}
        onCode={(read) => {
          setScanning(false);
          setCode(read);
          join(read);
        }}
      />
    </>
  );
  return { create, openCode: () => setJoining(true), busy, sheets };
}

const styles = StyleSheet.create({
  form: { gap: spacing.md },
  code: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
