export const places = {
  notConfigured: 'Places can’t be searched for here yet.',
  badPoint: 'I don’t know where to look.',
  noQuery: 'Type what you’re looking for.',
  notFound: 'I can’t find that place.',
  nowhere: 'Tell me which city to look in.',
};
