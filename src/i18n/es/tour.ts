export const tour = {
  step: 'Paso {{current}} de {{total}}',
  start: 'Empezar',
  hub: {
    title: 'Cómo funciona {{brand}}',
    subtitle: '{{count}} visitas guiadas · {{steps}} pasos · repítelas cuando quieras',
    all: 'Ver todo seguido ({{duration}})',
    length_one: '{{count}} paso · {{duration}}',
    length_other: '{{count}} pasos · {{duration}}',
    seen: 'Vista',
    names: {
      welcome: 'Visión general',
      inicio: 'Inicio',
      miplan: 'Mi Plan',
      economia: 'Economía',
      bienestar: 'Bienestar',
      fan: 'Accesos rápidos',
    },
  },
};
