export const kit = {
  search: 'Buscar',
  closeSearch: 'Cerrar la búsqueda',
  takeOff: 'Quitar filtro: {{label}}',
  clear: 'Quitar',
  choose: 'Elegir',
  send: 'Enviar',
  wouldDo: 'Esto es lo que haría',
  confirm: 'Confirmar {{count}}',
  discard: 'Descartar',
};
