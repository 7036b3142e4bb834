export const mealsVoice = {
  btn: {
    tellMe: 'Cuéntame qué cambio',
    adjustPlan: 'Cambiar mi semana',
    adjusting: 'Cambiando tu semana…',
  },
  planTitle: 'Semana a tu gusto',
  modal: {
    title: 'Cuéntame qué cambio',
    lead: 'Dilo como se lo dirías a quien cocina. La semana nueva ocupa el sitio de la que hay; un toque la devuelve.',
  },
  field: { label: 'Lo que quieres', placeholder: 'Más pescado, nada frito y cenas ligeras' },
  notes: { title: 'Un consejo' },
  empty: { title: 'Aún no has dicho nada', body: 'Escribe o dicta qué te gustaría comer.' },
};
