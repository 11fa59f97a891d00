// The marks of one activity, as the server has them and as the teacher writes them.
import { redondear } from '../../../runtime/formato/redondear';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';
import { CALIFICACIONES, PLAZO_MS } from '../datos';
import { ACREDITA, leerPuntos } from '../notas/calificacion';
import { notasEnCola, seguirEnvios } from '../sin-guardar/pendientes';

/** What stands beside a student's name. */
export interface Nota {
  /** Points, as typed. */
  valor: string;
  entregado: boolean;
  /** For the student to read. */
  retroalimentacion: string;
}

export interface Fila {
  idAlumnado: string;
  nombre: string;
  control: string;
  /** What the server has, or will have from this device. */
  guardada: Nota;
  escrita: Nota;
}

/** A mark as it is sent, and as it waits on the device. */
export interface NotaEnviada {
  idAlumnado: string;
  valor: number;
  entregado: boolean;
  retroalimentacion: string | null;
}

/** Of the server's row, or of a mark that was sent. */
function leerNota(cruda: Registro): Nota {
  const puntos = numero(cruda, 'Calificacion', 'valor');
  const nadieDijo = texto(cruda, 'Entregado', 'entregado') === '';
  return {
    valor: String(puntos ?? ''),
    entregado: nadieDijo ? puntos !== undefined : siNo(cruda, 'Entregado', 'entregado'),
    retroalimentacion: texto(cruda, 'Retroalimentacion', 'retroalimentacion'),
  };
}

function leerFila(cruda: Registro, enviadas: Map<string, Registro>): Fila {
  const idAlumnado = texto(cruda, 'Id_Alumnado');
  const guardada = leerNota(enviadas.get(idAlumnado) ?? cruda);
  const [nombre, control] = [texto(cruda, 'Nombre_Completo'), texto(cruda, 'Nro_de_Control')];
  return { idAlumnado, nombre, control, guardada, escrita: guardada };
}

/** The activity's students in the server's order, with the marks that it may not know yet. */
export async function pedirFilas(idActividad: string): Promise<Fila[]> {
  const sinRespuesta = await seguirEnvios();
  const crudas = await pedir(`${CALIFICACIONES}/actividades/${idActividad}/alumnos`, {
    leer: ({ data }) => listaDe(data, (cruda) => cruda),
  });
  const enviadas = notasEnCola(idActividad, await sinRespuesta());
  return crudas.map((cruda) => leerFila(cruda, enviadas));
}

export const enviarNotas = (idActividad: string, calificaciones: NotaEnviada[]) =>
  intentar(`${CALIFICACIONES}/actividades/${idActividad}/calificar`, { cuerpo: { calificaciones }, plazo: PLAZO_MS });

/** Whoever has a mark has handed something in. */
export const conValor = (nota: Nota, valor: string): Nota => ({
  ...nota,
  valor,
  entregado: nota.entregado || leerPuntos(valor) !== undefined,
});

export type Situacion = 'pending' | 'passed' | 'failed';

/** An activity is passed with six tenths of what it is worth. */
export function situacionDe({ escrita }: Fila, maximo: number): Situacion {
  const puntos = leerPuntos(escrita.valor);
  if (puntos === undefined) return 'pending';
  return 10 * puntos >= ACREDITA * maximo ? 'passed' : 'failed';
}

export const esIlegible = ({ escrita: { valor } }: Fila): boolean =>
  valor.trim() !== '' && leerPuntos(valor) === undefined;

const estaCambiada = (fila: Fila): boolean => {
  const { guardada, escrita } = fila;
  return (
    esIlegible(fila) ||
    leerPuntos(guardada.valor) !== leerPuntos(escrita.valor) ||
    guardada.entregado !== escrita.entregado ||
    guardada.retroalimentacion !== escrita.retroalimentacion.trim()
  );
};

/** Those that closing the drawer would lose something of. */
export const sinGuardar = (filas: Fila[]): Fila[] => filas.filter(estaCambiada);

/** The marks to send: whoever has none stays out, with all that is written beside it. */
export const notasPorEnviar = (filas: Fila[]): NotaEnviada[] =>
  filas.flatMap(({ idAlumnado, escrita }) => {
    const valor = leerPuntos(escrita.valor);
    const retroalimentacion = escrita.retroalimentacion.trim() || null;
    return valor === undefined ? [] : { idAlumnado, valor, entregado: escrita.entregado, retroalimentacion };
  });

/** The rows after these marks were taken. What has been written since is still to be saved. */
export function conGuardadas(filas: Fila[], enviadas: NotaEnviada[]): Fila[] {
  const porAlumno = new Map(enviadas.map((una) => [una.idAlumnado, leerNota({ ...una })]));
  return filas.map((fila) => ({ ...fila, guardada: porAlumno.get(fila.idAlumnado) ?? fila.guardada }));
}

export function resumenDe(filas: Fila[], maximo: number) {
  const puntos = filas.flatMap(({ escrita }) => leerPuntos(escrita.valor) ?? []);
  const cuantos = (cual: Situacion) => filas.filter((fila) => situacionDe(fila, maximo) === cual).length;
  const suma = puntos.reduce((todos, uno) => todos + uno, 0);
  return {
    calificados: `${puntos.length} de ${filas.length}`,
    promedio: puntos.length ? redondear(suma / puntos.length).toFixed(1) : '--',
    aprobados: cuantos('passed'),
    reprobados: cuantos('failed'),
  };
}
