export const CIRCUITOS = 3;
/** Seconds of work and of rest. */
export const TRABAJO = 45;
export const DESCANSO = 15;

export const EJERCICIOS = [
  {
    nombre: '1. Sentadillas Profundas (Air Squats)',
    como: 'Pies al ancho de los hombros. Baja como si te sentaras en una silla, con los talones en el piso.',
  },
  {
    nombre: '2. Flexiones de Brazos (Push-ups)',
    como: 'Cuerpo recto y manos bajo los hombros. Si cuesta mucho, apoya las rodillas o hazlas contra la pared.',
  },
  {
    nombre: '3. Plancha Abdominal Isométrica (Plank)',
    como: 'Antebrazos en el piso, abdomen firme y cadera en línea. Sigue respirando; descansa cuando lo necesites.',
  },
  {
    nombre: '4. Zancadas Alternas (Lunges)',
    como: 'Da un paso largo y baja la rodilla de atrás sin golpearla. Luego cambia de pierna.',
  },
] as const;
