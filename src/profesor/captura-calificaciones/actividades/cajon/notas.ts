// The marks of one activity, as the server has them and as the teacher writes them.
import { redondear } from '../../../../runtime/formato/redondear';
import { numero, type Registro, siNo, texto } from '../../../../runtime/registro';
import { leerPuntos } from '../../../comun/calificacion';
import { pedirNotas } from '../../../comun/datos/calificaciones/alumnos';
import { acreditaActividad } from '../../notas/acreditar';
import type { Apuntes } from '../../sin-guardar/en-dispositivo';
import { notasEnCola, seguirEnvios } from '../../sin-guardar/pendientes';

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

/** What was written of a mark, as it is sent. What is missing is as the server has it. */
export interface NotaEscrita {
  idAlumnado: string;
  valor?: number;
  entregado?: boolean;
  retroalimentacion?: string | null;
}

/** What was written of each student, for the next time that the activity is opened. */
export type ApuntesDeNotas = Apuntes<Nota>;

/** The server's mark of a student, with what was sent since. */
function leerNota(cruda: Registro, enviada: Registro = {}): Nota {
  const puntos = numero(enviada, 'valor') ?? numero(cruda, 'Calificacion');
  const dice = <Dato>(campo: string, otro: string, leer: (registro: Registro, campo: string) => Dato) =>
    campo in enviada ? leer(enviada, campo) : leer(cruda, otro);
  return {
    valor: String(puntos ?? ''),
    entregado: dice('entregado', 'Entregado', texto) ? dice('entregado', 'Entregado', siNo) : puntos !== undefined,
    retroalimentacion: dice('retroalimentacion', 'Retroalimentacion', texto),
  };
}

function leerFila(cruda: Registro, enviada?: Registro): Fila {
  const guardada = leerNota(cruda, enviada);
  const [nombre, control] = [texto(cruda, 'Nombre_Completo'), texto(cruda, 'Nro_de_Control')];
  return { idAlumnado: texto(cruda, 'Id_Alumnado'), nombre, control, guardada, escrita: guardada };
}

/** The activity's students in the server's order, with the marks that it may not know yet. */
export async function pedirFilas(idActividad: string): Promise<Fila[]> {
  const sinRespuesta = await seguirEnvios();
  const crudas = await pedirNotas(idActividad);
  const enviadas = notasEnCola(idActividad, await sinRespuesta());
  return crudas.map((cruda) => leerFila(cruda, enviadas.get(texto(cruda, 'Id_Alumnado'))));
}

/** Whoever has a mark has handed something in. */
export const conValor = (nota: Nota, valor: string): Nota => ({
  ...nota,
  valor,
  entregado: nota.entregado || leerPuntos(valor) !== undefined,
});

export type Situacion = 'pending' | 'passed' | 'failed';

export function situacionDe({ escrita }: Fila, maximo: number): Situacion {
  const puntos = leerPuntos(escrita.valor);
  if (puntos === undefined) return 'pending';
  return acreditaActividad(puntos, maximo) ? 'passed' : 'failed';
}

export const esIlegible = ({ escrita: { valor } }: Fila): boolean =>
  valor.trim() !== '' && leerPuntos(valor) === undefined;

/** What the teacher wrote of a mark: the rest is as it was. */
function cambiosDe(fila: Fila): Partial<Nota> {
  const { guardada, escrita } = fila;
  const { valor, entregado, retroalimentacion } = escrita;
  return {
    ...((esIlegible(fila) || leerPuntos(guardada.valor) !== leerPuntos(valor)) && { valor }),
    ...(guardada.entregado !== entregado && { entregado }),
    ...(guardada.retroalimentacion !== retroalimentacion.trim() && { retroalimentacion }),
  };
}

/** Those that closing the drawer would lose something of. */
export const sinGuardar = (filas: Fila[]): Fila[] => filas.filter((fila) => Object.keys(cambiosDe(fila)).length);

/** What the device keeps of these rows until they are saved. */
export const apuntesDe = (filas: Fila[]): ApuntesDeNotas =>
  Object.fromEntries(filas.map((fila) => [fila.idAlumnado, cambiosDe(fila)]));

/** Lays over the rows what was written earlier, or in another tab. What is no longer written is as saved. */
export const conApuntes = (filas: Fila[], apuntes: ApuntesDeNotas): Fila[] =>
  filas.map((fila) => {
    const apunte = Object.entries(apuntes[fila.idAlumnado] ?? {});
    const escritos = apunte.map(([campo, valor]) => [campo, valor ?? fila.guardada[campo as keyof Nota]]);
    return { ...fila, escrita: { ...fila.escrita, ...Object.fromEntries(escritos) } };
  });

/** What to send: whoever has no mark stays out, with all that is written beside it. */
export const notasPorEnviar = (filas: Fila[]): NotaEscrita[] =>
  sinGuardar(filas).flatMap((fila) => {
    if (leerPuntos(fila.escrita.valor) === undefined) return [];
    const { valor, retroalimentacion, ...entrega } = cambiosDe(fila);
    return {
      idAlumnado: fila.idAlumnado,
      ...(valor !== undefined && { valor: leerPuntos(valor) }),
      ...entrega,
      ...(retroalimentacion !== undefined && { retroalimentacion: retroalimentacion.trim() || null }),
    };
  });

/** The rows after these were taken. What has been written since is still to be saved. */
export function conGuardadas(filas: Fila[], enviadas: NotaEscrita[]): Fila[] {
  const porAlumno = new Map(enviadas.map((una) => [una.idAlumnado, una]));
  return filas.map((fila) => {
    const { valor, entregado, retroalimentacion } = porAlumno.get(fila.idAlumnado) ?? {};
    const { guardada } = fila;
    return {
      ...fila,
      guardada: {
        valor: valor === undefined ? guardada.valor : String(valor),
        entregado: entregado ?? guardada.entregado,
        retroalimentacion: retroalimentacion === undefined ? guardada.retroalimentacion : (retroalimentacion ?? ''),
      },
    };
  });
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
