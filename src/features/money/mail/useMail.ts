import { useCallback, useEffect, useState } from 'react';
import { noteFailure } from '#/core/failure';
import { t } from '#/i18n/t';
import { type MailFind, routeMovements } from '#/rules/money/mail/routing';
import { failureText } from '#/services/ai/ask';
import { findAI } from '#/services/ai/hasAI';
import { needAI, noAiText } from '#/services/ai/needAI';
import { canConnectMail, connectMail, disconnectMail, mailAccounts } from '#/services/mail/accounts';
import { decided, readPurchases, reopen, undecided } from '#/services/mail/purchases';
import { showToast } from '#/services/toast';
import { useAppNow, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { useNewest } from '#/ui/useNewest';

type Read = {
  finds: MailFind[];
  /** The number of e-mails that were read. */
  count: number;
  /** Accounts for which the user has to sign in again. */
  locked: string[];
};

const NOTHING: Read = { finds: [], count: 0, locked: [] };

/** The connected mail accounts, and the purchases found there that the user hasn't decided about. */
export function useMail() {
  const app = useAppNow();
  const isRead = useLoaded('budget', 'debts', 'payments');
  const [accounts, setAccounts] = useState<string[] | null>(null);
  const [read, setRead] = useState<Read | null>(null);
  const [problem, setProblem] = useState('');
  const { busy, ask, stop } = useNewest();

  const sync = useCallback(async () => {
    setProblem('');
    if (!(await findAI())) return setProblem(noAiText());
    const told = await ask(async (signal) => {
      const { emails, movements, locked } = await readPurchases(signal);
      const finds = await undecided(routeMovements(movements, emails, app));
      return { finds, count: emails.length, locked };
    });
    if (told?.problem) setProblem(failureText(told.problem, t('mail.failed')));
    else if (told) setRead(told.answer);
  }, [ask, app]);

  const look = useCallback(async () => {
    const known = canConnectMail ? await mailAccounts() : [];
    setAccounts(known);
    if (known.length) await sync();
    else stop();
  }, [sync, stop]);

  useEffect(() => {
    if (isRead) look().catch(noteFailure);
  }, [isRead, look]);

  return {
    accounts,
    read: read ?? NOTHING,
    hasRead: read !== null,
    problem,
    busy,
    sync,
    connect: async () => {
      if (!(await needAI())) return;
      await connectMail()
        .then((address) => (address ? look() : undefined))
        .catch((error) => {
          noteFailure(error);
          showToast({ message: t('mail.notSigned'), tone: 'warn' });
        });
    },
    async disconnect(address: string) {
      await disconnectMail(address);
      setRead(null);
      showToast({ message: t('mail.removed', { address }), tone: 'success' });
      await look();
    },
    /** Removes purchases from the list, after `deed` has booked them or the user has dismissed them. */
    settle(finds: readonly MailFind[], message: string, deed = () => {}) {
      const left = read!.finds.filter(({ id }) => !finds.some((one) => one.id === id));
      const made = decided(finds, left);
      setRead({ ...read!, finds: left });
      withUndo(app, message, deed, () => {
        void reopen(made);
        setRead(read);
      });
    },
  };
}
