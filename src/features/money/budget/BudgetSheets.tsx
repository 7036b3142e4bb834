/*
 * Mounts the sheets of the budget and the money section side by side and lets one shared cell
 * decide which of them shows. Each sheet takes its visibility or its content from its own field of
 * that cell, so opening one means writing an object with that field. Each write replaces the whole
 * object, so a sheet that leads to another closes itself with the same write that opens the next
 * one.
 */
import { useCallback } from 'react';
import type { Cell } from '#/core/cell';
import type { BudgetCategory } from '#/rules/money/record';
import { useCell } from '#/ui/useCell';
import { CopilotSheet } from '../copilot/CopilotSheet';
import { MoneyPanel } from '../hub/MoneyPanel';
import { ExpenseInboxSheet } from '../inbox/ExpenseInboxSheet';
import { type RegisterMode, RegisterSheet } from '../register/RegisterSheet';
import { BudgetSetup } from '../setup/BudgetSetup';
import { StatementSheet } from '../statement/StatementSheet';
import { AutoEntriesSheet } from './AutoEntriesSheet';
import { CategorySheet } from './CategorySheet';
import { MoveSheet, type MoveTarget } from './MoveSheet';

/** Which sheet is open over the budget or the money section, if any. */
export type BudgetSheet = {
  register?: RegisterMode;
  setup?: true;
  category?: BudgetCategory;
  /**
   * Set from what `CategorySheet` reports through `onMissing`: the category that lacks money and
   * by how much.
   */
  moving?: MoveTarget;
  plan?: true;
  statement?: true;
  auto?: true;
  inbox?: true;
  panel?: true;
};

export function BudgetSheets({
  open,
  income,
  onNote,
}: {
  open: Cell<BudgetSheet>;
  income: number;
  /** Called with a message that the page shows after the sheet was closed. */
  onNote: (note: string) => void;
}) {
  const { register, setup, category, moving, plan, statement, auto, inbox, panel } = useCell(open);
  // The empty object clears whichever field was set, so one callback serves all the sheets. It
  // keeps its identity as long as the cell is the same.
  const close = useCallback(() => open.set({}), [open]);
  return (
    <>
      <RegisterSheet mode={register ?? null} onClose={close} onNote={onNote} />
      <BudgetSetup visible={setup === true} onClose={close} onDone={onNote} />
      <CategorySheet
        category={category ?? null}
        income={income}
        onClose={close}
        onMissing={(key, overBy) => open.set({ moving: { key, overBy } })}
      />
      <MoveSheet target={moving ?? null} onClose={close} />
      <AutoEntriesSheet visible={auto === true} onClose={close} />
      <StatementSheet visible={statement === true} onClose={close} />
      <ExpenseInboxSheet visible={inbox === true} onClose={close} />
      <CopilotSheet visible={plan === true} onClose={close} />
      <MoneyPanel
        visible={panel === true}
        onClose={close}
        onRegister={(mode) => open.set({ register: mode })}
      />
    </>
  );
}
