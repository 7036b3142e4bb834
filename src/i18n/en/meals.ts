export const meals = {
  mealType: {
    breakfast: 'Breakfast',
    snack: 'Morning snack',
    lunch: 'Lunch',
    snack2: 'Afternoon snack',
    dinner: 'Dinner',
  },
  template: {
    oatmeal: { name: 'Oatmeal with banana', ingredients: 'oats, banana, milk, cinnamon' },
    arepa: { name: 'Arepa with cheese and egg', ingredients: 'corn flour, cheese, egg' },
    chickenSalad: { name: 'Chicken salad', ingredients: 'chicken, lettuce, tomato, avocado, olive oil' },
    pestoPasta: { name: 'Pesto pasta', ingredients: 'pasta, basil, parmesan cheese, olive oil' },
    veggieSoup: { name: 'Vegetable soup', ingredients: 'carrot, zucchini, celery, onion, potato' },
    riceBeans: { name: 'Rice and beans', ingredients: 'rice, beans, onion, garlic, cumin' },
  },
};
