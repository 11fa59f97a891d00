// The school's attendance by QR codes: who may project them, which phones count, what was scanned, and its settings.
import { leerAlumno } from '../../../runtime/datos/alumno';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto } from '../../../runtime/registro';
import { crearUnico } from '../../../runtime/una-vez/crear';

const RAIZ = '/api/qr/admin';

interface Pedido<Dato> {
  campo: string;
  leer: (crudo: Registro) => Dato;
  filtros?: Record<string, string>;
  siSeNiega: string;
}

/** Asks for a list. A school that never had any of these has no list either. */
async function pedirLista<Dato>(direccion: string, { campo, leer, ...pedido }: Pedido<Dato>): Promise<Dato[]> {
  try {
    return await pedir(RAIZ + direccion, { ...pedido, leer: (respuesta) => listaDe(respuesta[campo], leer) });
  } catch (error) {
    if (error instanceof PeticionRechazada && error.estado === 404) return [];
    throw error;
  }
}

const entero = (crudo: Registro, campo: string) => Math.trunc(numero(crudo, campo) ?? 0);

const leerCifras = (crudo: Registro) => ({
  generadores: numero(crudo, 'generadores'),
  dispositivos: numero(crudo, 'dispositivos'),
  checkinsHoy: numero(crudo, 'checkinsHoy'),
  tokensActivos: numero(crudo, 'tokensActivos'),
});

export type CifrasQr = ReturnType<typeof leerCifras>;

export const pedirCifras = () =>
  pedir(`${RAIZ}/estadisticas`, { leer: leerCifras, siSeNiega: 'No se pudo cargar el resumen.' });

const leerGenerador = (crudo: Registro) => ({
  id: entero(crudo, 'Id'),
  idUsuario: idDe(crudo.Id_Usuario),
  nombre: texto(crudo, 'Nombre_Usuario') || 'Sin nombre',
  tipo: texto(crudo, 'Tipo_Usuario'),
  paraPlantel: siNo(crudo, 'Puede_Generar_Plantel'),
  paraClases: siNo(crudo, 'Puede_Generar_Clases'),
  sinConexion: siNo(crudo, 'Puede_Descargar_Lote_Offline'),
  activo: siNo(crudo, 'Activo'),
  desde: texto(crudo, 'FechaAutorizacion'),
});

/** Member of the staff who may have codes made. */
export type Generador = ReturnType<typeof leerGenerador>;

export const pedirGeneradores = () =>
  pedirLista('/generadores', {
    campo: 'generadores',
    leer: leerGenerador,
    siSeNiega: 'Error al cargar los generadores autorizados',
  });

interface Autorizacion {
  idUsuario: string;
  tipoUsuario: string;
  puedeGenerarPlantel: boolean;
  puedeGenerarClases: boolean;
  puedeDescargarOffline: boolean;
  notas: string;
}

export const agregarGenerador = (cuerpo: Autorizacion) =>
  crearUnico({
    que: ['generador', cuerpo],
    hay: async () =>
      (await pedirGeneradores()).some(
        (uno) =>
          uno.idUsuario === cuerpo.idUsuario &&
          uno.paraPlantel === cuerpo.puedeGenerarPlantel &&
          uno.paraClases === cuerpo.puedeGenerarClases &&
          uno.sinConexion === cuerpo.puedeDescargarOffline,
      ),
    hacer: () => pedir(`${RAIZ}/generadores`, { cuerpo, siSeNiega: 'Error al agregar generador' }),
  });

export const activarGenerador = (id: number, activo: boolean) =>
  pedir(`${RAIZ}/generadores/${id}/toggle`, { metodo: 'PUT', cuerpo: { activo } });

export const quitarGenerador = (id: number) =>
  pedir(`${RAIZ}/generadores/${id}`, { metodo: 'DELETE', siSeNiega: 'Error al eliminar generador' });

const leerUsuario = (crudo: Registro) => ({
  id: idDe(crudo.id),
  nombre: texto(crudo, 'nombre'),
  tipo: texto(crudo, 'tipo'),
  descripcion: texto(crudo, 'tipoDescripcion', 'tipo'),
  esAdmin: siNo(crudo, 'esAdmin'),
});

