export const notifDiag = {
  testLockTitle: 'La prueba está en camino',
  testLockBody: 'Bloquea la pantalla: llegará en un minuto.',
  testOpenBody: 'Llegará en un minuto. Deja {{brand}} abierto.',
};
