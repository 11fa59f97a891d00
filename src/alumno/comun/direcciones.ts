export const AL_INICIO = { href: '/alumnos/dashboard.html', ayuda: 'Volver al dashboard del alumno' };
