/** Name and colours by which people recognise a module: the pill in the top panel, the page header, the menu entry. */
export interface TemaModulo {
  colorHex: string;
  dotColor: string;
  shortName: string;
  codeTag: string;
  heroBg: string;
  heroBorder: string;
  pillBg: string;
  pillText: string;
  pillBorder: string;
}

type Colores = Omit<TemaModulo, 'shortName' | 'codeTag'>;

const colores = (
  colorHex: string,
  dotColor: string,
  [inicio, fin]: [string, string],
  heroBorder: string,
  [pillBg, pillText, pillBorder]: [string, string, string],
): Colores => ({
  colorHex,
  dotColor,
  heroBg: `linear-gradient(135deg, ${inicio}, #ffffff, ${fin})`,
  heroBorder,
  pillBg,
  pillText,
  pillBorder,
});

/** Modules, by the names with which the style sheet colours a menu entry. */
export type Modulo =
  | 'seguimiento'
  | 'finanzas'
  | 'acceso'
  | 'asistencia'
  | 'academico'
  | 'comunidad'
  | 'comunicacion'
  | 'bienestar'
  | 'portal';

export const COLORES: Record<Modulo, Colores> = {
  seguimiento: colores('#D44A59', '#e11d48', ['#fff1f2', '#fff5f5'], '#fecdd3', ['#ffe4e6', '#be123c', '#fecdd3']),
  finanzas: colores('#059669', '#10b981', ['#ecfdf5', '#f0fdf4'], '#a7f3d0', ['#d1fae5', '#047857', '#a7f3d0']),
  acceso: colores('#0284c7', '#06b6d4', ['#f0f9ff', '#ecfeff'], '#bae6fd', ['#e0f2fe', '#0369a1', '#bae6fd']),
  asistencia: colores('#2563eb', '#3b82f6', ['#eff6ff', '#f0f9ff'], '#bfdbfe', ['#dbeafe', '#1d4ed8', '#bfdbfe']),
  academico: colores('#4f46e5', '#6366f1', ['#eef2ff', '#f5f3ff'], '#c7d2fe', ['#e0e7ff', '#4338ca', '#c7d2fe']),
  comunidad: colores('#0d9488', '#14b8a6', ['#f0fdfa', '#ecfdf5'], '#99f6e4', ['#ccfbf1', '#0f766e', '#99f6e4']),
  comunicacion: colores('#7c3aed', '#8b5cf6', ['#f5f3ff', '#faf5ff'], '#ddd6fe', ['#ede9fe', '#6d28d9', '#ddd6fe']),
  bienestar: colores('#d97706', '#f59e0b', ['#fffbeb', '#fef3c7'], '#fde68a', ['#fef3c7', '#b45309', '#fde68a']),
  portal: colores('#519BE9', '#519BE9', ['#f0f7ff', '#f8fafc'], '#bfdbfe', ['#eff6ff', '#1d4ed8', '#bfdbfe']),
};

/** Modules with the parts of addresses that belong to them. The first row that fits counts. */
const MODULOS: [modulo: Modulo, shortName: string, codeTag: string, partes: string[]][] = [
  [
    'seguimiento',
    'Seguimiento y convivencia',
    'EWS-ABC',
    ['seguimiento_abc', 'ews-soporte', 'incidencias', 'justificaciones', 'alumnos-riesgo'],
  ],
  ['finanzas', 'Finanzas y cobranza', 'FIN-01', ['cobranza', 'finanzas', 'estado-cuenta']],
  [
    'acceso',
    'Control de acceso y QR',
    'BIO-QR',
    ['biometria', 'dispositivos', 'kiosco-acceso', 'sistema-qr', 'pantalla-qr', 'credencial-qr', 'escaner'],
  ],
  ['asistencia', 'Control de asistencia', 'AST-01', ['asistencia', 'pase-lista']],
  [
    'academico',
    'Gestión académica',
    'ACA-01',
    [
      'gestion-academica',
      'horario',
      'asignaciones',
      'calificaciones',
      'ciclos-escolares',
      'calendario',
      'clases',
      'jefe-docentes',
    ],
  ],
  [
    'comunidad',
    'Comunidad estudiantil',
    'ALU-01',
    ['/alumnos.html', 'tutores', 'servicio-social', 'tutorados', 'bitacora'],
  ],
  [
    'comunicacion',
    'Comunicación institucional',
    'COM-01',
    ['mensajes', 'notificaciones', 'notifications', 'whatsapp-infobip'],
  ],
  [
    'bienestar',
    'Desarrollo y bienestar',
    'BIE-01',
    ['salud-bienestar', 'tecnicas-estudio', 'mentalidad', 'mentores', 'encuesta', 'simulador-feed'],
  ],
];

const PORTALES: [inicio: string, shortName: string, codeTag: string][] = [
  ['/profesor', 'Portal docente', 'DOC-01'],
  ['/tutor', 'Portal de tutores', 'TUT-01'],
  ['/alumno', 'Portal estudiantil', 'EST-01'],
  ['', 'Dirección y control', 'ADM-01'],
];

function filaDe(ruta: string): [Modulo, string, string] {
  const direccion = ruta.toLowerCase();
  const fila = MODULOS.find(([, , , partes]) => partes.some((parte) => direccion.includes(parte)));
  if (fila) return [fila[0], fila[1], fila[2]];
  const [, shortName = '', codeTag = ''] = PORTALES.find(([inicio]) => direccion.startsWith(inicio)) ?? [];
  return ['portal', shortName, codeTag];
}

export const moduloDe = (ruta: string): Modulo => filaDe(ruta)[0];

export function resolveModuleHeroTheme(ruta?: string): TemaModulo {
  const [modulo, shortName, codeTag] = filaDe(ruta || globalThis.location?.pathname || '');
  return { ...COLORES[modulo], shortName, codeTag };
}

/** Gives the theme as custom properties for the style sheet. The top panel takes those without the header's. */
export const propiedadesDelTema = (tema: TemaModulo) => ({
  encabezado: { '--hero-bg': tema.heroBg, '--hero-border': tema.heroBorder },
  comunes: {
    '--mod-color': tema.colorHex,
    '--mod-dot': tema.dotColor,
    '--hero-pill-bg': tema.pillBg,
    '--hero-pill-text': tema.pillText,
    '--hero-pill-border': tema.pillBorder,
  },
});
