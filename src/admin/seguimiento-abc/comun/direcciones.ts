export const SEGUIMIENTO = '/admin/Seguimiento_ABC/index.html';
export const ALUMNOS_EN_RIESGO = '/admin/Seguimiento_ABC/alumnos-riesgo.html';
