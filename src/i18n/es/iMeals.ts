export const iMeals = {
  macro: {
    yourMacros: 'Tus macros de hoy',
    estimatedTag: 'aprox.',
    yourMacrosNoTarget: 'Con tu peso y tu altura te digo cuánto te conviene.',
    of: 'de {{goal}}',
  },
  legend: {
    title: 'Qué dicen estas letras',
    carbs: 'Pan, pasta, fruta, legumbres: energía para moverte.',
    protein: 'Carne, pescado, huevos, legumbres: para tus músculos.',
    fat: 'Aceite, frutos secos, pescado azul: para todo lo demás.',
    netCarbs: 'Los carbohidratos sin la fibra.',
  },
};
