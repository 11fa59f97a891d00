// Names of everything that more than one screen keeps on the device. A screen's own keys stand with the screen.
// Every script has this file inside. Enumeration and PURE let it leave out the names and lists that it does not use.

export enum CLAVE {
  // Session of whoever signed in last
  token = 'tesmor_token',
  tokenAcceso = 'tesmor_access_token',
  tokenRenovacion = 'tesmor_refresh_token',
  tokenPersonal = 'tesmor_admin_token',
  tokenProfesor = 'tesmor_profesor_token',
  tokenAlumno = 'tesmor_alumno_token',
  tokenTutor = 'tesmor_tutor_token',
  rol = 'tesmor_user_role',
  ultimoRol = 'tesmor_last_role',
  salidaExplicita = 'tesmor_explicit_logout',
  /** Time at which somebody last signed in or out on this device. */
  cambioDePersona = 'tesmor_cambio_de_persona',
  /** The administrator's own session, while they help somebody in that person's. */
  sesionPropia = 'tesmor_sesion_propia',

  // Profiles for an instant start, also without a network
  alumno = 'tesmor_cached_student',
  profesor = 'tesmor_cached_profesor',
  tutor = 'tesmor_cached_tutor',
  usuario = 'tesmor_cached_user',
  perfilAlumno = 'tesmor_alumno_profile',
  perfilUsuario = 'tesmor_user_profile',
  /** The signed-in person as the Windows app's sign-in page keeps them. */
  usuarioEscritorio = 'tesmor_usuario',
  hijos = 'tesmor_cached_tutor_alumnos',

  // Values for the sign-in forms
  ultimoAlumno = 'tesmor_last_alumno_user',
  ultimoTutor = 'tesmor_last_tutor_user',
  ultimoProfesor = 'tesmor_last_profesor_user',
  identificadorProfesor = 'tesmor_profesor_identifier',
  autollenadoAlumno = 'tesmor_autofill_alumno',
  autollenadoTutor = 'tesmor_autofill_tutor',

  // Passkeys
  llaveRegistrada = 'tesmor_webauthn_registered',
  idLlave = 'tesmor_webauthn_credential_id',
  llavesPermitidas = 'tesmor_webauthn_allow_credentials',
  /** "true" once a teacher has signed in on this device with the password. */
  reingresoProfesor = 'tesmor_profesor_biometric_enabled',

  // Institution
  institucion = 'tesmor_tenant_id',
  institucionCopia = 'tenant_id',
  institucionActual = 'tesmor_current_tenant',
  institucionActiva = 'tesmor_active_tenant',
  /** The first school that was chosen on this device. */
  primeraInstitucion = 'tesmor_primera_escuela',
  nombreInstitucion = 'tesmor_tenant_name',
  dominioInstitucion = 'tesmor_tenant_domain',
  logoInstitucion = 'tesmor_tenant_logo',
  /** What its clock shows. */
  reloj = 'tesmor_reloj_escuela',
  servidor = 'tesmor_server_url',
  servidorApi = 'tesmor_api_server',

  // Device
  dispositivo = 'tesmor_device_id',
  esAppMovil = 'tesmor_is_mobile_app',
  plataformaCliente = 'tesmor_client_platform',
  avisosAlumno = 'tesmor_alumno_fcm_token',
  avisosTutor = 'tesmor_fcm_token',
  /** Person whose push messages the phone gets. */
  duenoDelRegistro = 'tesmor_push_dueno',
  /** Day on which the device last asked by itself whether it may show notices. */
  preguntaDeAvisos = 'tesmor_pregunta_de_avisos',

  // Frames
  tema = 'tesmor-theme',
  temaAnterior = 'tesmor_theme',
  menuPlegado = 'tesmor_sidebar_collapsed',
  menuOculto = 'tesmor_menu_oculto',
  menuAlumnoPlegado = 'alumno-sidebar-collapsed',
  menuTutorPlegado = 'tutor-sidebar-collapsed',
  /** The device's first visitor has been shown round. */
  recorridoAlumno = 'tesmor_alumno_tour_completed',
  recorridoTutor = 'tesmor_tutor_tour_completed',
  /** "true" once somebody here has passed the assistant's course. */
  cursoDelAsistente = 'tesmor_copilot_certified',
  menuAlumno = 'tesmor_alumno_sidebar_html',
  menuTutor = 'tesmor_tutor_sidebar_html',
  hijoElegido = 'tesmor-selected-student-id',

