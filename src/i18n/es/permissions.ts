export const permissions = {
  notifications: {
    title: '¿Te aviso?',
    message: '{{reason}} Ahora tu móvil te preguntará si me dejas.',
    default_reason: 'Así no se te pasa nada importante.',
    allow: 'Sí, avísame',
    not_now: 'Ahora no',
    blockedTitle: 'Los avisos están bloqueados',
    blockedMessage: 'Para recibirlos, permítelos en los ajustes de {{brand}}.',
    blockedInBrowser: 'Para recibirlos, permítelos en los ajustes de esta página, junto a la dirección.',
    openSettings: 'Abrir ajustes',
  },
};
