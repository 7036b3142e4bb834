export const meditation = { title: 'Meditation' };
