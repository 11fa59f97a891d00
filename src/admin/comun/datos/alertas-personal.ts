import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { esLista, idDe, listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';

const RAIZ = '/api/caja-notificaciones';
const CABEN = 50;

/** What a department of the school is told. */
export interface AlertaPersonal {
  id: string;
  tipo: string;
  titulo: string;
  mensaje: string;
  prioridad: string;
  fecha: string;
  leida: boolean;
  url: string;
  profesor: string;
  alumno: string;
  idAlumno: string;
}

const leerAlerta = (cruda: Registro): AlertaPersonal => ({
  id: idDe(cruda.Id),
  tipo: texto(cruda, 'Tipo'),
  titulo: texto(cruda, 'Titulo'),
  mensaje: texto(cruda, 'Mensaje'),
  prioridad: texto(cruda, 'Prioridad'),
  fecha: texto(cruda, 'FechaEnvio'),
  leida: siNo(cruda, 'Leida'),
  url: texto(cruda, 'Url'),
  profesor: texto(cruda, 'Nombre_Profesor'),
  alumno: texto(cruda, 'Nombre_Alumno'),
  idAlumno: idDe(cruda.Id_Alumnado),
});

export interface Buzon {
  alertas: AlertaPersonal[];
  /** Also those that are too old to be listed. */
  sinLeer: number;
}

const SIN_SERVIDOR = 'Error al conectar con el servidor de alertas.';

/** The newest alerts of a department, which its role names. */
export const pedirBuzon = (rolDestino: number): Promise<Buzon> =>
  pedir(`${RAIZ}/admin-inbox`, {
    filtros: { rolDestino, limite: CABEN },
    leer: (respuesta) => ({
      alertas: listaDe(respuesta.alertas, leerAlerta),
      sinLeer: esLista(respuesta.alertas) ? (numero(respuesta, 'unreadCount') ?? 0) : 0,
    }),
  }).catch((cause) => {
    throw new Error(SIN_SERVIDOR, { cause });
  });

export const marcarLeida = (id: string) =>
  intentar(`${RAIZ}/admin-marcar-leida/${encodeURIComponent(id)}`, { metodo: 'PUT' });

/** All that the reader has, whichever department it is for. */
export const marcarTodasLeidas = () => intentar(`${RAIZ}/admin-marcar-todas-leidas`, { metodo: 'PUT' });

const leerDiscrepancia = (cruda: Registro) => ({
  tipo: texto(cruda, 'Tipo_Movimiento'),
  titulo: texto(cruda, 'Titulo'),
  alumno: texto(cruda, 'Nombre_Completo', 'Alumno') || 'Alumno',
  grado: texto(cruda, 'Grado'),
  grupo: texto(cruda, 'Grupo'),
  entrada: texto(cruda, 'Hora_Entrada'),
  materia: texto(cruda, 'Materia') || 'Materia activa',
});

export type Discrepancia = ReturnType<typeof leerDiscrepancia>;

const TIPOS = ['DISCREPANCIA_AULA', 'FALTA_CON_ENTRADA'];

/** Who has come through the gate and was marked absent in class. */
export const pedirDiscrepancias = (): Promise<Discrepancia[]> =>
  pedir(`${RAIZ}/alertas-tiempo-real`, {
    leer: ({ alertas }) =>
      listaDe(alertas, leerDiscrepancia).filter(
        ({ tipo, titulo }) => TIPOS.includes(tipo) || titulo.includes('falta en el aula'),
      ),
  });
