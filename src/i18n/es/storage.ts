export const storage = {
  refused:
    'No se pudieron guardar tus últimos cambios. Libera espacio y no cierres la app: lo seguiré intentando.',
  unreadable:
    'Ahora mismo no puedo leer tus datos. No los he tocado y lo sigo intentando. Si no aparecen, libera espacio y vuelve a abrir la app.',
  savedAfterAll: 'Listo: tus últimos cambios ya están guardados.',
};
