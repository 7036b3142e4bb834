import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { ownCurrency } from '#/rules/money/currency';
import { type Answer, createSendingId } from '#/services/community/call';
import { createCoupleSpace, joinCoupleSpace } from '#/services/community/couple';
import { problemText } from '#/services/community/problem';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { changeCoupleSpace, hasSharedBefore } from '#/state/actions/couple';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useMyName } from '#/ui/people/useMyName';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { CodeEntry } from '../camp/CodeEntry';

/**
 * Creates a shared space or joins the partner's. Existing data on the phone is only uploaded if the user agrees. The
 * caller has to draw `sheets`.
 */
export function useConnecting(invited: string | null, hasPartner: boolean) {
  const app = useApp();
  const { withName, sheet } = useMyName();
  const { once, busy } = useOnce();
  const sending = useRef(createSendingId()).current;
  const [isJoining, setJoining] = useState(false);
  useEffect(() => {
    if (invited) setJoining(true);
  }, [invited]);

  const askWhose = async (): Promise<boolean | null> => {
    if (!hasSharedBefore(app)) return true;
    const count = app.coupleLedger.filter(({ settled }) => !settled).length;
    return chooseOption<boolean>({
      title: t('couple.begin.old'),
      message: count ? t('couple.begin.oldWhy', { count }) : t('couple.begin.oldPlan'),
      options: [
        { value: true, label: t('couple.begin.ours'), icon: 'people-outline', tone: 'primary' },
        { value: false, label: t('couple.begin.notOurs'), icon: 'add-circle-outline' },
      ],
    });
  };
  /** Returns an error message, or nothing if it worked or the user has cancelled. */
  const connect = async (find: () => Promise<Answer<{ groupId: string }>>): Promise<string | null> => {
    const isOurs = await askWhose();
    if (isOurs === null) return '';
    const found = await find();
    const entered = found.ok ? await changeCoupleSpace(app, found.groupId, isOurs) : found;
    if (!entered.ok) return problemText(entered.error);
    sending.done();
    setJoining(false);
    return null;
  };
  const create = () =>
    withName((name) =>
      once(async () => {
        const currency = app.coupleBudget.currency ?? ownCurrency(app.budget);
        const id = await sending.of('space');
        const failure = await connect(() => createCoupleSpace(name, { id, currency }));
        if (failure) showToast({ title: t('community.error.title'), message: failure, tone: 'error' });
      }),
    );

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
          <Words tone="secondary">
            {[t('couple.begin.codeWhy'), hasPartner && t('couple.begin.codeInstead')]
              .filter(Boolean)
              .join(' ')}
          </Words>
          <CodeEntry invited={invited} onEnter={(code, name) => connect(() => joinCoupleSpace(code, name))} />
        </View>
      </BottomSheet>
    </>
  );
  return { create, openCode: () => setJoining(true), busy, sheets };
}

const styles = StyleSheet.create({ form: { gap: spacing.md } });
