// Talks and channels that more than one page recommends.
import { urlDeCanal, type Video } from './video';

export const APRENDER_A_APRENDER: Video = {
  videoId: 'O96fE1E-rf8',
  titulo: 'Aprender a aprender',
  canal: 'TEDx Talks · Barbara Oakley',
  duracion: '17:50',
  desc: 'Reprobaba matemáticas y hoy da clases de ingeniería. Cuenta qué cambió en su manera de estudiar.',
};

export const PROCRASTINAR: Video = {
  videoId: 'arj7oStGLkU',
  titulo: 'En la mente de un maestro procrastinador',
  canal: 'TED · Tim Urban',
  duracion: '14:04',
  desc: 'Por qué dejamos todo para el final, contado con dibujos y mucho humor.',
};

export const TECNICA_FEYNMAN: Video = {
  videoId: 'tkm0TNFzIeg',
  titulo: 'La técnica Feynman',
  canal: 'Sprouts',
  duracion: '2:02',
  desc: 'Explica un tema con palabras sencillas y verás qué te falta entender. Dos minutos.',
};

export const CEREBRO_QUE_CAMBIA: Video = {
  videoId: 'LNHBMFCzznE',
  titulo: 'Después de ver esto, tu cerebro no será el mismo',
  canal: 'TEDx Talks · Lara Boyd',
  duracion: '14:24',
  desc: 'Cada vez que aprendes, tu cerebro cambia. Por eso practicar ayuda, a tu manera y a tu ritmo.',
};

export const EJERCICIO_Y_CEREBRO: Video = {
  videoId: 'BHY0FxzoKZE',
  titulo: 'El ejercicio y los cambios que produce en el cerebro',
  canal: 'TED · Wendy Suzuki',
  duracion: '13:02',
  desc: 'Una neurocientífica cuenta qué notó en su memoria y su ánimo cuando empezó a moverse.',
};

export const ESTRES: Video = {
  videoId: 'RcGyVTAoXEU',
  titulo: 'Cómo hacer del estrés un amigo',
  canal: 'TED · Kelly McGonigal',
  duracion: '14:28',
  desc: 'El corazón acelerado también es tu cuerpo preparándose, y buscar a otros ayuda.',
};

export interface Canal {
  nombre: string;
  desc: string;
  url: string;
}

export const CURIOSAMENTE: Canal = {
  nombre: 'CuriosaMente',
  desc: 'Preguntas de ciencia, historia y vida diaria, animadas en México.',
  url: urlDeCanal('@curiosamente'),
};

export const QUANTUM_FRACTURE: Canal = {
  nombre: 'QuantumFracture',
  desc: 'El universo, la luz y los átomos con dibujos que sí se entienden.',
  url: urlDeCanal('@QuantumFracture'),
};

export const CERDO_CAPITALISTA: Canal = {
  nombre: 'Pequeño Cerdo Capitalista',
  desc: 'Ahorrar y decidir con poco dinero, explicado en pesos.',
  url: urlDeCanal('@PequenoCerdoCapitalista'),
};
