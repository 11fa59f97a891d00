import type { Icono } from '../../../estilos/iconos';

interface Modulo {
  icono: Icono;
  titulo: string;
  descripcion: string;
  etiqueta: string;
  /** The name of the label's colour token. */
  tono: string;
}

export const MODULOS: Record<string, Modulo> = {
  asistencia: {
    icono: 'fact_check',
    titulo: 'Control de asistencia',
    descripcion:
      'La asistencia se registra en tiempo real con código QR, con biometría o a mano, y madres y padres reciben el aviso en automático.',
    etiqueta: 'Módulo Core',
    tono: 'action',
  },
  calificaciones: {
    icono: 'star',
    titulo: 'Calificaciones y reportes',
    descripcion:
      'Cada docente captura por materia, el promedio se calcula solo y la boleta llega al portal del alumno.',
    etiqueta: 'Módulo Core',
    tono: 'ok',
  },
  portales: {
    icono: 'groups',
    titulo: 'Portales dedicados',
    descripcion:
      'Personal, docentes, alumnos y familias entran cada quien a lo suyo, con sus funciones y su seguridad.',
    etiqueta: '4 Portales',
    tono: 'alumno',
  },
  cobranza: {
    icono: 'payments',
    titulo: 'Gestión financiera',
    descripcion: 'Colegiaturas, registro de pagos, cortes de caja y el estado de cuenta de cada alumno.',
    etiqueta: 'Módulo Pro',
    tono: 'warn-ink',
  },
  seguridad: {
    icono: 'verified_user',
    titulo: 'Seguridad y accesos',
    descripcion:
      'Conexión cifrada, huella, rostro o PIN para confirmar quién entra, y una credencial cuyo código cambia.',
    etiqueta: 'Para todos',
    tono: 'pause',
  },
  movil: {
    icono: 'mobile',
    titulo: 'App móvil Tesmor',
    descripcion:
      'App para Android, con notificaciones push, lector de QR y acceso sin conexión. En iPhone los portales se abren en el navegador.',
    etiqueta: 'Android',
    tono: 'tutor',
  },
};
