/** Reason and time of a student's pass out of the room, a `salidaTemporal`, unless the teacher chooses others. */
export const SALIDA_HABITUAL = { motivo: 'Sanitario', duracionSegundos: 8 * 60 };

export const MINUTOS_HABITUALES = SALIDA_HABITUAL.duracionSegundos / 60;
