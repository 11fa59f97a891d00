// What the scripts publish for the whole page, and the values that the build writes in.
import type { FuncionesDeAsignaciones } from './admin/asignaciones/funciones';
import type { FingerprintSDK } from './admin/biometria/lector/lector';
import type { FuncionesDeNotificaciones } from './admin/caja-notificaciones/funciones';
import type { FuncionesDeDocumentos } from './admin/centro-documentos/funciones';
import type { FuncionesDeCiclos } from './admin/ciclos-escolares/funciones';
import type { PublicadoDeCobranza } from './admin/cobranza/comun/publicado';
import type { FuncionesDeConfiguracionDeCobranza } from './admin/cobranza/configuracion/funciones';
import type { FuncionesDeConfiguracion } from './admin/configuracion-sistema/funciones';
import type { FuncionesDeDispositivos } from './admin/dispositivos/funciones';
import type { FuncionesDeFinanzas } from './admin/finanzas/funciones';
import type { FuncionesDeGestionAcademica } from './admin/gestion-academica/funciones';
import type { FuncionesDeJefatura } from './admin/jefe-docentes/funciones';
import type { FuncionesDeJustificaciones } from './admin/justificaciones/funciones';
import type { FuncionesDeReportes } from './admin/reportes-estadisticas/informes/informes';
import type { FuncionesDelPerfilDeRiesgo } from './admin/seguimiento-abc/perfil-alumno/funciones';
import type { FuncionesDeServicioSocial } from './admin/servicio-social/funciones';
import type { FuncionesDelSistemaQr } from './admin/sistema-qr/funciones';
import type { FuncionesDeTutores } from './admin/tutores/funciones';
import type { TesmorDeviceAttendanceGuard } from './alumno/guardia-dispositivo/guardia';
import type { FuncionesDeIncidencias } from './alumno/incidencias/funciones';
import type { FuncionesDeJustificantes } from './alumno/justificaciones/funciones';
import type { VentanaDelAlumno } from './alumno/marco/arranque';
import type { StudentAttendanceEngine } from './alumno/presencia/motor';
import type { Accion } from './alumno/simulador-feed/partida';
import type { FuncionesDelAsistente } from './assistant/chat-assistant/funciones';
import type { TesmorTour } from './assistant/tour/motor';
import type { FuncionesDelAula } from './brivanta/aula/funciones';
import type { FuncionesDelMarco } from './brivanta/comun/publicado';
import type { BrivantaEvaluacionEngine } from './brivanta/evaluacion/instancia';
import type { FuncionesDelModulo1 } from './brivanta/modulo1/funciones';
import type { FuncionesDelModulo2 } from './brivanta/modulo2/funciones';
import type { FuncionesDelModulo3 } from './brivanta/modulo3/funciones';
import type { FuncionesDelModulo4 } from './brivanta/modulo4/funciones';
import type { FuncionesDelModulo5 } from './brivanta/modulo5/funciones';
import type { FuncionesDeAsistencia } from './profesor/asistencia/funciones';
import type { FuncionesDeBitacora } from './profesor/bitacora/funciones';
import type { FuncionesDelHorario } from './profesor/horario/funciones';
import type { FuncionesDeMensajes } from './profesor/mensajes/funciones';
import type { TesmorOffline } from './profesor/offline/motor';
import type { FuncionesDelReceptor } from './profesor/pase-lista/captura/proximidad/receptores';
import type { FuncionesDelPerfil } from './profesor/perfil/funciones';
import type { BleAttendanceEngine } from './profesor/radar/motor-radar';
import type { FuncionesDeTutorados } from './profesor/tutorados/funciones';
import type { actualizador } from './runtime/actualizador/actualizador';
import type { sondaBiometrica } from './runtime/biometria/sonda';
import type { FuncionesDelBuzon } from './runtime/buzon/pantalla';
import type { operacionesDePanel } from './runtime/dialogos/descarte';
import type { isNativeHost } from './runtime/direcciones/anfitrion';
import type { clienteDeEscritorio } from './runtime/escritorio/cliente';
import type { FUNCIONES_DE_PAGINA } from './runtime/funciones-de-pagina';
import type { catalogo } from './runtime/mensajes/catalogo';
import type { puente } from './runtime/puente/puente';
import type { clienteDeSesion } from './runtime/sesion/cliente';
import type { VentanaDelMarco } from './shell/ventana';
import type { Modo } from './signin/inicio/textos-modos';
import type { GestorDeAvisos } from './tutor/campana/gestor';
import type { VentanaDelTutor } from './tutor/marco/tesmor';
import type { FuncionesDeMensajesDelTutor } from './tutor/mensajes/funciones';

