/** What the backend may say: the kind of thing, and nothing of what the user wrote. */
export const remotePush = {
  text: {
    med: { title: 'Hora de tu toma', body: 'Abre {{brand}} y márcala cuando la tomes.' },
    fasting: { title: 'Tu ayuno', body: 'Hay novedades. Ábrelo para ver cómo vas.' },
    agenda: { title: 'En tu agenda', body: 'Empieza algo que tenías apuntado.' },
    registro: { title: 'Tu registro', body: 'Es buen momento para anotarlo.' },
    budgetlog: { title: 'El dinero de hoy', body: '¿Has gastado o cobrado algo? Apúntalo en un momento.' },
    pet: { title: 'Tu mascota te necesita', body: 'Toca su medicina o su cuidado.' },
    reminder: { title: 'Recordatorio', body: 'Tienes algo pendiente.' },
    plan: { title: 'Tu plan', body: 'Hoy toca un paso más.' },
    selfcare: { title: 'Un momento para ti', body: 'Tu rutina te espera.' },
    water: { title: 'Un vaso de agua', body: 'Bebe y apúntalo.' },
    reflection: { title: 'Tu reflexión', body: 'Está lista para escucharla.' },
  },
};