export type Usuario = ReturnType<typeof leerUsuario>;

export const pedirUsuarios = (q: string) =>
  pedirLista('/buscar-usuarios', {
    campo: 'usuarios',
    leer: leerUsuario,
    filtros: { q },
    siSeNiega: 'No se pudo buscar.',
  });

function leerDispositivo(crudo: Registro) {
  const { id: idAlumno, nombre: alumno } = leerAlumno(crudo);
  return {
    id: entero(crudo, 'Id_Dispositivo'),
    idAlumno,
    alumno: alumno || 'Sin nombre',
    nombre: texto(crudo, 'DeviceName') || 'Dispositivo',
    modelo: texto(crudo, 'Modelo_Dispositivo'),
    plataforma: texto(crudo, 'Plataforma') === 'IOS' ? 'iOS' : 'Android',
    /** Way in which its owner is recognised; empty where the phone can't do that. */
    biometria: siNo(crudo, 'BiometriaHabilitada') ? texto(crudo, 'TipoBiometria') || 'Habilitada' : '',
    ultimoUso: texto(crudo, 'UltimoUso'),
    activo: siNo(crudo, 'Activo'),
  };
}

export type Dispositivo = ReturnType<typeof leerDispositivo>;

export const pedirDispositivos = () =>
  pedirLista('/dispositivos', {
    campo: 'dispositivos',
    leer: leerDispositivo,
    siSeNiega: 'Error al cargar los dispositivos',
  });

export const quitarDispositivo = (id: number) =>
  pedir(`${RAIZ}/dispositivos/${id}`, { metodo: 'DELETE', siSeNiega: 'Error al desvincular dispositivo' });

function leerCheckin(crudo: Registro) {
  const { id: idAlumno, nombre: alumno } = leerAlumno(crudo);
  return {
    fecha: texto(crudo, 'Fecha_Registro'),
    idAlumno,
    alumno,
    movimiento: texto(crudo, 'TipoMovimiento'),
    contexto: texto(crudo, 'Contexto'),
    puntualidad: texto(crudo, 'EstadoHorario'),
    modo: texto(crudo, 'Modo'),
  };
}

/** Scan that counted, in the server's codes. */
export type Checkin = ReturnType<typeof leerCheckin>;

export const pedirCheckins = (fechas: Record<string, string>) =>
  pedirLista('/historial', {
    campo: 'registros',
    leer: leerCheckin,
    filtros: fechas,
    siSeNiega: 'Error al cargar el historial',
  });

const leerConfiguracion = (crudo: Registro) => ({
  expiracion: texto(crudo, 'TOKEN_EXPIRACION_SEGUNDOS') || '15',
  refresco: texto(crudo, 'TOKEN_REFRESH_SEGUNDOS') || '10',
  sinConexion: texto(crudo, 'PERMITIR_MODO_OFFLINE') !== '0',
  soloVinculados: texto(crudo, 'VALIDAR_DISPOSITIVO_VINCULADO') !== '0',
  horasDeLote: texto(crudo, 'LOTE_OFFLINE_EXPIRACION_HORAS') || '24',
});

/** Settings: how long codes live, and who may scan them. */
export type ConfiguracionQr = ReturnType<typeof leerConfiguracion>;

export const pedirConfiguracion = () =>
  pedir(`${RAIZ}/configuracion`, {
    leer: ({ configuracion }) => leerConfiguracion(registroDe(configuracion)),
    siSeNiega: 'Error al cargar la configuración',
  });

export const guardarConfiguracion = (configuracion: ConfiguracionQr) =>
  pedir(`${RAIZ}/configuracion`, {
    metodo: 'PUT',
    cuerpo: {
      TOKEN_EXPIRACION_SEGUNDOS: configuracion.expiracion,
      TOKEN_REFRESH_SEGUNDOS: configuracion.refresco,
      PERMITIR_MODO_OFFLINE: configuracion.sinConexion ? '1' : '0',
      VALIDAR_DISPOSITIVO_VINCULADO: configuracion.soloVinculados ? '1' : '0',
      LOTE_OFFLINE_EXPIRACION_HORAS: configuracion.horasDeLote,
    },
    siSeNiega: 'Error al guardar configuración',
  });