type FuncionesDePagina = typeof FUNCIONES_DE_PAGINA;

/**
 * Everything that a page may find on `window`. The compiler checks here that each name means one thing, whichever page
 * offers it; in `Window` it doesn't, since the browser's own types begin that.
 */
interface LoPublicado
  extends FuncionesDePagina,
    VentanaDelMarco,
    VentanaDelAlumno,
    Partial<PublicadoDeCobranza>,
    VentanaDelTutor,
    Partial<FuncionesDeConfiguracionDeCobranza>,
    Partial<FuncionesDeMensajes>,
    Partial<FuncionesDeMensajesDelTutor>,
    Partial<FuncionesDelAsistente>,
    Partial<FuncionesDelBuzon>,
    Partial<FuncionesDelSistemaQr>,
    Partial<FuncionesDeAsignaciones>,
    Partial<FuncionesDeNotificaciones>,
    Partial<FuncionesDelPerfilDeRiesgo>,
    Partial<FuncionesDeDispositivos>,
    Partial<FuncionesDeDocumentos>,
    Partial<FuncionesDeCiclos>,
    Partial<FuncionesDeGestionAcademica>,
    Partial<FuncionesDelHorario>,
    Partial<FuncionesDeFinanzas>,
    Partial<FuncionesDeJefatura>,
    Partial<FuncionesDeServicioSocial>,
    Partial<FuncionesDeJustificaciones>,
    Partial<FuncionesDeJustificantes>,
    Partial<FuncionesDeIncidencias>,
    Partial<FuncionesDeTutores>,
    Partial<FuncionesDeConfiguracion>,
    Partial<FuncionesDeReportes>,
    Partial<FuncionesDeAsistencia>,
    Partial<FuncionesDeBitacora>,
    Partial<FuncionesDelPerfil>,
    Partial<FuncionesDeTutorados>,
    Partial<FuncionesDelAula>,
    FuncionesDelMarco,
    Partial<FuncionesDelModulo1>,
    Partial<FuncionesDelModulo2>,
    Partial<FuncionesDelModulo3>,
    Partial<FuncionesDelModulo4>,
    Partial<FuncionesDelModulo5> {
  /** The moving background of the sign-in pages has started. */
  __TESMOR_MOLECULAR_INITIALIZED__?: boolean;
  /** The bridge has wrapped `fetch`. */
  _tesmorBridgeFetchInstalled?: boolean;
  /** Escape and backdrop clicks close the dialogs of this page. */
  _tesmorModalUniversalDismissInstalled?: boolean;
  /** A frame of this page answers the phone's back button. */
  _tesmorAtrasAtendido?: boolean;
  /** The button that was pressed last. */
  _tesmorPulsado?: HTMLButtonElement | null;
  /** The fields that somebody has written or chosen something in. */
  _tesmorEscritos?: Set<EventTarget>;
  /** What a code reader has typed before the page could listen. */
  _tesmorTeclas?: KeyboardEvent[] | undefined;
  /** Whoever uses mouse or finger has just pressed, or reads on with the keys since then. Absent while somebody works by keys. */
  _tesmorMano?: 'pulsa' | 'lee' | undefined;
  /** Mouse or finger has pressed last, and no key since. */
  _tesmorSinTeclas?: boolean;
  /** The kind of account that somebody has chosen on the start page before it could listen. */
  _tesmorModo?: Modo;
  /** A tour or the browser's question about notices has opened by itself on this page. */
  _tesmorTurnoTomado?: boolean;
  /** The runtime utilities have run on this page. */
  _tesmorFetchInterceptorInstalled?: boolean;
  /** Opens a student's file. On the roll call. */
  abrirExpediente360?: (idAlumnado: string) => unknown;
  /** Opens the editor for an hour of a group's week. On the timetable of classes. */
  abrirModalDesdeParrilla?: (
    ...hora: [grado: string, grupo: string, turno: string, dia: string, horaInicio: string, horaFin: string]
  ) => unknown;
  /** The roll call's NFC receiver, for whatever starts and stops it with the class. */
  activarReceptorNfcActivo?: FuncionesDelReceptor['activarReceptorNfcActivo'];
  detenerReceptorNfcActivo?: FuncionesDelReceptor['detenerReceptorNfcActivo'];
  isNfcReaderActive?: FuncionesDelReceptor['isNfcReaderActive'];
  /** Answers to a post, in the game of the simulated feed. */
  handleAction?: (postId: number, accion: Accion) => void;
  /** Draws the month anew, on the teacher's calendar. */
  renderizarCalendario?: () => void;
  /** Shows which of the roll call's receivers start by themselves. */
  refrescarBadgesAjustesProximidad?: FuncionesDelReceptor['refrescarBadgesAjustesProximidad'];
  /** On the module pages of the course. */
  BrivantaEvaluacionEngine?: typeof BrivantaEvaluacionEngine;
  /** The exam on the page, in modules 3 to 5. */
  __BrivantaEvaluacionEngineCurrent?: BrivantaEvaluacionEngine;
  /** Takes an answer, in modules 1 and 2. */
  __BrivantaEvaluacionCallback?: (pregunta: number, opcion: number) => void;
  /** On the page that registers fingerprints. */
  FingerprintSDK: typeof FingerprintSDK;
  getTesmorApiBaseUrl: () => string;
  isNativeAppHost: typeof isNativeHost;
  isNativeHost: typeof isNativeHost;
  isNativeShell: typeof isNativeHost;
  /** The page runs in the Windows app. */
  isTesmorDesktop?: boolean;
  TESMOR_API_BASE_URL: string;
  /** On the sign-in pages only. */
  TesmorAuthClient?: typeof clienteDeSesion;
  /** On the pages that check who holds the device. */
  TesmorBiometrics?: typeof sondaBiometrica;
  /** On the roll call. */
  TesmorBLE?: BleAttendanceEngine;
  /** Absent on pages that do not load the native-shell bridge. */
  TesmorBridge?: typeof puente;
  TesmorDesktop?: typeof clienteDeEscritorio;
  /** On the students' pages that register attendance. */
  TesmorDeviceAttendanceGuard?: TesmorDeviceAttendanceGuard;
  /** Arrives when it can on the pages of staff and teachers. */
  TESMOR_MSG?: typeof catalogo;
  TESMOR_UPDATER?: Record<'checkManual' | 'showUpdateModal', typeof actualizador.showUpdateModal>;
  TesmorAppUpdater?: typeof actualizador;
  /** On the guardians' pages. */
  notificationsManager?: GestorDeAvisos;
  /** On teachers' pages. */
  TesmorOffline?: TesmorOffline;
  TesmorSidePanel?: typeof operacionesDePanel;
  /** Arrives with the assistants, on the pages of staff, teachers and guardians. */
  TesmorTour?: typeof TesmorTour;
  /** On the students' dashboard. */
  TesmorStudentAttendance?: StudentAttendanceEngine;
}

declare global {
  /** Address of the icons' sprite, whole: the build looks for it in the scripts. */
  const DIRECCION_DE_ICONOS: string;
  /** Names of all icons, in one text: as a list they would have the build put every icon into the page. */
  const NOMBRES_ICONOS: string;
  /** Whether pages outside of this repository load the script. The copies that borrow run on ours alone. */
  const PARA_PAGINAS_DE_FUERA: boolean;

  interface Window extends LoPublicado {}
}
