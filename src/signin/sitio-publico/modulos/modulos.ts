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
    descripcion: 'Cada docente captura por materia, el promedio se calcula solo y la boleta sale en PDF.',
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
    titulo: 'Seguridad de grado militar',
    descripcion: 'Infraestructura empresarial en la nube, con cifrado, biometría y tokens criptográficos.',
    etiqueta: 'Infraestructura',
    tono: 'pause',
  },
  movil: {
    icono: 'mobile',
    titulo: 'App móvil Tesmor',
    descripcion: 'App nativa para iOS y Android, con notificaciones push, lector de QR y acceso sin conexión.',
    etiqueta: 'iOS y Android',
    tono: 'tutor',
  },
};
