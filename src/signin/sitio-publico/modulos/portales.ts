import type { Icono } from '../../../estilos/iconos';

export interface Portal {
  icono: Icono;
  /** The title in the phone's bar. */
  titulo: string;
  rol: string;
  /** The name of the role label's colour token. */
  tono: string;
  /** The phone's screens; the first one shows when the portal opens. */
  pantallas: { id: string; nombre: string; icono: Icono }[];
  info: { titulo: string; descripcion: string; funciones: string[] };
}

export const portales: Record<string, Portal> = {
  alumno: {
    icono: 'school',
    titulo: 'Portal Alumno',
    rol: 'Alumno',
    tono: 'alumno',
    pantallas: [
      { id: 'alumno-dashboard', nombre: 'Inicio', icono: 'home' },
      { id: 'alumno-orientacion', nombre: 'Vocacional', icono: 'explore' },
      { id: 'alumno-qr', nombre: 'QR', icono: 'qr_code_2' },
      { id: 'alumno-tecnicas', nombre: 'Estudio', icono: 'menu_book' },
    ],
    info: {
      titulo: 'Portal del Alumno',
      descripcion: 'El alumno ve cómo va, registra su asistencia y encuentra apoyo antes de necesitarlo.',
      funciones: [
        'Alerta temprana de riesgo de abandono escolar',
        'Encuesta vocacional con sus áreas más fuertes',
        'Lector de QR para la asistencia a clase',
        'Técnicas de estudio',
      ],
    },
  },
  profesor: {
    icono: 'co_present',
    titulo: 'Portal Profesor',
    rol: 'Profesor',
    tono: 'ok',
    pantallas: [
      { id: 'profesor-dashboard', nombre: 'Inicio', icono: 'home' },
      { id: 'profesor-asistencia', nombre: 'Asistencia', icono: 'assignment_turned_in' },
      { id: 'profesor-calificaciones', nombre: 'Calif.', icono: 'star' },
    ],
    info: {
      titulo: 'Portal del Profesor',
      descripcion: 'El docente pasa lista y califica desde su celular, en el salón.',
      funciones: [
        'Pase de lista en vivo, con quién ya entró al plantel',
        'Captura de calificaciones por periodo con promedio automático',
        'Proyector de QR para la asistencia',
      ],
    },
  },
  tutor: {
    icono: 'family_restroom',
    titulo: 'Portal Padres',
    rol: 'Tutor',
    tono: 'bad',
    pantallas: [
      { id: 'tutor-dashboard', nombre: 'Inicio', icono: 'home' },
      { id: 'tutor-pagos', nombre: 'Pagos', icono: 'credit_card' },
      { id: 'tutor-notificaciones', nombre: 'Avisos', icono: 'notifications' },
    ],
    info: {
      titulo: 'Portal de Padres / Tutores',
      descripcion: 'La familia sabe que su hija o hijo llegó, cómo va y qué está por pagar.',
      funciones: [
        'Avisos push de entrada, salida y calificaciones publicadas',
        'Estado de cuenta con pagos y adeudos',
        'Asistencia de cada hijo, al plantel y a cada clase',
      ],
    },
  },
  admin: {
    icono: 'shield_person',
    titulo: 'Panel Admin',
    rol: 'Admin',
    tono: 'action',
    pantallas: [
      { id: 'admin-dashboard', nombre: 'Dashboard', icono: 'home' },
      { id: 'admin-alumnos', nombre: 'Alumnos', icono: 'group' },
      { id: 'admin-asistencia', nombre: 'Asistencia', icono: 'pie_chart' },
    ],
    info: {
      titulo: 'Panel Administrativo',
      descripcion: 'La dirección ve el plantel completo y lleva sus registros en un solo lugar.',
      funciones: [
        'Indicadores en vivo',
        'Gestión de alumnos, docentes y tutores',
        'Reportes de asistencia, calificaciones y cobranza',
      ],
    },
  },
};
