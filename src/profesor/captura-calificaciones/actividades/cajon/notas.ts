// The marks of one activity, as the server has them and as the teacher writes them.
import { leerAlumno } from '../../../../runtime/datos/alumno';
import { redondear } from '../../../../runtime/formato/redondear';
import { numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { leerPuntos } from '../../../comun/calificacion';
import { pedirNotas } from '../../../comun/datos/calificaciones/alumnos';
import { acreditaActividad } from '../../notas/acreditar';
import type { Apuntes } from '../../sin-guardar/en-dispositivo';
import { notasEnCola, seguirEnvios } from '../../sin-guardar/pendientes';

/** A student's mark in the activity. */
export interface Nota {
  /** Points, as typed. */
  valor: string;
  entregado: boolean;
  /** A comment that the student reads. */
  retroalimentacion: string;
}

export interface Fila {
  idAlumnado: string;
  nombre: string;
  control: string;
  /** The mark as the server has it, or will have it from this device's queue. */
  guardada: Nota;
  escrita: Nota;
  /** The saved points over which the written ones were typed, where the page has ended since. */
  sobre?: string;
}

/** The part of a mark that the teacher wrote, as it is sent. Missing fields are as the server has them. */
export interface NotaEscrita {
  idAlumnado: string;
  /** `null` takes the mark back. */
  valor?: number | null;
  entregado?: boolean;
  retroalimentacion?: string | null;
}

/** Unsaved marks by student, which the device keeps. */
export type ApuntesDeNotas = Apuntes<Nota & { sobre: string }>;

/** Reads a student's mark from the server's row. What was sent since lies over it. */
function leerNota(cruda: Registro, enviada: Registro = {}): Nota {
  const puntos = enviada.valor === null ? undefined : (numero(enviada, 'valor') ?? numero(cruda, 'Calificacion'));
  const dice = <Dato>(campo: string, otro: string, leer: (registro: Registro, campo: string) => Dato) =>
    campo in enviada ? leer(enviada, campo) : leer(cruda, otro);
  return {
    valor: String(puntos ?? ''),
    entregado: dice('entregado', 'Entregado', texto) ? dice('entregado', 'Entregado', siNo) : puntos !== undefined,
    retroalimentacion: dice('retroalimentacion', 'Retroalimentacion', texto),
  };
}

export function leerFila(cruda: Registro, enviada?: Registro): Fila {
  const guardada = leerNota(cruda, enviada);
  const { id: idAlumnado, nombre, control } = leerAlumno(cruda);
  return { idAlumnado, nombre, control, guardada, escrita: guardada };
}

/** Asks for the activity's students. Marks that this device has sent, or is about to, lie over the server's. */
export async function traerFilas(idActividad: string): Promise<Fila[]> {
  const sinRespuesta = await seguirEnvios();
  const crudas = await pedirNotas(idActividad);
  const enviadas = notasEnCola(idActividad, await sinRespuesta());
  return crudas.map((cruda) => leerFila(cruda, enviadas.get(leerAlumno(cruda).id)));
}

/**
 * Puts points into a student's mark. Whoever has points has also handed something in; who loses them before they were saved has
 * not, as the one who is taken out after "100 a todos".
 */
export const conValor = ({ escrita, guardada }: Fila, valor: string): Nota => ({
  ...escrita,
  valor,
  entregado: valor.trim() ? escrita.entregado || leerPuntos(valor) !== undefined : guardada.entregado,
});

export type Situacion = 'pending' | 'passed' | 'failed';

export function situacionDe({ escrita }: Fila, maximo: number): Situacion {
  const puntos = leerPuntos(escrita.valor);
  if (puntos === undefined) return 'pending';
  return acreditaActividad(puntos, maximo) ? 'passed' : 'failed';
}

export const esIlegible = ({ escrita: { valor } }: Fila): boolean =>
  valor.trim() !== '' && leerPuntos(valor) === undefined;

/** Gives the fields of a mark that the teacher has changed since it was saved. */
function cambiosDe(fila: Fila): Partial<Nota> {
  const { guardada, escrita } = fila;
  const { valor, entregado, retroalimentacion } = escrita;
  return {
    ...((esIlegible(fila) || leerPuntos(guardada.valor) !== leerPuntos(valor)) && { valor }),
    ...(guardada.entregado !== entregado && { entregado }),
    ...(guardada.retroalimentacion !== retroalimentacion.trim() && { retroalimentacion }),
  };
}

/** Gives the rows with unsaved changes. */
export const sinGuardar = (filas: Fila[]): Fila[] => filas.filter((fila) => Object.keys(cambiosDe(fila)).length);

/** Gives the unsaved part of these rows, for the device to keep. */
export const apuntesDe = (filas: Fila[]): ApuntesDeNotas =>
  Object.fromEntries(
    filas.map((fila) => {
      const cambios = cambiosDe(fila);
      const { idAlumnado, guardada, sobre = guardada.valor } = fila;
      return [idAlumnado, cambios.valor === undefined ? cambios : { ...cambios, sobre }];
    }),
  );

/** Gives the rows in which other points were saved, as from another device, after some were typed here and left unsaved. */
export const conOtraGuardada = (filas: Fila[]): Fila[] =>
  filas.filter((fila) => {
    const { guardada, sobre = guardada.valor } = fila;
    return guardada.valor && sobre !== guardada.valor && cambiosDe(fila).valor !== undefined;
  });

/** Lays unsaved marks over the rows. A field that is `undefined` goes back to what is saved. */
export const conApuntes = (filas: Fila[], apuntes: ApuntesDeNotas): Fila[] =>
  filas.map((fila) => {
    const { sobre = fila.sobre, ...apunte } = apuntes[fila.idAlumnado] ?? {};
    const escritos = Object.entries(apunte).map(([campo, valor]) => [
      campo,
      valor ?? fila.guardada[campo as keyof Nota],
    ]);
    return { ...fila, sobre, escrita: { ...fila.escrita, ...Object.fromEntries(escritos) } };
  });

/** Gives newer saved rows with what is typed in these: to the letter, since "7." may become 7.5. */
export function conLoTecleado(guardadas: Fila[], filas: Fila[]): Fila[] {
  const porAlumno = new Map(filas.map((fila) => [fila.idAlumnado, fila]));
  return guardadas.map((nueva) => {
    const { guardada, escrita, sobre = guardada.valor } = porAlumno.get(nueva.idAlumnado) ?? nueva;
    const tecleado = Object.entries(escrita).filter(([campo, valor]) => valor !== guardada[campo as keyof Nota]);
    const nota: Nota = { ...nueva.escrita, ...Object.fromEntries(tecleado) };
    return { ...nueva, sobre: escrita.valor === guardada.valor ? undefined : sobre, escrita: nota };
  });
}

/**
 * Gives the changed marks to send. Who has no points, and nothing saved that could be taken back, stays out, also if a comment
 * is written for him.
 */
export const notasPorEnviar = (filas: Fila[]): NotaEscrita[] =>
  sinGuardar(filas).flatMap((fila) => {
    const { guardada, escrita } = fila;
    const hayGuardada = guardada.valor !== '' || guardada.entregado;
    if (esIlegible(fila) || (escrita.valor.trim() === '' && !hayGuardada)) return [];
    const { valor, retroalimentacion, ...entrega } = cambiosDe(fila);
    return {
      idAlumnado: fila.idAlumnado,
      ...(valor !== undefined && { valor: leerPuntos(valor) ?? null }),
      ...entrega,
      ...(retroalimentacion !== undefined && { retroalimentacion: retroalimentacion.trim() || null }),
    };
  });

/** Gives the rows after these marks were saved. What was written during the save is still unsaved. */
export function conGuardadas(filas: Fila[], enviadas: NotaEscrita[]): Fila[] {
  const porAlumno = new Map(enviadas.map((una) => [una.idAlumnado, una]));
  return filas.map((fila) => {
    const { valor, entregado, retroalimentacion } = porAlumno.get(fila.idAlumnado) ?? {};
    const { guardada } = fila;
    return {
      ...fila,
      sobre: undefined,
      guardada: {
        valor: valor === undefined ? guardada.valor : String(valor ?? ''),
        entregado: entregado ?? guardada.entregado,
        retroalimentacion: retroalimentacion === undefined ? guardada.retroalimentacion : (retroalimentacion ?? ''),
      },
    };
  });
}

export const puntosDe = (filas: Fila[]): number[] => filas.flatMap(({ escrita }) => leerPuntos(escrita.valor) ?? []);

export function resumenDe(filas: Fila[], maximo: number) {
  const puntos = puntosDe(filas);
  const cuantos = (cual: Situacion) => filas.filter((fila) => situacionDe(fila, maximo) === cual).length;
  const suma = puntos.reduce((todos, uno) => todos + uno, 0);
  return {
    calificados: `${puntos.length} de ${filas.length}`,
    promedio: puntos.length ? redondear(suma / puntos.length).toFixed(1) : '--',
    aprobados: cuantos('passed'),
    reprobados: cuantos('failed'),
  };
}
