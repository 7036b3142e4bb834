export const kit = {
  search: 'Buscar',
  closeSearch: 'Cerrar la búsqueda',
  takeOff: 'Quitar filtro: {{label}}',
  choose: 'Elegir',
};
