export const places = {
  notConfigured: 'Aquí todavía no se pueden buscar sitios.',
  badPoint: 'No sé dónde buscar.',
  noQuery: 'Escribe qué buscas.',
  notFound: 'No encuentro ese lugar.',
  nowhere: 'Dime en qué ciudad busco.',
};
