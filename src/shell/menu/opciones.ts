import type { Icono } from '../../estilos/iconos';

export interface Opcion {
  texto: string;
  href: string;
  /** Keys of permissions, parted by commas. Any one shows the entry; without keys everybody sees it. */
  permiso?: string;
}

export interface OpcionDirecta extends Opcion {
  icono: Icono;
  /** Said beside the icon on the rail, where it says more than the text. */
  ayuda?: string;
  /** Title of the coloured dot. */
  modulo?: string;
  id?: string;
  /** Id of the badge that counts what is unread. */
  contador?: string;
}

export interface Grupo {
  grupo: string;
  texto: string;
  icono: Icono;
  modulo: string;
  codigo: string;
  opciones: Opcion[];
}

export type Menu = (OpcionDirecta | Grupo)[];

const opcion = (texto: string, href: string, permiso: string): Opcion => ({ texto, href, permiso });

export const MENU_PERSONAL: Menu = [
  { texto: 'Inicio', icono: 'home', href: '/admin/dashboard.html', permiso: 'dashboard', modulo: 'Panel general' },
  {
    texto: 'Monitoreo',
    icono: 'monitoring',
    href: '/admin/monitoreo.html',
    permiso: 'monitoreo',
    modulo: 'Monitoreo en vivo',
  },
  {
    texto: 'Notificaciones',
    icono: 'notifications',
    href: '/admin/caja-notificaciones.html',
    permiso: 'caja_notificaciones',
    modulo: 'Alertas y avisos',
    contador: 'nav-notif-badge',
  },
  {
    texto: 'Documentos',
    icono: 'folder',
    href: '/admin/centro-documentos.html',
    permiso: 'centro_documentos',
    modulo: 'Repositorio documental',
  },
  {
    grupo: 'comunidad',
    texto: 'Comunidad',
    icono: 'diversity_3',
    modulo: 'Comunidad escolar',
    codigo: 'ESC',
    opciones: [
      opcion('Alumnos', '/admin/alumnos.html', 'alumnos'),
      opcion('Tutores', '/admin/tutores.html', 'tutores'),
      opcion('Plantilla docente', '/admin/asignaciones.html', 'asignaciones'),
      opcion('Servicio social', '/admin/servicio-social.html', 'servicio_social'),
    ],
  },
  {
    grupo: 'gestion',
    texto: 'Académico',
    icono: 'school',
    modulo: 'Control académico',
    codigo: 'ACA',
    opciones: [
      opcion('Gestión académica', '/admin/gestion-academica.html', 'gestion_academica'),
      opcion('Ciclos escolares', '/admin/ciclos-escolares.html', 'ciclos_escolares'),
      opcion('Calendario escolar', '/admin/calendario-escolar.html', 'calendario'),
      opcion('Horarios clases', '/admin/horarios-clases.html', 'horarios_clases'),
      opcion('Horarios plantel', '/admin/horarios-plantel.html', 'horarios_plantel'),
      opcion('Calificaciones', '/admin/calificaciones.html', 'calificaciones'),
      opcion('Jefatura docente', '/admin/jefe-docentes.html', 'jefe_docentes'),
    ],
  },
  {
    grupo: 'asistencia',
    texto: 'Asistencia',
    icono: 'fact_check',
    modulo: 'Asistencia y operación',
    codigo: 'ASI',
    opciones: [
      opcion('Asistencia plantel', '/admin/asistencia-plantel.html', 'asistencia_plantel'),
      opcion('Asistencia clases', '/admin/asistencia-clases.html', 'asistencia_clases'),
      opcion('Justificaciones', '/admin/justificaciones.html', 'justificaciones'),
      opcion('Reportes', '/admin/reportes-estadisticas.html', 'estadisticas_plantel,estadisticas_clases'),
    ],
  },
  {
    grupo: 'dispositivos_acceso',
    texto: 'Acceso y QR',
    icono: 'qr_code_2',
    modulo: 'Control de acceso y QR',
    codigo: 'QR',
    opciones: [
      opcion('Proyector QR', '/admin/pantalla-qr.html', 'pantalla_qr'),
      opcion('Kiosco acceso', '/admin/kiosco-acceso.html', 'sistema_qr'),
      opcion('Dispositivos', '/admin/dispositivos.html', 'dispositivos'),
      opcion('Sistema QR', '/admin/sistema-qr.html', 'sistema_qr'),
    ],
  },
  {
    grupo: 'seguimiento_abc',
    texto: 'Seguimiento ABC',
    icono: 'target',
    modulo: 'Alerta temprana EWS',
    codigo: 'EWS',
    opciones: [
      opcion('Seguimiento ABC', '/admin/Seguimiento_ABC/index.html', 'seguimiento_abc_dashboard'),
      opcion('Alumnos riesgo', '/admin/Seguimiento_ABC/alumnos-riesgo.html', 'seguimiento_abc_alumnos'),
      opcion('Motor ABC', '/admin/Seguimiento_ABC/configuracion.html', 'seguimiento_abc_config'),
    ],
  },
  {
    grupo: 'cobranza',
    texto: 'Cobranza',
    icono: 'payments',
    modulo: 'Finanzas y cobranza',
    codigo: 'FIN',
    opciones: [
      opcion('Finanzas', '/admin/finanzas.html', 'finanzas_hub'),
      opcion('Estado cuenta', '/admin/cobranza/estado-cuenta.html', 'cobranza_estado_cuenta'),
      opcion('Registrar pago', '/admin/cobranza/registro-pago.html', 'cobranza_registro_pago'),
      opcion('Cargos masivos', '/admin/cobranza/cargos-lote.html', 'cobranza_cargos_lote'),
      opcion('Cargos', '/admin/cobranza/cargos.html', 'cobranza_cargos'),
      opcion('Corte caja', '/admin/cobranza/corte-caja.html', 'cobranza_corte_caja'),
      opcion('Reportes', '/admin/cobranza/reportes.html', 'cobranza_reportes'),
      opcion('Conceptos', '/admin/cobranza/conceptos.html', 'cobranza_conceptos'),
      opcion('Cobranza', '/admin/cobranza/configuracion.html', 'cobranza_configuracion'),
    ],
  },
];

