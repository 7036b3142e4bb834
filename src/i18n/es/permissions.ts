export const permissions = {
  location: {
    title: 'Usar tu ubicación',
    message:
      '{{brand}} la usa mientras tienes la app abierta, para enseñarte el tiempo y lo que tienes cerca. No la guarda en sus servidores. Para calcular precios o un plan, la IA conoce tu ciudad y nombres de sitios cercanos.',
    allow: 'Continuar',
    blockedTitle: 'Tu ubicación está bloqueada',
    blocked: 'Permítela en los ajustes de {{brand}} y podré decirte qué tiempo hace y qué tienes cerca.',
    blockedInBrowser:
      'Permítela en los ajustes de esta página, junto a la dirección, y podré decirte qué tiempo hace y qué tienes cerca.',
    openSettings: 'Abrir ajustes',
  },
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
