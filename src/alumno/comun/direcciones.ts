/** Link back to the dashboard, which pages of the menu have. */
export const AL_INICIO = { href: '/alumnos/dashboard.html', ayuda: 'Volver al dashboard del alumno' };
