export const legal = {
  medicalDisclaimer:
    '{{brand}} orienta, no sustituye a tu médico. Si tienes una enfermedad, estás embarazada o tomas medicación, consúltalo antes.',
};
