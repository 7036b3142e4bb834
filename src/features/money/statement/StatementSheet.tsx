import type { ScreenProps } from '#/data/routes';
import { goBack } from '#/services/navigation';
import { useDraft } from '#/ui/forms/useDraft';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Review } from './Review';
import { Source } from './Source';
import { useStatement } from './useStatement';

/** Imports a bank statement into the budget. Nothing is added before the user has checked it. */
export function StatementSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const statement = useStatement();
  return (
    <PageSheet visible={visible} onClose={statement.read ? statement.again : onClose} bare>
      <Pages statement={statement} onClose={onClose} />
    </PageSheet>
  );
}

/** The same as a screen, for the search and the menu. */
export function BankConnectScreen(_: ScreenProps<'BankConnect'>) {
  return <Pages statement={useStatement()} onClose={goBack} />;
}

function Pages({ statement, onClose }: { statement: ReturnType<typeof useStatement>; onClose: () => void }) {
  const pasted = useDraft({ text: '' }, 'money-statement');
  const { text } = pasted.draft;
  const taken = () => {
    pasted.clear();
    return () => {
      if (!text) return;
      pasted.change({ text });
      pasted.keep();
    };
  };
  return statement.read ? (
    <Review read={statement.read} onBack={statement.again} onClose={onClose} onTaken={taken} />
  ) : (
    <Source statement={statement} pasted={pasted} onClose={onClose} />
  );
}
