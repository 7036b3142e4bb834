export const eventBudget = { title: '' };
