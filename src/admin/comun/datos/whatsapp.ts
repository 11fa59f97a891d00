// The account through which the school's WhatsApp messages go out, and what went out.
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, idDe, listaDe, type Registro, registroDe, siNo, texto } from '../../../runtime/registro';

const AJUSTES = '/api/whatsapp/configuracion';

const leerAjustes = (crudo: Registro) => ({
  /** Tells whether there is a key, which itself stays with the server. */
  hayClave: texto(crudo, 'ApiKey') !== '',
  baseUrl: texto(crudo, 'BaseUrl'),
  numero: texto(crudo, 'FromNumber'),
  plantilla: texto(crudo, 'TemplateName'),
  idioma: texto(crudo, 'DefaultLanguage') || 'es',
  /** Milliseconds. */
  timeout: cantidad(crudo, 'TimeoutMs') || 30_000,
  activa: siNo(crudo, 'Enabled'),
});

export type AjustesWhatsApp = ReturnType<typeof leerAjustes>;

/** Asks for the settings, which are empty where the school has no account yet. */
export async function pedirAjustes(): Promise<AjustesWhatsApp> {
  try {
    return await pedir(AJUSTES, {
      leer: ({ data }) => leerAjustes(registroDe(data)),
      siSeNiega: 'No se pudo cargar la configuración del servidor.',
    });
  } catch (error) {
    if (error instanceof PeticionRechazada && error.respuesta.code === 'UNAUTHORIZED')
      throw new Error('No tienes permisos para ver esta configuración', { cause: error });
    throw error;
  }
}

/** Saves the settings. Without a new key the stored one stays. */
export const guardarAjustes = (ajustes: Omit<AjustesWhatsApp, 'hayClave'>, clave: string) =>
  pedir(AJUSTES, {
    metodo: 'PUT',
    cuerpo: {
      ...(clave && { ApiKey: clave }),
      BaseUrl: ajustes.baseUrl,
      FromNumber: ajustes.numero,
      TemplateName: ajustes.plantilla,
      DefaultLanguage: ajustes.idioma,
      TimeoutMs: ajustes.timeout,
      Enabled: ajustes.activa,
    },
    siSeNiega: 'Error al guardar configuración',
    siNadieContesta: 'Hubo un error de conexión al servidor.',
  });

const leerEnvio = (crudo: Registro) => {
  const estado = texto(crudo, 'EstadoRespuesta');
  return {
    fecha: texto(crudo, 'FechaHoraEvento', 'FechaEnvio', 'CreatedAt'),
    alumno: texto(crudo, 'NombreAlumno'),
    idAlumno: idDe(crudo.IdAlumno),
    numero: texto(crudo, 'NumeroDestino'),
    tipo: texto(crudo, 'TipoNotificacion', 'Canal'),
    /** State as the delivering company calls it; empty while it says nothing. */
    estado,
    entregado: siNo(crudo, 'Exitoso') || ['DELIVERED', 'SENT'].includes(estado),
  };
};

export type EnvioWhatsApp = ReturnType<typeof leerEnvio>;

export const pedirEnvios = () =>
  pedir('/api/whatsapp/logs', {
    filtros: { page: 1, limit: 25 },
    leer: ({ data }) => listaDe(data, leerEnvio),
    siSeNiega: 'Error al cargar la bitácora de mensajes desde el servidor.',
  });
