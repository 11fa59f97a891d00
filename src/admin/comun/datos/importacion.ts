import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, siNo, texto } from '../../../runtime/registro';

/** Field that a list may have of a student and of his guardian, by the server's own name. */
export type CampoDeLista =
  | 'Nro_de_Control'
  | 'Nombre_Completo'
  | 'ApPaterno'
  | 'ApMaterno'
  | 'Nombre'
  | 'Apellidos_Juntos'
  | 'curp'
  | 'Sexo'
  | 'Domicilio'
  | 'Id_Grado'
  | 'Id_Grupo'
  | 'idTurno'
  | 'Carrera'
  | 'NomTutor'
  | 'Parentesco'
  | 'Tutor_Nombre'
  | 'Tutor_ApPaterno'
  | 'Tutor_ApMaterno'
  | 'Tutor_CURP'
  | 'Tutor_Email'
  | 'Tutor_Telefono';

export type DatosDeLista = Partial<Record<CampoDeLista, string>>;

/** Student as a list has him; `_fila` is the row's number there. */
export type AlumnoDeLista = DatosDeLista & { _fila: number };

/** List for the server to analyse: the students who could be read here, or the whole file. */
export type Documento = { alumnos: AlumnoDeLista[] } | { base64: string; nombreArchivo: string; mimeType: string };

export interface Conflicto {
  campo: string;
  tipo: string;
  mensaje: string;
  sugerencia: string;
}

interface Reparacion {
  campo: string;
  accion: string;
  valorReparado: string;
}

export type EstadoDeFila = 'VALIDO' | 'REPARADO_IA' | 'EXISTENTE' | 'DISCREPANCIA';

const leerTutor = (crudo: Registro) => ({
  detectado: siNo(crudo, 'detectado'),
  nombreCompleto: texto(crudo, 'nombreCompleto'),
  nombre: texto(crudo, 'nombre'),
  apPaterno: texto(crudo, 'apPaterno'),
  apMaterno: texto(crudo, 'apMaterno'),
  parentesco: texto(crudo, 'parentesco'),
  telefono: texto(crudo, 'telefono'),
  email: texto(crudo, 'email'),
  curp: texto(crudo, 'curp'),
  /** The student will be linked to an account that is there. */
  existe: siNo(crudo, 'existeEnBd'),
  /** An account will be opened. */
  esNuevo: siNo(crudo, 'crearaCuenta'),
});

const leerClase = (crudo: Registro) => ({
  Id_Grado: texto(crudo, 'Id_Grado'),
  Id_Grupo: texto(crudo, 'Id_Grupo'),
  idTurno: texto(crudo, 'idTurno'),
});

/** Class by the school's codes. What is not known is empty. */
export type Clase = ReturnType<typeof leerClase>;

/** What a list calls a class, and those of the school that it may mean. */
export interface ClaseEscrita {
  /** Words of the list: "1 A TM". Empty where it names no class. */
  nombre: string;
  posibles: readonly Clase[];
}

const ESTADOS = new Set<string>(['VALIDO', 'REPARADO_IA', 'EXISTENTE']);

const leerFila = (crudo: Registro) => ({
  fila: numero(crudo, '_fila') ?? 0,
  datos: Object.fromEntries(
    Object.entries(registroDe(crudo.data)).map(([campo, valor]) => [campo, String(valor ?? '').trim()]),
  ) as DatosDeLista,
  /** A state that this page does not know has to be looked at. */
  estado: (ESTADOS.has(texto(crudo, '_estado')) ? texto(crudo, '_estado') : 'DISCREPANCIA') as EstadoDeFila,
  reparaciones: listaDe(
    crudo._reparaciones,
    (una): Reparacion => ({
      campo: texto(una, 'campo'),
      accion: texto(una, 'accion'),
      valorReparado: texto(una, 'valorReparado'),
    }),
  ),
  conflictos: listaDe(
    crudo._discrepancias,
    (uno): Conflicto => ({
      campo: texto(uno, 'campo'),
      tipo: texto(uno, 'tipo'),
      mensaje: texto(uno, 'mensaje'),
      sugerencia: texto(uno, 'sugerencia'),
    }),
  ),
  /** Enrolled already. */
  inscrito: siNo(crudo, '_existeEnBd'),
  razon: texto(crudo, '_razonExistencia'),
  /** Class in which who is enrolled is now. */
  claseActual: leerClase(registroDe(crudo._claseActual)),
  tutor: leerTutor(registroDe(crudo._tutorInfo)),
  /** Telephone and e-mail that the list gives to this guardian and to other families: nobody is known by them. */
  contactosComunes: [] as string[],
  claseEscrita: { nombre: '', posibles: [] } as ClaseEscrita,
  /** Class that the student gets as things stand. */
  clase: leerClase({}),
  /** Class that the person gave to this student alone. */
  claseDada: undefined as Clase | undefined,
});

/** Student of the list, as the analysis and then the person left him. */
export type Fila = ReturnType<typeof leerFila>;

const leerInforme = (crudo: Registro) => {
  if (!Array.isArray(crudo.rows)) throw new Error('Error en el análisis de pre-flight');
  const filas = listaDe(crudo.rows, leerFila);
  return {
    filas,
    total: numero(crudo, 'total') ?? filas.length,
    cuentas: {
      validos: numero(crudo, 'validos') ?? 0,
      autoreparados: numero(crudo, 'autoreparados') ?? 0,
      existentes: numero(crudo, 'existentes') ?? 0,
      discrepancias: numero(crudo, 'discrepancias') ?? 0,
      tutores: numero(registroDe(crudo.tutores), 'detectados') ?? 0,
      /** With its sign: "87.5%". */
      aprobacion: texto(registroDe(crudo.resumenSalud), 'tasaAprobacionDirecta'),
    },
  };
};

/** Findings of the server in a list. */
export type Informe = ReturnType<typeof leerInforme>;

/** Time for the list of a whole school. */
const PLAZO_MS = 300_000;

export const analizarLista = (documento: Documento, corte: AbortSignal) =>
  pedir('/api/alumnos/import/preflight', {
    cuerpo: documento,
    plazo: PLAZO_MS,
    corte,
    leer: leerInforme,
    siSeNiega: 'Error en el análisis de pre-flight',
  });

interface Envio {
  alumnos: DatosDeLista[];
  skipExisting: boolean;
  crearCuentasTutores: boolean;
}

const leerFallo = (crudo: Registro) => ({
  fila: texto(crudo, 'fila'),
  control: texto(crudo, 'nroControl'),
  motivo: texto(crudo, 'error'),
});

/** Enrols the students of a list. The answer names those who were refused. */
export async function importarAlumnos(envio: Envio) {
  const { aceptada, estado, mensaje, datos } = await intentar('/api/alumnos/importar', {
    cuerpo: envio,
    plazo: PLAZO_MS,
    leer: ({ success, detalle }) => ({
      exito: success === true,
      fallos: listaDe(detalle, (una) => una)
        .filter(({ success }) => success === false)
        .map(leerFallo),
    }),
  });
  if (estado === 401) throw new PeticionRechazada(mensaje, estado);
  const siCalla = estado === 500 ? 'Error en el servidor al guardar el lote' : 'Error en la importación';
  const exito = aceptada && datos.exito;
  return { exito, mensaje: mensaje || (estado < 400 ? '' : siCalla), fallos: datos.fallos };
}

export type Resultado = Awaited<ReturnType<typeof importarAlumnos>>;
