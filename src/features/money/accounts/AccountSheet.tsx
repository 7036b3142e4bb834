import { ACCOUNT_TYPES } from '#/data/money/accounts';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { Account } from '#/rules/money/record';
import { isLiabilityType } from '#/rules/money/wealth/netWorth';
import { removeAccount, saveAccount } from '#/state/actions/wealth';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useLatest } from '#/ui/useKept';

type Draft = {
  balance: number | null;
  name: string;
  type: string;
  institution: string;
  last4: string;
  emergency: boolean;
};

/** The initial values of a new account, for example "{ type: 'savings' }". */
export type NewAccount = { id?: undefined; type?: string; name?: string };

/** The form of an account. It is mostly opened to correct the balance, so that field comes first. */
export function AccountSheet({ of, onClose }: { of: Account | NewAccount | null; onClose: () => void }) {
  const app = useAppNow();
  const { budget, accounts } = useApp();
  const shown = useLatest(of, accounts);
  const account = shown?.id ? (shown as Account) : null;
  const unit = currencySymbol(account?.currency ?? budget.currency);
  const isOwed = ({ type }: Draft) => isLiabilityType(type);
  const isOwned = (draft: Draft) => !isOwed(draft);

  const fields: RecordField<Draft>[] = [
    {
      key: 'balance',
      kind: 'amount',
      unit,
      label: t('accounts.form.balance'),
      signed: true,
      problem: ({ balance }) => ((balance ?? 0) < 0 ? t('accounts.form.below0') : null),
      when: isOwned,
    },
    { key: 'balance', kind: 'amount', unit, label: t('accounts.form.owed'), when: isOwed },
    {
      key: 'name',
      kind: 'text',
      icon: 'create-outline',
      label: t('accounts.form.name'),
      placeholder: t('accounts.form.placeholder'),
      problem: ({ name }) => (name.trim() ? null : t('accounts.form.missingName')),
    },
    {
      key: 'type',
      kind: 'choice',
      label: t('accounts.form.type'),
      options: ACCOUNT_TYPES.map(({ key, icon }) => ({ key, icon, label: t(`accounts.type.${key}`) })),
    },
    {
      key: 'institution',
      kind: 'text',
      icon: 'business-outline',
      label: t('accounts.form.institution'),
      more: true,
    },
    { key: 'last4', kind: 'text', icon: 'keypad-outline', label: t('accounts.form.last4'), more: true },
    {
      key: 'emergency',
      kind: 'switch',
      icon: 'shield-checkmark-outline',
      label: t('accounts.form.emergency'),
      // A savings account always counts towards the emergency fund, so it isn't asked.
      when: (draft) => isOwned(draft) && draft.type !== 'savings',
      more: true,
    },
  ];
  const initial: Draft = {
    balance: account?.balance ?? null,
    name: shown?.name ?? '',
    type: shown?.type ?? 'checking',
    institution: account?.institution ?? '',
    last4: account?.last4 ?? '',
    emergency: account?.emergency === true,
  };
  const remove = (gone: Account) => {
    onClose();
    withUndo(app, t('accounts.form.removed'), () => removeAccount(app, gone.id));
  };
  return (
    <RecordSheet<Draft>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName="account"
      edited={account?.id}
      action={t(account ? 'common.save' : 'accounts.add')}
      onSave={({ balance, name, type, institution, last4, emergency }) => {
        saveAccount(app, account?.id ?? null, {
          name: name.trim(),
          type,
          // What is owed stays owed, with a minus or without.
          balance: Math.abs(balance ?? 0),
          institution: institution.trim(),
          last4: last4.replace(/\D/g, '').slice(-4) || undefined,
          emergency: emergency || undefined,
        });
      }}
      onDelete={account ? () => remove(account) : undefined}
    />
  );
}
