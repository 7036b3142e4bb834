import { useDraft } from '#/ui/forms/useDraft';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Review } from './Review';
import { Source } from './Source';
import { useStatement } from './useStatement';

/** Brings a bank's statement into the budget. Nothing is written before the user has looked through it. */
export function StatementSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const statement = useStatement();
  const pasted = useDraft({ text: '' }, 'money-statement');
  return (
    <PageSheet visible={visible} onClose={statement.read ? statement.again : onClose} bare>
      {statement.read ? (
        <Review read={statement.read} onBack={statement.again} onClose={onClose} onTaken={pasted.clear} />
      ) : (
        <Source statement={statement} pasted={pasted} onClose={onClose} />
      )}
    </PageSheet>
  );
}
