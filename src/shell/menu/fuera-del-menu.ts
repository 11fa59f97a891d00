/** Staff pages without an entry in the menu, and what they ask of who opens them. */
export const FUERA_DEL_MENU: Record<string, string> = {
  '/admin/Biometria/registro-huella.html': 'alumnos',
  '/admin/Seguimiento_ABC/perfil-alumno.html': 'seguimiento_abc_alumnos',
  '/admin/configuracion-sistema.html': 'configuracion',
  '/admin/gestionar-asistencia.html': 'asistencia_plantel',
  '/admin/whatsapp-infobip.html': 'whatsapp_infobip',
};
