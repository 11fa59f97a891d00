import { lineas, type Tema } from './respuesta';

const NO_ESTA_BIEN =
  /\b(triste|tristeza|deprimid[oa]|depresion|ansiedad|angustia(d[oa])?|llor(o|ar|ando)|me siento (muy |tan )?(mal|sol[oa])|suicid\w*|matarme|me quiero matar|(quiero|gustaria) morir(me)?|no quiero vivir|lastimarme|cortarme|me (estan? )?(peg|golpe|acos(?!t)|maltrat|amenaz)\w+|bull?ying|bulling|abus(o|an|aron) de mi)\b/;

/** Tells a student who isn't well at once with whom to talk, as the page about wellbeing does. */
export const APOYO: Tema = [
  NO_ESTA_BIEN,
  async () => ({
    respuesta: lineas(
      'Gracias por decirlo. No tienes que cargarlo a solas:',
      '- En tu escuela te escuchan tu tutor o tutora de grupo, orientación y trabajo social. [Pedir apoyo](/alumnos/ews-soporte.html)',
      '- A cualquier hora, la Línea de la Vida: **800 911 2000**. Es gratis.',
      '- Si tú o alguien más corre peligro, llama al **911**.',
      '[Salud y bienestar](/alumnos/salud-bienestar.html)',
    ),
  }),
];
