export const permissions = {
  notifications: {
    title: '¿Te aviso?',
    message: '{{reason}} Ahora verás la pregunta del sistema.',
    default_reason: 'Así no se te pasa nada importante.',
    allow: 'Sí, avísame',
    not_now: 'Ahora no',
    blockedTitle: 'Sin avisos no puedo recordártelo',
    blockedMessage: 'Cuando quieras, permítelos en los ajustes de {{brand}}.',
    blockedInBrowser: 'Cuando quieras, permítelos en los ajustes de esta página, junto a la dirección.',
    openSettings: 'Abrir ajustes',
  },
};
