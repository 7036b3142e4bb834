// @vitest-environment jsdom
import 'fake-indexeddb/auto';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { afterEach, expect, test } from 'vitest';
import type { Debt } from '#/rules/money/record';
import { AppProvider } from '#/state/app';
import { running } from '#/state/running';
import { DebtSheet } from './DebtSheet';

// Without unmounting, the second case would find two fields called "Nombre", and getByRole throws
// when there is more than one match.
afterEach(cleanup);

const owed: Debt = {
  id: 'd',
  name: 'Coche',
  balance: 1000,
  aprPct: 5,
  minPayment: 100,
  dueDay: null,
  payments: [],
};

// The name typed here has to survive together with the other window's balance of 900. A debt
// deleted there comes back on saving, with the 1000 the form last knew.
test.each([
  ['paid', [{ ...owed, balance: 900 }], 900],
  ['deleted', [], 1000],
])('a debt that is %s in another window while its name is changed', async (_, elsewhere, balance) => {
  const { state, store } = running;
  await store.load('debts');
  state.setDebts([owed]);
  render(
    <SafeAreaInsetsContext.Provider value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <DebtSheet of={owed} onClose={() => {}} onScan={() => {}} />
    </SafeAreaInsetsContext.Provider>,
    { wrapper: AppProvider },
  );
  // Typed before the other window's change, so the form already holds an unsaved edit when the
  // debts change beneath it.
  fireEvent.change(screen.getByRole('textbox', { name: 'Nombre' }), { target: { value: 'Coche rojo' } });
  act(() => state.setDebts(elsewhere));
  await waitFor(() => {
    fireEvent.click(screen.getByRole('button', { name: 'Guardar' }));
    expect(state.debts).toMatchObject([{ name: 'Coche rojo', balance }]);
  });
});
