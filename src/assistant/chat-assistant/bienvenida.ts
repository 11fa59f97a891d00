// The assistant's first words, by who reads them and on which screen, and what can be asked there with one click.
import { ROL_DEL_PORTAL } from '../../runtime/rol-del-portal';
import type { RolPortal } from '../../runtime/tipos/usuario';
import { consejosDe } from './consejos';

export interface Opcion {
  /** Stands before the label. */
  marca: '?' | '>' | '*';
  rotulo: string;
  pregunta: string;
}

const PREGUNTAS: Record<RolPortal, [modulo: string, pregunta: string][]> = {
  admin: [
    ['dashboard', '¿Qué veo en el Dashboard de Admin?'],
    ['salud-bd', '¿Falta alguna configuración o dato en la base de datos?'],
    ['busqueda-alumno', 'Dame los datos de un alumno'],
    ['promocion-grupo', 'Actualiza los alumnos de 3 G matutino a 4 G matutino'],
    ['alumnos', '¿Cómo busco un alumno?'],
    ['asistencia', '¿Cómo consulto la asistencia?'],
    ['calificaciones', '¿Cómo veo las calificaciones como admin?'],
    ['cobranza', '¿Cómo funciona la cobranza?'],
    ['sistema-qr', '¿Cómo funciona el Sistema QR?'],
    ['reportes-estadisticas', '¿Qué tipos de reportes estadísticos hay?'],
    ['robot-faltas', '¿Qué es el Robot de Faltas y cómo funciona?'],
    ['horarios', '¿Cómo creo horarios de clases?'],
    ['calendario', '¿Cómo configuro el calendario escolar?'],
    ['configuracion', '¿Cómo gestiono usuarios del sistema?'],
  ],
  profesor: [
    ['dashboard', '¿Qué veo en mi Dashboard de profesor?'],
    ['pase-lista', '¿Cómo tomo el pase de lista?'],
    ['calificaciones', '¿Cómo capturo calificaciones?'],
    ['reporte', '¿Cómo descargo mis reportes de asistencia?'],
    ['calendario', '¿Cómo veo el calendario escolar?'],
  ],
  tutor: [
    ['dashboard', '¿Qué veo en mi panel de tutor?'],
    ['asistencia', '¿Cómo veo la asistencia de mi hijo?'],
    ['estado-cuenta', '¿Cómo veo el estado de cuenta de mi hijo?'],
    ['preferencias', '¿Cómo actualizo mis datos como tutor?'],
    ['notificaciones', '¿Cómo configuro las notificaciones?'],
  ],
  alumno: [
    ['dashboard', '¿Qué veo en mi Dashboard de Alumno?'],
    ['escaner-qr', '¿Cómo escaneo el código QR para mi asistencia?'],
    ['encuesta', '¿Cómo completo la encuesta de orientación?'],
    ['tecnicas-estudio', '¿Qué son las Técnicas de Estudio?'],
  ],
};

/** The greeting by words of the screen's address; the first row that fits counts. */
const PANTALLAS: [palabras: string[], donde: string, oferta: string][] = [
  [
    ['horarios-clases'],
    'Veo que estás configurando **horarios de clases**.',
    '¿Necesitas ayuda para asignar una materia o resolver choques de horario?',
  ],
  [
    ['asistencia-plantel', 'asistencia-clases', 'gestionar-asistencia'],
    'Veo que estás revisando la **Asistencia**.',
    '¿Necesitas generar un reporte o entender los estatus de llegada?',
  ],
  [
    ['captura-calificaciones'],
    'Veo que estás capturando **Calificaciones**.',
    '¿Tienes dudas sobre los porcentajes de evaluación o la captura directa?',
  ],
  [
    ['estado-cuenta'],
    'Veo que estás consultando un **Estado de Cuenta**.',
    '¿Quieres saber cómo registrar un pago o aplicar un descuento?',
  ],
  [
    ['dashboard'],
    'Te encuentras en tu **Dashboard Principal**.',
    '¿Te gustaría hacer un recorrido rápido por las métricas que estás viendo?',
  ],
  [[''], 'Soy tu asistente de **Tesmor**. Puedo ayudarte a usar la plataforma.', '¿Sobre qué módulo necesitas ayuda?'],
];

export function saludo(rol: RolPortal, ruta: string): string {
  const [, ...parrafos] = PANTALLAS.find(([palabras]) => palabras.some((palabra) => ruta.includes(palabra))) ?? [];
  return [`Hola, **${ROL_DEL_PORTAL[rol]}**.`, ...parrafos].join('\n\n');
}

const nombreDe = (modulo: string) => modulo.replaceAll('-', ' ').replace(/\b[a-z]/g, (letra) => letra.toUpperCase());

/** Gives what this screen's people ask; where none is known, what their portal is about. */
export function opciones(rol: RolPortal, pagina: Pick<Location, 'pathname' | 'search'>): Opcion[] {
  const consejos = consejosDe(pagina);
  if (consejos.length) return consejos.map(({ pregunta }) => ({ marca: '?', rotulo: pregunta, pregunta }));
  return PREGUNTAS[rol].slice(0, 6).map(([modulo, pregunta]) => ({ marca: '>', rotulo: nombreDe(modulo), pregunta }));
}
