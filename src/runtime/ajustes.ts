import { AJUSTES_PROPIOS } from './ajustes-propios';

interface Escuela {
  /** First part of its host, which lies under `dominio`. */
  id: string;
  nombre: string;
  nombreCompleto: string;
  ciudad: string;
  estado: string;
}

/** Settings that each deployment of the service chooses for itself, in `ajustes-propios.ts`. */
export interface Ajustes {
  /** Domain under which the hub, the served hosts and the schools' own hosts live. */
  dominio: string;
  /** Older domain of the service, or else the same: its hosts are read as the same host under `dominio`. */
  dominioAnterior: string;
  /** Origin that answers for every institution: the one that the shells talk to. */
  origenCentral: string;
  /** Velmar's own host, with which its phone app talks. */
  origenVelmar: string;
  /** Origin of Velmar's server, if that is not under the page's own host. */
  apiDeVelmar: string;
  /** People who answer for Velmar's data, for its legal texts. What is empty stands out there until it is written. */
  responsableDeVelmar: {
    titular: string;
    registroDeMarca: string;
    domicilio: string;
    correoDePrivacidad: string;
    correoArco: string;
  };
  /** School whose attendance Velmar's assistant can ask for, and how it is called for short. */
  plantelDelRadar: { id: string; nombre: string };
  /** Site on which schools get to know the service. */
  origenPublico: string;
  /** Service that draws QR codes, if not under the page's own host. */
  origenDeCodigosQr: string;
  institucionPredeterminada: string;
  /** The service's schools, among which visitors of the public site find theirs. */
  escuelas: [Escuela, ...Escuela[]];
  /** Name, for people, of the place with the Android app's installers, and the address of the built-in version's. */
  almacenDeInstaladores: string;
  instaladorPredeterminado: string;
  /** Text that phones and school add to a student's data to work out the credential's rotating code. */
  sufijoCredencial: string;
  /** Stands for a missing CURP in the credential. */
  curpFaltante: string;
  /** Domain of the addresses that the server gives guardians without an e-mail of their own. */
  dominioSinCorreo: string;
  /** Page on which the government tells people their CURP. */
  consultaDeCurp: string;
  /** The outside video platform, and where it keeps its videos' still images. */
  sitioDeVideos: string;
  sitioDeImagenes: string;
  /** Whom the staff ask when something does not work, and when. On the public site schools write there, too. */
  correoDeSoporte: string;
  telefonoDeSoporte: string;
  horarioDeSoporte: string;
  /** Opens a WhatsApp conversation with the international number that follows. */
  chatDeWhatsApp: string;
  /** Whether the service has the AI assistants: without them no page offers or loads them. */
  conAsistentes: boolean;
}

declare global {
  /** Set before the page's scripts run, by a shell, a simulator or a test that brings values of its own. */
  var __TESMOR_AJUSTES__: Partial<Ajustes> | undefined;
}

/** What the demo has invented: each deployment sets all of these. */
export const DE_MUESTRA = {
  dominio: 'tesmor.example',
  dominioAnterior: 'tesmor.example.mx',
  origenCentral: 'https://movil.tesmor.example',
  origenVelmar: 'https://velmar.tesmor.example',
  responsableDeVelmar: { titular: '', registroDeMarca: '', domicilio: '', correoDePrivacidad: '', correoArco: '' },
  plantelDelRadar: { id: 'orvic318', nombre: 'ORVIC 318' },
  origenPublico: 'https://www.tesmor.example',
  institucionPredeterminada: 'orvic318',
  escuelas: [
    {
      id: 'orvic318',
      nombre: 'ORVIC 318',
      nombreCompleto: 'Escuela Secundaria ORVIC 318',
      ciudad: 'Ciudad de México',
      estado: 'CDMX',
    },
    {
      id: 'tolmera',
      nombre: 'Colegio Tolmera',
      nombreCompleto: 'Colegio Tolmera',
      ciudad: 'Puebla',
      estado: 'Puebla',
    },
  ],
  almacenDeInstaladores: 'Archivos Tesmor',
  instaladorPredeterminado: 'https://archivos.tesmor.example/movil/tesmor-v1.0.23.apk',
  sufijoCredencial: 'SUFIJO_DE_PRUEB4',
  dominioSinCorreo: 'sin-correo.tesmor.example',
  correoDeSoporte: 'soporte@tesmor.example',
  telefonoDeSoporte: '55 5550 0100',
  horarioDeSoporte: 'lunes a viernes, de 8:00 a 16:00',
} satisfies Partial<Ajustes>;

