export const registros = { title: 'Registros' };
