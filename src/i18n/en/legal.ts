export const legal = {
  medicalDisclaimer:
    '{{brand}} gives guidance and doesn’t replace your doctor. If you have a condition, are pregnant or take medication, ask them first.',
};
