export const notifDiag = {
  testLockTitle: 'The test is on its way',
  testLockBody: 'Lock your screen: it will arrive in a minute.',
  testOpenBody: 'It will arrive in a minute. Keep {{brand}} open.',
};