  // Roll call, also read by the teacher's other screens
  configuracionBle = 'tesmor_config_ble_radar',
  configuracionBanio = 'tesmor_config_ble_bano',
  configuracionNfc = 'tesmor_config_nfc',
  modoCompacto = 'paseListaModoCompacto',
  /** Class that the teacher wants to activate, for the roll call that opens next in this tab. */
  porActivar = 'tesmor_clase_por_activar',
  /** Marks that were sent and have no answer yet. */
  marcasEnCamino = 'tesmor_offline_en_camino',

  // What staff have done on this computer, whoever was signed in
  documentosHechos = 'tesmor_doc_historial',
  tareasHechas = 'tesmor_resoluciones_done',

  // How the staff's home looked on this computer last
  aspectoDelTablero = 'tesmor_dash_aspecto',
  tarjetasSugeridas = 'tesmor_dash_sugeridas',

  // Gradebook
  minicursoAutomatico = 'tesmor_minicurso_calificaciones_auto',

  // Written by older versions only
  tokenAnterior = 'token',
  jwtAnterior = 'jwt_token',
  usuarioAnterior = 'tesmor_user',
  usuarioPrimero = 'user',
  sesionAnterior = 'tesmor_session_token',
  idSesionAnterior = 'tesmor_session_id',
  contrasenaAnterior = 'tesmor_last_alumno_pass',
}

export type Clave = `${CLAVE}`;

const SALIDA_TEMPORAL = 'tesmor_banio_';

export const claveDeSalidaTemporal = (idClase: string | number, idAlumno: string | number) =>
  `${SALIDA_TEMPORAL}${idClase}_${idAlumno}` as const;

export type ClaveDeSalidaTemporal = ReturnType<typeof claveDeSalidaTemporal>;

export const claveDeRecorrido = (id: string) => `tesmor_tour_${id}` as const;

/** Keys that the phone gives back to an emptied browser store, and forgets after a sign-out. */
export const CLAVES_DE_SESION: readonly Clave[] = [
  CLAVE.tokenAlumno,
  CLAVE.token,
  CLAVE.tokenAcceso,
  CLAVE.tokenRenovacion,
  CLAVE.tokenTutor,
  CLAVE.tokenProfesor,
  CLAVE.tokenPersonal,
  CLAVE.alumno,
  CLAVE.profesor,
  CLAVE.tutor,
  CLAVE.perfilAlumno,
  CLAVE.rol,
  CLAVE.perfilUsuario,
  CLAVE.sesionPropia,
];

/** Keys that tell who is signed in. They are replaced together when somebody signs in. */
export const CLAVES_DE_PERSONA: readonly Clave[] = /* @__PURE__ */ CLAVES_DE_SESION.concat(
  CLAVE.ultimoRol,
  CLAVE.usuario,
  CLAVE.usuarioEscritorio,
  CLAVE.hijos,
  CLAVE.hijoElegido,
  CLAVE.tokenAnterior,
  CLAVE.jwtAnterior,
  CLAVE.usuarioAnterior,
  CLAVE.usuarioPrimero,
  CLAVE.sesionAnterior,
  CLAVE.idSesionAnterior,
);

/** Keys that the phone gives back even after a sign-out. */
export const CLAVES_DE_CONFIGURACION: readonly Clave[] = [
  CLAVE.dispositivo,
  CLAVE.institucionActiva,
  CLAVE.institucion,
  CLAVE.primeraInstitucion,
  CLAVE.nombreInstitucion,
  CLAVE.dominioInstitucion,
  CLAVE.servidor,
  CLAVE.servidorApi,
];

/** Beginnings of the keys that outlive a sign-out and hold ids or names of one school: another one has the same ids. */
export const DE_UNA_ESCUELA: readonly string[] = [SALIDA_TEMPORAL, CLAVE.documentosHechos, CLAVE.tareasHechas];

