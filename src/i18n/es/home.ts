export const home = {
  space: {
    title: 'Tu espacio',
    reorder: 'Reordenar',
    customize: 'Personalizar',
    add: 'Añadir un widget',
    widgets: 'Tus widgets',
    choose: 'Elige los módulos que quieres en tu Inicio.',
    remove: 'Quitar {{name}}',
  },
  widget: {
    done: '{{done}} de {{total}} hechos',
    more: 'Y {{count}} más',
    expand: 'Expandir {{name}}',
    collapse: 'Colapsar {{name}}',
    large: 'Ver grande: {{name}}',
  },
};
