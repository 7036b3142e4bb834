export const meditation = { title: 'Meditación' };