/** Keys that signing out removes from the device. */
export const CLAVES_AL_SALIR: readonly Clave[] = [
  CLAVE.tokenAcceso,
  CLAVE.token,
  CLAVE.tokenRenovacion,
  CLAVE.tokenAlumno,
  CLAVE.tokenProfesor,
  CLAVE.tokenTutor,
  CLAVE.tokenPersonal,
  CLAVE.rol,
  CLAVE.ultimoRol,
  CLAVE.ultimoAlumno,
  CLAVE.ultimoTutor,
  CLAVE.ultimoProfesor,
  CLAVE.identificadorProfesor,
  CLAVE.contrasenaAnterior,
  CLAVE.alumno,
  CLAVE.profesor,
  CLAVE.tutor,
  CLAVE.usuario,
  CLAVE.sesionAnterior,
  CLAVE.idSesionAnterior,
  CLAVE.llaveRegistrada,
  CLAVE.idLlave,
  CLAVE.llavesPermitidas,
  CLAVE.menuAlumnoPlegado,
  CLAVE.hijoElegido,
  CLAVE.avisosAlumno,
  CLAVE.avisosTutor,
  CLAVE.autollenadoAlumno,
  CLAVE.autollenadoTutor,
  CLAVE.sesionPropia,
];

/** Keys that the frame of staff and teacher pages removes where the page has no auth client: passkeys stay. */
export const CLAVES_AL_SALIR_DEL_MARCO: readonly Clave[] = [
  CLAVE.token,
  CLAVE.tokenProfesor,
  CLAVE.tokenPersonal,
  CLAVE.tokenAlumno,
  CLAVE.tokenTutor,
  CLAVE.tokenAcceso,
  CLAVE.tokenRenovacion,
  CLAVE.rol,
  CLAVE.ultimoRol,
  CLAVE.profesor,
  CLAVE.alumno,
  CLAVE.tutor,
  CLAVE.usuario,
  CLAVE.sesionAnterior,
  CLAVE.idSesionAnterior,
  CLAVE.ultimoProfesor,
  CLAVE.identificadorProfesor,
  CLAVE.sesionPropia,
];

/** Keys that a student's sign-out removes from the phone's preferences. School, device, theme and outboxes stay. */
export const CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO: readonly Clave[] = [
  CLAVE.tokenAcceso,
  CLAVE.token,
  CLAVE.tokenRenovacion,
  CLAVE.tokenAlumno,
  CLAVE.rol,
  CLAVE.ultimoRol,
  CLAVE.alumno,
  CLAVE.ultimoAlumno,
  CLAVE.autollenadoAlumno,
  CLAVE.sesionAnterior,
  CLAVE.idSesionAnterior,
  CLAVE.llaveRegistrada,
  CLAVE.idLlave,
  CLAVE.llavesPermitidas,
  CLAVE.contrasenaAnterior,
  CLAVE.menuAlumnoPlegado,
  CLAVE.hijoElegido,
];

/** Keys that a student's sign-out removes from the browser, which also knows where push messages went. */
export const CLAVES_AL_SALIR_ALUMNO: readonly Clave[] = /* @__PURE__ */ CLAVES_AL_SALIR_ALUMNO_EN_TELEFONO.concat(
  CLAVE.avisosAlumno,
  CLAVE.avisosTutor,
);

/** Keys that a guardian's sign-out removes from the device. */
export const CLAVES_AL_SALIR_TUTOR: readonly Clave[] = [
  CLAVE.hijoElegido,
  CLAVE.tutor,
  CLAVE.usuario,
  CLAVE.token,
  CLAVE.tokenTutor,
  CLAVE.tokenAcceso,
  CLAVE.tokenRenovacion,
  CLAVE.rol,
  CLAVE.ultimoRol,
  CLAVE.ultimoTutor,
  CLAVE.autollenadoTutor,
  CLAVE.avisosTutor,
  CLAVE.sesionAnterior,
  CLAVE.idSesionAnterior,
  CLAVE.sesionPropia,
];

/** Keys that the start page removes from the phone's preferences when it opens after a sign-out. */
export const CLAVES_AL_EMPEZAR_EN_TELEFONO: readonly Clave[] = /* @__PURE__ */ CLAVES_DE_PERSONA.concat(
  CLAVE.ultimoAlumno,
  CLAVE.ultimoTutor,
  CLAVE.ultimoProfesor,
  CLAVE.identificadorProfesor,
);

/** Keys that the start page removes from the browser when it opens after a sign-out. */
export const CLAVES_AL_EMPEZAR: readonly Clave[] = /* @__PURE__ */ CLAVES_AL_EMPEZAR_EN_TELEFONO.concat(
  CLAVE.autollenadoAlumno,
  CLAVE.autollenadoTutor,
);
