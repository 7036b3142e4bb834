export const tools = { title: 'x' };
