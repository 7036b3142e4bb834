export const budget = {
  cat: {
    comida: 'Food',
    hogar: 'Home',
    servicios: 'Utilities',
    transporte: 'Transport',
    ocio: 'Leisure',
    ropa: 'Clothing',
    salud: 'Health',
    ahorro: 'Savings',
    educacion: 'Education',
    otros: 'Other',
  },
  log: {
    expense: 'Expense',
    income: 'Income',
    category: 'Category',
    source: 'Source',
    note: 'Note',
    many: '{{count}} movements noted',
  },
  notif: {
    primeReason: 'So I can tell you when a category goes over its limit.',
    overLimitTitle: 'You went over the limit',
    overLimitBody: '{{label}} has spent more than you gave it this month.',
  },
  income: {
    src: {
      salary: 'Salary',
      extra: 'Extra',
      freelance: 'Own work',
      sale: 'Sale',
      gift: 'Gift',
      refund: 'Refund',
      interest: 'Interest',
      other: 'Other',
    },
  },
  subs: {
    trial: '{{label}}: trial over? check whether you keep it',
    stale_one: '{{label}}: no charge since yesterday — are you still paying for it?',
    stale_other: '{{label}}: no charge for {{count}} days — are you still paying for it?',
    renew_one: '{{label}}: renews in ~1 day',
    renew_other: '{{label}}: renews in ~{{count}} days',
  },
  method: {
    '50-30-20': {
      title: '50/30/20 template',
      why: 'Start simple: 50% needs, 30% wants, 20% savings — recalibrated on your real spending.',
    },
    'lowest-month-buffer': {
      title: 'Lowest-month + buffer',
      why: 'With irregular income, budget on your LOWEST month and keep a 1-month buffer; extra from good months goes to savings.',
    },
    'zero-based': {
      title: 'Every dollar a job',
      why: 'To crush debt or save aggressively: assign every dollar to a category until zero is left. Full control.',
    },
    'values-based': {
      title: 'Values-based',
      why: 'Spend generously on what truly matters and cut the rest guilt-free. Motivation that lasts.',
    },
    'anti-budget': {
      title: 'Anti-budget',
      why: 'If you hate tracking: automate savings/debt FIRST and spend the rest guilt-free.',
    },
    payYourselfFirst:
      'On top of your method: automate 1 savings transfer the moment you get paid (saves ~13% more per year).',
  },
  ladder: {
    colchon_min: {
      title: 'Minimum cushion',
      action: 'Build your minimum cushion (~1 month of essential expenses or your highest deductible).',
      why: 'First of all, a mini-fund so a surprise does not send you to the credit card.',
    },
    match: {
      title: "Employer's free match",
      action: 'Capture the free employer/pension match (free money).',
      why: "It's an instant 50–100% return — don't leave it on the table.",
    },
    deuda_cara: {
      title: 'Expensive debt',
      action: 'Eliminate your high-interest debt.',
      why: 'Your most expensive money: no return beats what you pay on cards.',
    },
    emergencia: {
      title: 'Emergency fund',
      action: 'Complete your emergency fund (3–6 months; 9–12 if self-employed or single income).',
      why: 'The buffer that protects you without going back into debt.',
    },
    fiscal: {
      title: 'Tax-advantaged account',
      action: 'Contribute to your local tax-advantaged account (Roth/IRA/HSA or equivalent).',
      why: 'Let the tax benefit work for you long term.',
    },
    inversion: {
      title: 'Hyper-accumulation',
      action: 'Invest ≥25% of your income.',
      why: 'The threshold that truly accelerates financial independence.',
    },
    metas_futuras: {
      title: 'Future goals',
      action: 'Pre-fund your goals (education, home, personal objectives).',
      why: 'With a solid base, get ahead of what is coming, stress-free.',
    },
    deuda_barata: {
      title: 'Cheap debt',
      action: 'Pay off your low-interest debt (mortgage).',
      why: 'The last step: reach retirement debt-free.',
    },
    done: {
      title: 'Solid financial base',
      action: 'You are ahead: keep investing and growing your goals.',
      why: 'You have cleared the whole financial order of operations.',
    },
  },
  strategy: {
    neverShrinks:
      'What you pay does not cover the interest, so the debt never shrinks. Pay more each month or negotiate a lower rate.',
    none: 'No active debts: nothing to attack for now.',
    avalancheEven:
      'Avalanche: attack your highest interest first — the mathematically optimal route (here both cost about the same in interest).',
    avalanche: 'Avalanche: attack your highest interest first and save ~{{saved}} in interest vs snowball.',
    manySmall: 'Snowball: you have several small debts — clearing them fast gives wins that keep momentum.',
    snowball: 'Snowball: early wins keep you motivated; the extra interest cost is small here.',
  },
  plan: {
    unnamedGoal: 'Goal',
    unnamedSub: 'Subscription',
    starter: {
      title: 'Build a starter cushion',
      detail: 'Aim for ~1 month of expenses ({{expenses}}). Put your {{surplus}}/mo surplus here first.',
      detailTight:
        'Aim for ~1 month of expenses ({{expenses}}). Nothing is left over each month yet: first trim an expense or raise an income.',
    },
    killDebt: {
      title: 'Attack your most expensive debt',
      detail_one: "{{name}} at {{rate}}% APR. With {{amount}}/mo extra you're debt-free in ~1 month.",
      detail: "{{name}} at {{rate}}% APR. With {{amount}}/mo extra you're debt-free in ~{{months}} months.",
      detailOpen:
        '{{name}} at {{rate}}% APR — your most expensive money. As soon as your cushion is set, send every extra dollar here.',
    },
    emergency: {
      title: 'Fill your emergency fund',
      detail_one: 'Target {{target}} (3 months). You have ~1 month saved.',
      detail: 'Target {{target}} (3 months). You have ~{{months}} months saved.',
    },
    goal: {
      title: 'Save for {{name}}',
      detail_one: '{{monthly}}/mo to reach {{target}} in 1 month.',
      detail: '{{monthly}}/mo to reach {{target}} in {{months}} months.',
    },
    subs: {
      title: 'Review your subscriptions',
      detail_one: "You pay {{total}}/mo for 1 subscription. Cancel it if you don't use it.",
      detail: "You pay {{total}}/mo across {{count}} subscriptions. Cancel what you don't use.",
    },
    note: {
      tight:
        'Your income and expenses are tight right now. Let us find small wins — review subscriptions first.',
      starter: 'First a small safety cushion, then we attack everything else.',
      killDebt: 'Your costly debt is the priority — every extra dollar there saves you the most.',
      emergency: 'No costly debt — now build your full emergency fund.',
      goals: 'Solid base! You are saving {{pct}}% — let us grow your goals.',
    },
  },
  action: {
    netWorthNegative: 'Go to debts',
    cashflowDeficit: 'Open my budget',
    tripGoal: 'Trip to {{place}}',
    tripPayment: 'Savings: trip to {{place}}',
    emergencyGoal: 'Emergency fund',
    surplusGoal: 'Monthly savings',
    tripSavingNeeded: 'Create trip fund',
    goalBehind: 'Boost this goal',
    fundEmergency: 'Start this fund',
    moveSurplus: 'Save my surplus',
    cutSubscriptions: 'Review subscriptions',
    priceIncrease: 'Review subscriptions',
    attackDebt: 'Go to debts',
    idleCashInflation: 'Review my accounts',
    staleAccounts: 'Update my accounts',
    coupleShared: 'Open couple finances',
    cashflowRunOut: 'Open my budget',
  },
  suggest: {
    cashflowRunOut: {
      title: 'At this pace your income runs out on day {{day}}',
      detail: 'The month would end {{amount}} short. See where it goes.',
    },
    cashflowDeficit: {
      title: 'You spend more than you earn',
      detail: 'An ordinary month costs {{amount}} more than comes in.',
    },
    attackDebt: {
      title: '{{name}} costs you {{rate}}% a year',
      detail: 'That is about {{amount}} of interest a year. Pay off all you can.',
    },
    fundEmergency: {
      title: 'Build up your emergency fund',
      detail: 'You are {{amount}} short of three months of expenses.',
    },
    goalBehind: {
      title: '{{name}} is behind',
      detail: 'With {{amount}} a month you get there in time.',
    },
    tripSavingNeeded: {
      title: 'Save for your trip to {{name}}',
      detail: 'It is {{days}} days away and costs {{amount}}.',
    },
    priceIncrease: {
      title: '{{name}} went up by {{pct}}%',
      detail: 'That is {{amount}} more each time. Is it still worth it?',
    },
    cutSubscriptions: {
      title: 'Review your subscriptions',
      detail: 'You pay {{amount}} a month. Do you use them all?',
    },
    netWorthNegative: {
      title: 'You owe more than you own',
      detail: 'You are {{amount}} away from zero. Every payment brings you closer.',
    },
    idleCashInflation: {
      title: 'Your idle money is losing value',
      detail: 'Inflation takes about {{amount}} a year from what you keep beyond your needs.',
    },
    staleAccounts: {
      title: 'Update your accounts',
      detail: 'The balance of {{name}} is {{days}} days old.',
    },
    coupleShared: {
      title: 'You two have shared expenses to settle',
      detail: 'They add up to {{amount}}. See who owes whom.',
    },
    moveSurplus: {
      title: 'Put what is left to work',
      detail: 'An ordinary month leaves you about {{amount}}.',
    },
  },
  insight: {
    overdraftRisk: 'If you go on like this, the month ends {{amount}} below your income.',
    teQuedaNeg: 'You are {{amount}} short for the rest of the month.',
    teQueda: 'You have {{amount}} left for the rest of the month.',
    catFired: '{{name}} is far above its usual: {{amount}} this month.',
    dtiCrit: 'Your debts take {{pct}}% of your income. That is too much: bring one down soon.',
    dtiHigh: 'Your debts take {{pct}}% of your income. Do not add another one for now.',
    emergencyLow_one: 'Your emergency fund covers ~1 month. Aim for three full ones.',
    emergencyLow_other: 'Your emergency fund covers ~{{count}} months. Aim for three full ones.',
    savingsLow: 'You save {{pct}}% of your income. A little more would change your year.',
    subsShock: 'Your subscriptions cost {{amount}} a year.',
  },
  headline: {
    overdraftRisk: 'At this pace the month ends {{amount}} short.',
    overspend: 'You have spent {{amount}} more than came in this month.',
    teQuedaNeg: 'With the bills still to pay you end up {{amount}} short.',
    debtApr: '{{name}} charges you {{rate}}% a year. It is your most expensive money.',
    goalBehind: '{{name}} is behind: {{amount}} a month gets you there.',
    subsUnused_one: 'You pay {{amount}} a month for a subscription you do not use.',
    subsUnused_other: 'You pay {{amount}} a month for {{count}} subscriptions you do not use.',
    coupleOwes: 'You owe your partner {{amount}}.',
    coupleOwesMe: 'Your partner owes you {{amount}}.',
    teQueda: 'You have {{amount}} left this month, with the bills already counted.',
  },
};
