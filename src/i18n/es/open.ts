export const open = {
  call: {
    title: 'No se puede llamar desde aquí',
    body: 'Marca tú el número: {{what}}',
  },
  map: {
    title: 'No se abre el mapa',
    body: 'Este dispositivo no tiene con qué abrirlo. Busca «{{what}}» en tu mapa.',
  },
  link: {
    title: 'No se abre la página',
    body: 'La dirección no funciona en este dispositivo: {{what}}',
  },
  mail: {
    title: 'No hay con qué escribir correos',
    body: 'Escribe desde donde puedas a {{what}}',
  },
};