export const MENU_PROFESOR: Menu = [
  { texto: 'Inicio', icono: 'home', href: '/profesor/dashboard.html', permiso: 'prof_dashboard' },
  { texto: 'Mi horario', icono: 'calendar_month', href: '/profesor/horario.html', permiso: 'prof_horario' },
  { texto: 'Pase de lista', icono: 'fact_check', href: '/profesor/pase-lista.html', permiso: 'prof_pase_lista' },
  { texto: 'Mis alumnos', icono: 'groups', href: '/profesor/alumnos.html', permiso: 'prof_alumnos' },
  { texto: 'Grupos tutorados', icono: 'co_present', href: '/profesor/tutorados.html', permiso: 'prof_tutorados' },
  {
    texto: 'Bitácora',
    ayuda: 'Bitácora conductual',
    icono: 'menu_book',
    href: '/profesor/bitacora.html',
    permiso: 'prof_bitacora',
  },
  {
    texto: 'Reporte de asistencia',
    icono: 'description',
    href: '/profesor/reporte-asistencia.html',
    permiso: 'prof_reporte_asistencia',
  },
  {
    texto: 'Centro QR',
    ayuda: 'Centro QR (proyección y escáner)',
    icono: 'qr_code_2',
    href: '/profesor/pantalla-qr.html',
    permiso: 'prof_pantalla_qr',
  },
  {
    texto: 'Calificaciones',
    icono: 'assignment',
    href: '/profesor/captura-calificaciones.html',
    permiso: 'prof_calificaciones',
  },
  { texto: 'Calendario escolar', icono: 'event_note', href: '/profesor/calendario.html', permiso: 'prof_calendario' },
  { texto: 'Tesmor Velmar', icono: 'star', href: '/velmar/' },
  {
    texto: 'Buzón de notificaciones',
    icono: 'mail',
    href: '/profesor/notificaciones.html',
    permiso: 'prof_mensajes',
    id: 'nav-prof-notifications-link',
    contador: 'nav-prof-notif-badge',
  },
  { texto: 'Mi perfil', icono: 'person', href: '/profesor/perfil.html', permiso: 'prof_perfil' },
];