export const {
  dominio: DOMINIO,
  dominioAnterior: DOMINIO_ANTERIOR,
  origenCentral: ORIGEN_CENTRAL,
  origenVelmar: ORIGEN_VELMAR,
  apiDeVelmar: API_DE_VELMAR,
  responsableDeVelmar: RESPONSABLE_DE_VELMAR,
  plantelDelRadar: PLANTEL_DEL_RADAR,
  origenPublico: ORIGEN_PUBLICO,
  origenDeCodigosQr: ORIGEN_DE_CODIGOS_QR,
  institucionPredeterminada: INSTITUCION_PREDETERMINADA,
  escuelas: ESCUELAS,
  almacenDeInstaladores: ALMACEN_DE_INSTALADORES,
  instaladorPredeterminado: INSTALADOR_PREDETERMINADO,
  sufijoCredencial: SUFIJO_CREDENCIAL,
  curpFaltante: CURP_FALTANTE,
  dominioSinCorreo: DOMINIO_SIN_CORREO,
  consultaDeCurp: CONSULTA_DE_CURP,
  sitioDeVideos: SITIO_DE_VIDEOS,
  sitioDeImagenes: SITIO_DE_IMAGENES,
  correoDeSoporte: CORREO_DE_SOPORTE,
  telefonoDeSoporte: TELEFONO_DE_SOPORTE,
  horarioDeSoporte: HORARIO_DE_SOPORTE,
  chatDeWhatsApp: CHAT_DE_WHATSAPP,
  conAsistentes: CON_ASISTENTES,
}: Ajustes = {
  ...DE_MUESTRA,
  apiDeVelmar: '',
  origenDeCodigosQr: '',
  curpFaltante: 'SIN_CURPREG',
  consultaDeCurp: 'https://www.gob.mx/curp/',
  sitioDeVideos: 'https://www.youtube.com',
  sitioDeImagenes: 'https://i.ytimg.com',
  chatDeWhatsApp: 'https://wa.me/',
  conAsistentes: true,
  ...AJUSTES_PROPIOS,
  ...globalThis.__TESMOR_AJUSTES__,
};

export const HOST_CENTRAL = new URL(ORIGEN_CENTRAL).hostname;

/**
 * Hosts that pages of their own institution talk to directly once it has been chosen; the others go through the hub.
 */
export const HOSTS_DIRECTOS: ReadonlySet<string> = new Set([
  HOST_CENTRAL,
  ...[INSTITUCION_PREDETERMINADA, 'pruebas', 'velmar'].map((etiqueta) => `${etiqueta}.${DOMINIO}`),
]);

/** Hosts that answer directly; any other host of the service is replaced by the hub. */
export const HOSTS_SERVIDOS: ReadonlySet<string> = new Set([
  ...HOSTS_DIRECTOS,
  ...['api', 'app', 'brivanta', 'demo', 'grupo', 'portal', ...ESCUELAS.map(({ id }) => id)].map(
    (etiqueta) => `${etiqueta}.${DOMINIO}`,
  ),
]);

/** Hosts on which the desktop shell shows its pages. */
export const HOSTS_ESCRITORIO: ReadonlySet<string> = new Set([
  `desktop.${DOMINIO}`,
  `desktop.${DOMINIO_ANTERIOR}`,
  'tesmor.local',
]);

/** Addresses of older hosts, still written in what the shells keep. */
export const PREFIJOS_API_ANTERIORES: readonly string[] = [
  ...HOSTS_ESCRITORIO,
  `escolar.${DOMINIO}`,
  `escolar.${DOMINIO_ANTERIOR}`,
  `servidor.${DOMINIO}`,
  `servidor.${DOMINIO_ANTERIOR}`,
].map((host) => `https://${host}/api/`);

/** First labels of the service's hosts that open the institution picker of the device. */
export const ETIQUETAS_CENTRALES: ReadonlySet<string> = new Set(['portal', 'app', 'movil', 'desktop']);

/** First labels of the service's hosts that never name a school. */
export const ETIQUETAS_RESERVADAS: ReadonlySet<string> = new Set([
  ...ETIQUETAS_CENTRALES,
  'api',
  'brivanta',
  'demo',
  'escolar',
  'grupo',
  'velmar',
  'www',
]);

export const FORMA_INSTITUCION = /^[a-z0-9_-]{2,50}$/;

/** Name by which the server knows the phone app. */
export const MARCA_TELEFONO = 'tesmor-movil';

/** Schemes under which the phone app serves its own pages. */
export const ESQUEMAS_TELEFONO: ReadonlySet<string> = new Set(['tesmor:', 'tesmor-movil:', 'tesmor-archivo:']);

/** Paths that the phone app answers itself. */
export const PREFIJO_INTERNO_TELEFONO = '/_tesmor-movil/';
