/** Kinds of things that the school charges for. */
export const TIPOS = [
  ['COLEGIATURA', 'Colegiatura'],
  ['INSCRIPCION', 'Inscripción'],
  ['EXAMEN', 'Examen'],
  ['CREDENCIAL', 'Credencial'],
  ['CERTIFICADO', 'Certificado'],
  ['MATERIAL', 'Material'],
  ['SERVICIO', 'Servicio'],
  ['OTRO', 'Otro'],
] as const;
