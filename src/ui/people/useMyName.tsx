import { useRef, useState } from 'react';
import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { useApp } from '#/state/app';
import { RecordSheet } from '#/ui/forms/RecordSheet';

/**
 * The name that other users see, from the profile. `withName` calls a function with it, and asks for it first if there
 * is none. The caller has to draw `sheet`.
 */
export function useMyName() {
  const { user, setUser } = useApp();
  const name = textOr(user.name, '', 40);
  const [isOpen, setOpen] = useState(false);
  const waiting = useRef<((name: string) => unknown) | null>(null);
  const ask = (then?: (name: string) => unknown) => {
    waiting.current = then ?? null;
    setOpen(true);
  };
  const sheet = (
    <RecordSheet
      visible={isOpen}
      onClose={() => setOpen(false)}
      initial={{ name }}
      draftName="myName"
      edited="own"
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: t('community.name.label'),
          placeholder: t('community.name.placeholder'),
          missing: t('community.name.missing'),
          problem: (draft) => (textOr(draft.name) ? null : t('community.name.missing')),
        },
      ]}
      action={t('common.save')}
      onSave={({ name }) => {
        const said = textOr(name, '', 40);
        setUser((now) => ({ ...now, name: said }));
        void waiting.current?.(said);
      }}
    />
  );
  const withName = (then: (name: string) => unknown) => (name ? then(name) : ask(then));
  return { name, ask, withName, sheet };
}
