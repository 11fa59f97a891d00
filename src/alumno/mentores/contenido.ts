import type { Icono } from '../../estilos/iconos';
import {
  APRENDER_A_APRENDER,
  type Canal,
  CERDO_CAPITALISTA,
  CEREBRO_QUE_CAMBIA,
  CURIOSAMENTE,
  EJERCICIO_Y_CEREBRO,
  ESTRES,
  PROCRASTINAR,
  QUANTUM_FRACTURE,
  TECNICA_FEYNMAN,
} from '../comun/contenido/recomendados';
import { urlDeCanal, type Video } from '../comun/contenido/video';

export interface VideoDeMentor extends Video {
  /** Two letters for the channel's mark. */
  iniciales: string;
  categoria: string;
  tags: [string, string, string];
}

export const TODOS = 'todos';

export const CATEGORIAS: { codigo: string; nombre: string; icono: Icono; color: string }[] = [
  { codigo: TODOS, nombre: 'Todos', icono: 'grid_view', color: '#519BE9' },
  { codigo: 'vocacional', nombre: 'Orientación', icono: 'explore', color: '#7C3AED' },
  { codigo: 'mentalidad', nombre: 'Mentalidad', icono: 'lightbulb', color: '#EC4899' },
  { codigo: 'ciencia', nombre: 'Neurociencia', icono: 'science', color: '#14B8A6' },
  { codigo: 'tecnicas', nombre: 'Técnicas', icono: 'menu_book', color: '#3B82F6' },
  { codigo: 'finanzas', nombre: 'Finanzas', icono: 'paid', color: '#F59E0B' },
  { codigo: 'ted', nombre: 'TED Talks', icono: 'mic', color: '#EF4444' },
];

interface CanalDeMentor extends Canal {
  /** Two letters for the channel's mark, and the two colours behind them. */
  iniciales: string;
  color: string;
  badge: string;
  badgeColor: string;
}

export const CANALES: CanalDeMentor[] = [
  {
    ...CURIOSAMENTE,
    iniciales: 'CM',
    color: '#9D174D, #BE185D',
    badge: 'México',
    badgeColor: '#BE185D',
  },
  {
    nombre: 'TED-Ed Español',
    iniciales: 'TE',
    color: '#991B1B, #B91C1C',
    desc: 'Lecciones animadas de cinco minutos sobre casi cualquier tema.',
    url: urlDeCanal('@TEDEdEspanol'),
    badge: 'Lecciones',
    badgeColor: '#B91C1C',
  },
  {
    nombre: 'Date un Vlog',
    iniciales: 'DV',
    color: '#5B21B6, #6D28D9',
    desc: 'Un físico cuenta la ciencia con tanto gusto que se contagia.',
    url: urlDeCanal('@dateunvlog'),
    badge: 'Curiosidad',
    badgeColor: '#6D28D9',
  },
  {
    ...QUANTUM_FRACTURE,
    iniciales: 'QF',
    color: '#1E3A8A, #1D4ED8',
    badge: 'Física',
    badgeColor: '#1D4ED8',
  },
  {
    nombre: 'En Pocas Palabras – Kurzgesagt',
    iniciales: 'EP',
    color: '#115E59, #0F766E',
    desc: 'Temas enormes de ciencia, resumidos en diez minutos muy bien dibujados.',
    url: urlDeCanal('@Kurzgesagt_es'),
    badge: 'Ciencia',
    badgeColor: '#0F766E',
  },
  {
    nombre: 'TEDx Talks',
    iniciales: 'TX',
    color: '#7F1D1D, #B91C1C',
    desc: 'Personas de todo el mundo cuentan qué hacen y por qué. Muchas charlas son en inglés.',
    url: urlDeCanal('@TEDxTalks'),
    badge: 'Vocación',
    badgeColor: '#B91C1C',
  },
  {
    ...CERDO_CAPITALISTA,
    iniciales: 'PC',
    color: '#78350F, #92400E',
    badge: 'Dinero',
    badgeColor: '#92400E',
  },
  {
    nombre: 'Khan Academy Español',
    iniciales: 'KA',
    color: '#14532D, #166534',
    desc: 'Matemáticas y ciencias paso a paso, para cuando en clase no quedó claro.',
    url: urlDeCanal('@KhanAcademyEspanol'),
    badge: 'Estudio',
    badgeColor: '#166534',
  },
];

