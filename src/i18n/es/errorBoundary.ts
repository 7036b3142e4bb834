export const errorBoundary = {
  title: 'Algo salió mal',
  body: 'Esta pantalla no se pudo mostrar. Tus datos están a salvo en tu teléfono.',
  reported: 'Ya nos ha llegado el aviso.',
  retry: 'Reintentar',
  update: 'Buscar una versión nueva',
};
