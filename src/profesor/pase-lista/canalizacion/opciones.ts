/** Areas of the school that see to a student whom a teacher refers to them. */
export const AREAS = [
  ['ORIENTACION', 'Orientación'],
  ['PREFECTURA', 'Prefectura'],
  ['TRABAJO_SOCIAL', 'Trabajo social'],
  ['ENFERMERIA', 'Enfermería'],
  ['DIRECCION', 'Dirección'],
] as const;

export const MOTIVOS = [
  ['FALTAS_CONSECUTIVAS', 'Faltas consecutivas'],
  ['BAJO_RENDIMIENTO', 'Bajo rendimiento'],
  ['CONDUCTA', 'Conducta'],
  ['SITUACION_FAMILIAR', 'Situación familiar'],
  ['SALUD', 'Salud'],
  ['OTRO', 'Otro motivo'],
] as const;
