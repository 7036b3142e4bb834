/** The MET of an activity: how many times the energy of resting it takes. */
type Effort = { low: number; moderate: number; high: number };

/** Of a whole planned session, by its type. */
export const MET_TABLE: Record<string, Effort> = {
  walk: { low: 2.8, moderate: 3.5, high: 4.3 },
  run: { low: 7, moderate: 9.8, high: 11.5 },
  cycling: { low: 4, moderate: 6.8, high: 10 },
  swimming: { low: 5, moderate: 7, high: 9.8 },
  strength: { low: 3.5, moderate: 5, high: 6 },
  hiit: { low: 6, moderate: 8, high: 10 },
  yoga: { low: 2.3, moderate: 3, high: 4 },
  sports: { low: 4.5, moderate: 7, high: 9 },
  elliptical: { low: 4.6, moderate: 5.5, high: 7 },
  rowing: { low: 4.8, moderate: 7, high: 8.5 },
  other: { low: 3, moderate: 4.5, high: 6 },
};

export type ExerciseKind = 'strength' | 'cardio' | 'hiit' | 'mobility' | 'walk';

/** Of a single exercise, by its kind. */
export const EXERCISE_MET: Record<ExerciseKind, number> = {
  strength: 5,
  cardio: 8,
  hiit: 8,
  mobility: 2.5,
  walk: 3.5,
};

/** How long an exercise takes when nothing is said about it. */
export const USUAL_MINUTES: Record<ExerciseKind, number> = {
  strength: 5,
  cardio: 6,
  hiit: 6,
  mobility: 3,
  walk: 8,
};

/** What tells the kind of an exercise, in the singular; matched as whole words. */
export const EXERCISE_WORDS = {
  walk: 'caminata|caminar|caminando|andar|walk|walking|treadmill|cinta|caminadora|paseo',
  run: 'sprint|run|running|correr|corriendo|carrera|trote|trotar|jog|jogging',
  mobility:
    'estiramiento|estirar|movilidad|flexibilidad|stretch|stretching|mobility|cooldown|cool down|enfriamiento|enfriar|yoga|respiracion|breathing|foam|rodillo|calentamiento|warm|warmup|circulo|rotacion',
  cardio:
    'cardio|hiit|burpee|jack|climber|saltar|salto|jump|jumping|comba|cuerda|rope|sprint|correr|corriendo|carrera|run|running|trote|trotar|jog|jogging|remo|rowing|rower|bici|bicicleta|bike|cycling|spinning|eliptica|elliptical|eliptical|skater|high knee|rodillas al pecho|step|thruster|swing|natacion|nadar|swimming',
  /** These decide before the words of cardio: "triceps con cuerda" is done on a pulley, not with a skipping rope. */
  strength:
    'barra|barbell|mancuerna|dumbbell|polea|cable|disco|smith|trx|press|curl|peso muerto|deadlift|extension|jalon|pulldown|face pull|triceps|biceps|step up|zancada|lunge|remo invertido|inverted row|remo al menton|upright row',
} as const;
