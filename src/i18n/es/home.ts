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
  search: {
    open: 'Buscar funciones',
    label: 'Buscar funciones',
    placeholder: 'Buscar funciones…',
    byArea: 'Explora por área',
    new: 'Nuevo en {{brand}}',
    count_one: '{{count}} función',
    count_other: '{{count}} funciones',
    none: 'No se encontraron funciones',
    noneHint: 'Prueba con otra palabra — o explora por área abajo.',
  },
  widget: {
    done: '{{done}} de {{total}} hechos',
    more: 'Y {{count}} más',
    expand: 'Expandir {{name}}',
    collapse: 'Colapsar {{name}}',
    large: 'Ver grande: {{name}}',
  },
};
