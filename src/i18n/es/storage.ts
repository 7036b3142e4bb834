export const storage = {
  refused:
    'No se pudieron guardar tus últimos cambios. Libera espacio y no cierres la app: lo seguiré intentando.',
  savedAfterAll: 'Listo: tus últimos cambios ya están guardados.',
};
