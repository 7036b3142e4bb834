export const dayTimeline = {
  atWork: 'En el trabajo',
  clash: 'Se cruza con {{title}}',
  actions: {
    complete: 'Hecho',
    again: 'Pendiente',
    edit: 'Editar',
    move: 'Mover',
    delete: 'Eliminar',
  },
  freeFrom: 'Libre de {{from}} a {{to}}',
  idea: '{{title}}, a las {{time}}',
  somethingElse: 'Otra cosa',
  fits: 'Cabe: {{things}}',
};
