import type { Cell } from '#/core/cell';
import { useCell } from '#/ui/useCell';
import { MoveSheet, type MoveTarget } from '../budget/MoveSheet';
import { type RegisterMode, RegisterSheet } from '../register/RegisterSheet';
import { BudgetSetup } from '../setup/BudgetSetup';
import { StatementSheet } from '../statement/StatementSheet';
import { MoneyPanel } from './MoneyPanel';

/** Which sheet is open over the money section, if any. */
export type HubSheet = {
  register?: RegisterMode;
  setup?: true;
  moving?: MoveTarget;
  statement?: true;
  panel?: true;
};

export function HubSheets({
  open,
  onNote,
}: {
  open: Cell<HubSheet>;
  /** Called with a message that the page shows after the sheet was closed. */
  onNote: (note: string) => void;
}) {
  const { register, setup, moving, statement, panel } = useCell(open);
  const close = () => open.set({});
  return (
    <>
      <RegisterSheet mode={register ?? null} onClose={close} onNote={onNote} />
      <BudgetSetup visible={setup === true} onClose={close} onDone={onNote} />
      <MoveSheet target={moving ?? null} onClose={close} />
      <StatementSheet visible={statement === true} onClose={close} />
      <MoneyPanel
        visible={panel === true}
        onClose={close}
        onRegister={(mode) => open.set({ register: mode })}
      />
    </>
  );
}
