import { leerAlumno } from '../../../runtime/datos/alumno';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { type Envio, intentar, pedir } from '../../../runtime/peticiones/pedir';
import { esLista, idDe, listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';

const RAIZ = '/api/caja-notificaciones';
const CABEN = 50;

function leerAlerta(cruda: Registro) {
  const { id: idAlumno, nombre: alumno } = leerAlumno(cruda);
  return {
    id: idDe(cruda.Id),
    tipo: texto(cruda, 'Tipo'),
    titulo: texto(cruda, 'Titulo'),
    mensaje: texto(cruda, 'Mensaje'),
    prioridad: texto(cruda, 'Prioridad'),
    icono: texto(cruda, 'Icono'),
    /** Role of whoever raised it. */
    origen: texto(cruda, 'Origen_Rol').toUpperCase() || 'SISTEMA',
    fecha: texto(cruda, 'FechaEnvio'),
    leida: siNo(cruda, 'Leida'),
    url: texto(cruda, 'Url'),
    profesor: texto(cruda, 'Nombre_Profesor'),
    alumno,
    idAlumno,
    materia: texto(cruda, 'Nombre_Materia'),
  };
}

export type AlertaPersonal = ReturnType<typeof leerAlerta>;

export interface Buzon {
  alertas: AlertaPersonal[];
  /** Number of unread alerts, also of those too old to be listed. */
  sinLeer: number;
}

const SIN_SERVIDOR = 'Error al conectar con el servidor de alertas.';
const SIN_ALERTAS = 'Error al cargar alertas directivas.';

const pedirAlertas = (filtros: Envio['filtros']): Promise<Buzon> =>
  pedir(`${RAIZ}/admin-inbox`, {
    filtros: { ...filtros, limite: CABEN },
    leer(respuesta) {
      const alertas = respuesta.alertas ?? respuesta.data;
      return {
        alertas: listaDe(alertas, leerAlerta),
        sinLeer: esLista(alertas) ? (numero(respuesta, 'unreadCount', 'unread') ?? 0) : 0,
      };
    },
  }).catch((cause) => {
    throw new Error(cause instanceof PeticionRechazada && cause.estado === 200 ? SIN_ALERTAS : SIN_SERVIDOR, { cause });
  });

/** Asks for the newest alerts of a department, which its role names. */
export const pedirBuzon = (rolDestino: number): Promise<Buzon> => pedirAlertas({ rolDestino });

interface FiltroDeAlertas {
  /** Codes, separated by commas. */
  prioridad?: string;
  soloNoLeidas?: boolean;
}

/** Asks for the newest alerts that are for the reader, whichever department they come from. */
export const pedirBuzonPropio = ({ prioridad, soloNoLeidas }: FiltroDeAlertas): Promise<Buzon> =>
  pedirAlertas({ prioridad, soloNoLeidas: soloNoLeidas ? 'true' : undefined });

/** Marks an alert as read, also when the reader follows it to another page. */
export const marcarLeida = (id: string) =>
  intentar(`${RAIZ}/admin-marcar-leida/${encodeURIComponent(id)}`, { metodo: 'PUT', aunqueSeCierre: true });

/** Marks all alerts of the reader as read, whichever department they are for. */
export const marcarTodasLeidas = () => intentar(`${RAIZ}/admin-marcar-todas-leidas`, { metodo: 'PUT' });

function leerDiscrepancia(cruda: Registro) {
  const { nombre, grado, grupo } = leerAlumno(cruda);
  return {
    tipo: texto(cruda, 'Tipo_Movimiento'),
    titulo: texto(cruda, 'Titulo'),
    alumno: nombre || texto(cruda, 'Alumno') || 'Alumno',
    grado,
    grupo,
    entrada: texto(cruda, 'Hora_Entrada'),
    materia: texto(cruda, 'Materia') || 'Materia activa',
  };
}

export type Discrepancia = ReturnType<typeof leerDiscrepancia>;

const TIPOS = ['DISCREPANCIA_AULA', 'FALTA_CON_ENTRADA'];

/** Asks for students who came through the gate and were marked absent in class. */
export const pedirDiscrepancias = (): Promise<Discrepancia[]> =>
  pedir(`${RAIZ}/alertas-tiempo-real`, {
    leer: ({ alertas }) =>
      listaDe(alertas, leerDiscrepancia).filter(
        ({ tipo, titulo }) => TIPOS.includes(tipo) || titulo.includes('falta en el aula'),
      ),
  });
