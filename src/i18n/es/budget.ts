export const budget = {
  cat: {
    comida: 'Comida',
    hogar: 'Hogar',
    servicios: 'Servicios',
    transporte: 'Transporte',
    ocio: 'Ocio',
    ropa: 'Ropa',
    salud: 'Salud',
    ahorro: 'Ahorro',
    educacion: 'Educación',
    otros: 'Otros',
  },
  log: {
    expense: 'Gasto',
    income: 'Ingreso',
    category: 'Categoría',
    source: 'Fuente',
    note: 'Nota',
    many: '{{count}} movimientos apuntados',
  },
  notif: {
    primeReason: 'Así te aviso cuando una categoría pase de su límite.',
    overLimitTitle: 'Te pasaste del límite',
    overLimitBody: '{{label}} ya gastó más de lo que le diste este mes.',
  },
  income: {
    src: {
      salary: 'Sueldo',
      extra: 'Extra',
      freelance: 'Trabajo propio',
      sale: 'Venta',
      gift: 'Regalo',
      refund: 'Devolución',
      interest: 'Intereses',
      other: 'Otro',
    },
  },
  subs: {
    trial: '{{label}}: ¿fin de prueba? revisa si la conservas',
    stale_one: '{{label}}: sin cargo desde ayer — ¿sigues pagándola?',
    stale_other: '{{label}}: sin cargo hace {{count}} días — ¿sigues pagándola?',
    renew_one: '{{label}}: se renueva en ~1 día',
    renew_other: '{{label}}: se renueva en ~{{count}} días',
  },
  method: {
    '50-30-20': {
      title: 'Plantilla 50/30/20',
      why: 'Empieza simple: 50% necesidades, 30% deseos, 20% ahorro — y lo recalibramos sobre tu gasto real.',
    },
    'lowest-month-buffer': {
      title: 'Mes más bajo + colchón',
      why: 'Con ingreso irregular, presupuesta sobre tu mes MÁS BAJO y guarda un colchón de 1 mes; el exceso de los meses buenos va al ahorro.',
    },
    'zero-based': {
      title: 'Cada dólar con un trabajo',
      why: 'Para salir de deuda o ahorrar agresivo: asigna cada dólar a una categoría hasta que sobre cero. Control total.',
    },
    'values-based': {
      title: 'Por valores',
      why: 'Gasta generoso en lo que de verdad te importa y recorta el resto sin culpa. Motivación que se sostiene.',
    },
    'anti-budget': {
      title: 'Anti-presupuesto',
      why: 'Si odias rastrear: automatiza el ahorro/deuda PRIMERO y gasta el resto sin culpa.',
    },
    payYourselfFirst:
      'Encima de tu método: automatiza 1 transferencia de ahorro apenas cobras (ahorra ~13% más al año).',
  },
  ladder: {
    colchon_min: {
      title: 'Colchón mínimo',
      action: 'Junta tu colchón mínimo (≈1 mes de gastos esenciales o tu deducible más alto).',
      why: 'Antes de nada, un mini-fondo para no recurrir a la tarjeta ante un imprevisto.',
    },
    match: {
      title: 'Aporte gratis del empleador',
      action: 'Capta el aporte gratis del empleador/pensión (dinero gratis).',
      why: 'Es un retorno instantáneo del 50–100%: no lo dejes en la mesa.',
    },
    deuda_cara: {
      title: 'Deuda cara',
      action: 'Elimina tu deuda de alto interés.',
      why: 'Tu dinero más caro: ningún interés supera lo que pagas en tarjetas.',
    },
    emergencia: {
      title: 'Fondo de emergencia',
      action: 'Completa tu fondo de emergencia (3–6 meses; 9–12 si autónomo o ingreso único).',
      why: 'El colchón que te protege sin volver a endeudarte.',
    },
    fiscal: {
      title: 'Cuenta con ventaja fiscal',
      action: 'Aporta a tu cuenta con ventaja fiscal local (Roth/IRA/HSA o equivalente).',
      why: 'Deja que el beneficio fiscal trabaje por ti a largo plazo.',
    },
    inversion: {
      title: 'Hiperacumulación',
      action: 'Invierte ≥25% de tu ingreso.',
      why: 'El umbral que acelera de verdad tu independencia financiera.',
    },
    metas_futuras: {
      title: 'Metas futuras',
      action: 'Prepaga tus metas (educación, vivienda, objetivos personales).',
      why: 'Con la base sólida, adelanta lo que viene sin estrés.',
    },
    deuda_barata: {
      title: 'Deuda barata',
      action: 'Paga tu deuda de bajo interés (hipoteca).',
      why: 'El último paso: llegar al retiro sin deudas.',
    },
    done: {
      title: 'Base financiera sólida',
      action: 'Vas por delante: sigue invirtiendo y haciendo crecer tus metas.',
      why: 'Cumpliste toda la escalera del orden financiero de operaciones.',
    },
  },
  strategy: {
    neverShrinks:
      'Lo que pagas no cubre los intereses, así que la deuda no baja. Sube la cuota o negocia un interés menor.',
    none: 'Sin deudas activas: nada que atacar por ahora.',
    avalancheEven:
      'Avalancha: ataca primero tu interés más alto — es la ruta matemáticamente óptima (aquí ambas cuestan casi lo mismo en interés).',
    avalanche:
      'Avalancha: ataca primero tu interés más alto y ahorra ~{{saved}} en intereses frente a la bola de nieve.',
    manySmall:
      'Bola de nieve: tienes varias deudas pequeñas — liquidarlas rápido te da victorias que sostienen el impulso.',
    snowball:
      'Bola de nieve: las victorias tempranas mantienen la motivación; el sobrecosto de interés es pequeño aquí.',
  },
  plan: {
    unnamedGoal: 'Meta',
    unnamedSub: 'Suscripción',
    starter: {
      title: 'Junta tu colchón inicial',
      detail: 'Apunta a ~1 mes de gastos ({{expenses}}). Mete aquí primero tu superávit de {{surplus}}/mes.',
      detailTight:
        'Apunta a ~1 mes de gastos ({{expenses}}). Ahora no te sobra nada al mes: primero recorta un gasto o sube un ingreso.',
    },
    killDebt: {
      title: 'Ataca tu deuda más cara',
      detail_one: '{{name}} al {{rate}}% de interés. Con {{amount}}/mes extra quedas libre en ~1 mes.',
      detail: '{{name}} al {{rate}}% de interés. Con {{amount}}/mes extra quedas libre en ~{{months}} meses.',
      detailOpen:
        '{{name}} al {{rate}}% — tu dinero más caro. En cuanto tengas tu colchón, manda aquí cada dólar extra.',
    },
    emergency: {
      title: 'Completa tu fondo de emergencia',
      detail_one: 'Objetivo {{target}} (3 meses). Tienes ~1 mes ahorrado.',
      detail: 'Objetivo {{target}} (3 meses). Tienes ~{{months}} meses ahorrados.',
    },
    goal: {
      title: 'Ahorra para {{name}}',
      detail_one: '{{monthly}}/mes para llegar a {{target}} en 1 mes.',
      detail: '{{monthly}}/mes para llegar a {{target}} en {{months}} meses.',
    },
    subs: {
      title: 'Revisa tus suscripciones',
      detail_one: 'Pagas {{total}}/mes en 1 suscripción. Cancélala si no la usas.',
      detail: 'Pagas {{total}}/mes en {{count}} suscripciones. Cancela lo que no usas.',
    },
    note: {
      tight:
        'Tu ingreso y gastos están justos por ahora. Busquemos victorias pequeñas — empieza revisando suscripciones.',
      starter: 'Primero un colchón de seguridad, luego atacamos todo lo demás.',
      killDebt: 'Tu deuda cara es la prioridad — cada dólar extra ahí es el que más te ahorra.',
      emergency: 'Sin deuda cara — ahora a construir tu fondo de emergencia completo.',
      goals: '¡Base sólida! Ahorras {{pct}}% — hagamos crecer tus metas.',
    },
  },
  action: {
    netWorthNegative: 'Ir a mis deudas',
    cashflowDeficit: 'Abrir mi presupuesto',
    tripGoal: 'Viaje a {{place}}',
    tripPayment: 'Ahorro: viaje a {{place}}',
    emergencyGoal: 'Fondo de emergencia',
    surplusGoal: 'Ahorro mensual',
    tripSavingNeeded: 'Crear fondo del viaje',
    goalBehind: 'Subir el aporte',
    fundEmergency: 'Crear este fondo',
    moveSurplus: 'Ahorrar mi superávit',
    cutSubscriptions: 'Revisar suscripciones',
    priceIncrease: 'Revisar suscripciones',
    attackDebt: 'Ir a mis deudas',
    idleCashInflation: 'Revisar mis cuentas',
    staleAccounts: 'Actualizar mis cuentas',
    coupleShared: 'Abrir finanzas en pareja',
    cashflowRunOut: 'Abrir mi presupuesto',
  },
  suggest: {
    cashflowRunOut: {
      title: 'A este ritmo, tu ingreso se acaba el día {{day}}',
      detail: 'El mes terminaría {{amount}} por debajo. Mira en qué se va.',
    },
    cashflowDeficit: {
      title: 'Gastas más de lo que ganas',
      detail: 'Un mes normal te cuesta {{amount}} más de lo que ingresas.',
    },
    attackDebt: {
      title: '{{name}} te cuesta un {{rate}}% al año',
      detail: 'Son unos {{amount}} de intereses al año. Abónale todo lo que puedas.',
    },
    fundEmergency: {
      title: 'Refuerza tu fondo de emergencia',
      detail: 'Te faltan {{amount}} para cubrir tres meses de gastos.',
    },
    goalBehind: {
      title: '{{name}} va con retraso',
      detail: 'Con {{amount}} al mes llegas a tiempo.',
    },
    tripSavingNeeded: {
      title: 'Ahorra para tu viaje a {{name}}',
      detail: 'Faltan {{days}} días y cuesta {{amount}}.',
    },
    priceIncrease: {
      title: '{{name}} subió un {{pct}}%',
      detail: 'Son {{amount}} más en cada cargo. ¿Te sigue compensando?',
    },
    cutSubscriptions: {
      title: 'Revisa tus suscripciones',
      detail: 'Pagas {{amount}} al mes. ¿Las usas todas?',
    },
    netWorthNegative: {
      title: 'Debes más de lo que tienes',
      detail: 'Te separan {{amount}} del cero. Cada pago te acerca.',
    },
    idleCashInflation: {
      title: 'Tu dinero parado pierde valor',
      detail: 'La inflación se lleva unos {{amount}} al año de lo que te sobra en cuentas.',
    },
    staleAccounts: {
      title: 'Actualiza tus cuentas',
      detail: 'El saldo de {{name}} es de hace {{days}} días.',
    },
    coupleShared: {
      title: 'Hay gastos compartidos sin saldar',
      detail: 'Suman {{amount}}. Mira quién le debe a quién.',
    },
    moveSurplus: {
      title: 'Pon a trabajar lo que te sobra',
      detail: 'Te quedan unos {{amount}} en un mes normal.',
    },
  },
  insight: {
    overdraftRisk: 'Si sigues así, el mes termina {{amount}} por debajo de tu ingreso.',
    teQuedaNeg: 'Te faltan {{amount}} para cubrir lo que queda de mes.',
    teQueda: 'Te quedan {{amount}} para el resto del mes.',
    catFired: '{{name}} va muy por encima de lo habitual: {{amount}} este mes.',
    dtiCrit: 'Tus deudas se llevan el {{pct}}% de tu ingreso. Es demasiado: baja una cuanto antes.',
    dtiHigh: 'Tus deudas se llevan el {{pct}}% de tu ingreso. No sumes otra por ahora.',
    emergencyLow_one: 'Tu fondo de emergencia cubre ~1 mes. Apunta a tres completos.',
    emergencyLow_other: 'Tu fondo de emergencia cubre ~{{count}} meses. Apunta a tres completos.',
    savingsLow: 'Ahorras el {{pct}}% de tu ingreso. Un poco más ya cambia el año.',
    subsShock: 'Tus suscripciones cuestan {{amount}} al año.',
  },
  headline: {
    overdraftRisk: 'A este ritmo, el mes termina {{amount}} corto.',
    overspend: 'Has gastado {{amount}} más de lo que entró este mes.',
    teQuedaNeg: 'Con los pagos que faltan, te faltan {{amount}}.',
    debtApr: '{{name}} te cobra un {{rate}}% al año. Es tu dinero más caro.',
    goalBehind: '{{name}} va con retraso: con {{amount}} al mes llegas.',
    subsUnused_one: 'Pagas {{amount}} al mes por una suscripción que no usas.',
    subsUnused_other: 'Pagas {{amount}} al mes por {{count}} suscripciones que no usas.',
    coupleOwes: 'Le debes {{amount}} a tu pareja.',
    coupleOwesMe: 'Tu pareja te debe {{amount}}.',
    teQueda: 'Te quedan {{amount}} este mes, con los pagos ya contados.',
  },
};