export const VIDEOS: VideoDeMentor[] = [
  {
    titulo: 'Por qué algunas personas no tenemos una sola vocación',
    canal: 'TED · Emilie Wapnick',
    iniciales: 'EW',
    desc: 'Si te gustan muchas cosas y no sabes cuál elegir, no te falta nada: también así se construye una vida.',
    categoria: 'vocacional',
    tags: ['orientación', 'carrera', 'intereses'],
    videoId: '4sZdcB6bjI8',
    duracion: '12:16',
  },
  {
    titulo: 'El poder de creer que puedes mejorar',
    canal: 'TED · Carol Dweck',
    iniciales: 'CD',
    desc: 'Qué cambia cuando dices «todavía no» en lugar de «no puedo».',
    categoria: 'mentalidad',
    tags: ['errores', 'esfuerzo', 'escuela'],
    videoId: '_X0mgOOSpLU',
    duracion: '10:20',
  },
  {
    ...PROCRASTINAR,
    iniciales: 'TU',
    categoria: 'mentalidad',
    tags: ['procrastinar', 'tareas', 'humor'],
  },
  {
    titulo: 'La pasión y la perseverancia',
    canal: 'TED · Angela Lee Duckworth',
    iniciales: 'AD',
    desc: 'Una maestra de matemáticas notó que a veces cuenta más seguir intentando que aprender rápido.',
    categoria: 'mentalidad',
    tags: ['constancia', 'metas', 'escuela'],
    videoId: 'H14bBuluwB8',
    duracion: '6:12',
  },
  {
    ...ESTRES,
    iniciales: 'KM',
    categoria: 'mentalidad',
    tags: ['estrés', 'exámenes', 'emociones'],
  },
  {
    titulo: 'Las primeras 20 horas: cómo aprender cualquier cosa',
    canal: 'TEDx Talks · Josh Kaufman',
    iniciales: 'JK',
    desc: 'Para pasar de cero a «ya me sale» no hacen falta años. Al final lo demuestra con un ukelele.',
    categoria: 'mentalidad',
    tags: ['practicar', 'música', 'empezar'],
    videoId: '5MgBikgcWnY',
    duracion: '19:27',
  },
  {
    titulo: 'Intenta algo nuevo por 30 días',
    canal: 'TED · Matt Cutts',
    iniciales: 'MC',
    desc: 'Un reto pequeño durante un mes. Dura menos de cuatro minutos y dan ganas de probar.',
    categoria: 'mentalidad',
    tags: ['hábitos', 'retos', 'corto'],
    videoId: 'UNP03fDSj1U',
    duracion: '3:27',
  },
  {
    ...CEREBRO_QUE_CAMBIA,
    iniciales: 'LB',
    categoria: 'ciencia',
    tags: ['cerebro', 'aprender', 'practicar'],
  },
  {
    titulo: 'El misterioso funcionamiento del cerebro adolescente',
    canal: 'TED · Sarah-Jayne Blakemore',
    iniciales: 'SB',
    desc: 'Qué está cambiando en tu cabeza a esta edad, y por qué los amigos importan tanto.',
    categoria: 'ciencia',
    tags: ['cerebro', 'adolescencia', 'amistad'],
    videoId: '6zVS8HIPUng',
    duracion: '14:26',
  },
  {
    ...TECNICA_FEYNMAN,
    iniciales: 'SP',
    categoria: 'tecnicas',
    tags: ['estudiar', 'explicar', 'corto'],
  },
  {
    ...APRENDER_A_APRENDER,
    iniciales: 'BO',
    categoria: 'tecnicas',
    tags: ['estudiar', 'matemáticas', 'concentración'],
  },
  {
    titulo: 'Cómo funciona la máquina de la economía',
    canal: 'Principles by Ray Dalio',
    iniciales: 'RD',
    desc: 'Media hora de animación para entender créditos, deudas y crisis. Puedes verla por partes.',
    categoria: 'finanzas',
    tags: ['economía', 'deudas', 'crédito'],
    videoId: 'PHe0bXAIuk0',
    duracion: '31:00',
  },
  {
    titulo: '¿Qué le da su valor a un billete?',
    canal: 'TED-Ed · Doug Levinson',
    iniciales: 'DL',
    desc: 'Un billete es papel. Entonces, ¿por qué todos lo aceptan?',
    categoria: 'finanzas',
    tags: ['dinero', 'historia', 'corto'],
    videoId: 'XNu5ppFZbHo',
    duracion: '3:51',
  },
  {
    titulo: '¿Cómo funciona la bolsa de valores?',
    canal: 'TED-Ed · Oliver Elfenbaum',
    iniciales: 'OE',
    desc: 'Qué compra quien compra una acción, y por qué también puede perder.',
    categoria: 'finanzas',
    tags: ['inversión', 'empresas', 'corto'],
    videoId: 'p7HKvqRI_Bo',
    duracion: '4:29',
  },
  {
    titulo: 'El peligro de una sola historia',
    canal: 'TED · Chimamanda Ngozi Adichie',
    iniciales: 'CA',
    desc: 'Lo que pasa cuando solo escuchas una versión de una persona o de un país.',
    categoria: 'ted',
    tags: ['prejuicios', 'historias', 'identidad'],
    videoId: 'D9Ihs241zeg',
    duracion: '18:34',
  },
  {
    ...EJERCICIO_Y_CEREBRO,
    iniciales: 'WS',
    categoria: 'ted',
    tags: ['ejercicio', 'memoria', 'ánimo'],
  },
  {
    titulo: '¿Qué hace que una vida sea buena?',
    canal: 'TED · Robert Waldinger',
    iniciales: 'RW',
    desc: 'Un estudio siguió a las mismas personas durante 75 años. Lo que más contó no fue el dinero.',
    categoria: 'ted',
    tags: ['amistad', 'familia', 'felicidad'],
    videoId: '8KkKuTCFvzI',
    duracion: '12:47',
  },
  {
    titulo: 'El poder de los introvertidos',
    canal: 'TED · Susan Cain',
    iniciales: 'SC',
    desc: 'Hablar poco y pensar mucho también es una fuerza, en el salón y fuera de él.',
    categoria: 'ted',
    tags: ['personalidad', 'calma', 'escuela'],
    videoId: 'c0KYU2j0TM4',
    duracion: '19:04',
  },
];
