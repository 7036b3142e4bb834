export const arranging = {
  hint: 'Arrastra para reordenar; toca el ojo para mostrar u ocultar.',
  auto: 'Orden automático por uso',
  autoOn: 'Lo que más usas sube solo. Si arrastras una tarjeta, manda tu orden.',
  autoOff: 'Apagado: manda el orden que tú pongas. Enciéndelo para que vuelva a ordenarse solo.',
  manual:
    'Orden manual activado: verás las tarjetas como las dejaste. El orden automático queda apagado hasta que lo enciendas.',
  always: 'Siempre visible',
  pinned: 'Fijado: no se mueve',
  pin: 'Fijar aquí',
  unpin: 'Soltar el pin',
  show: 'Mostrar',
  hide: 'Ocultar',
};
