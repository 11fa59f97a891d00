import type { Marca } from '../../modelo/asistencia';
import type { RegistroQr } from '../../modelo/codigos-qr';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { dia, hora, minutosDe, momento } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { finDeTolerancia, mismaClase, type Tienda } from '../tienda';
import { avisarDeRegreso, guardarAcceso, registrarAcceso } from './accesos';
import { TOLERANCIA } from './activacion';
import { accesoDe, marcaDe, sesionDe } from './asistencia';
import { captura } from './capturas';
import { marcarReconocido } from './clases';
import { idClase } from './historia';
import { esPresencia, leerDiaEnClase } from './marcas-en-clase';

type Puntualidad = NonNullable<RegistroQr['EstadoHorario']>;
type Modo = RegistroQr['Modo'];

const YA_ESTA = 'Ya registraste';

/** Refuses a check-in in the words by which phones learn that the school already has it. */
const repetido = (que: string) => new Rechazo('CONFLICTO', `${YA_ESTA} tu ${que}.`);

export const esRepetido = ({ message }: Rechazo): boolean => message.startsWith(YA_ESTA);

/** Finds the lesson of the student's class whose roll is open. A teacher may close his after the next one has begun. */
const leccionAbierta = (tienda: Tienda, alumno: Alumno, hoy: Dia): HorarioClase | undefined =>
  [...tienda.horariosClase.values()]
    .filter(
      (horario) =>
        mismaClase(alumno, tienda.asignacionDe(horario)) && sesionDe(tienda, horario, hoy)?.clase_cerrada === false,
    )
    .sort((una, otra) => una.Hora_Inicio.localeCompare(otra.Hora_Inicio))
    .at(-1);

/** Keeps a check-in by code, and gives how punctual it was. */
function anotar(
  tienda: Tienda,
  { Id_Alumnado }: Alumno,
  leido: Date,
  registro: Pick<RegistroQr, 'TipoMovimiento' | 'Contexto' | 'Modo'> & { EstadoHorario: Puntualidad },
): Puntualidad {
  tienda.registrosQr.push({ Fecha_Registro: momento(leido), Id_Alumnado, ...registro });
  return registro.EstadoHorario;
}

const asistio = (marca: Marca | null): boolean => esPresencia(marca?.Estado_Asistencia);

/**
 * Gives the minute since which students could check in: the teacher may open the class, or show its code, long after the bell.
 * A roll without a code counts once half of the class is there: he may begin with the few who have no phone.
 */
function comienzoDeLlegadas(tienda: Tienda, horario: HorarioClase, leido: Date): number {
  const marcas = tienda.marcas.get(idClase(horario.Id_Horario_Clase, dia(leido)))?.values() ?? [];
  const llegadas = [...marcas].filter(asistio).map((marca) => minutosDe(marca.hora));
  const mitad = Math.ceil(tienda.alumnosDe(tienda.asignacionDe(horario)).length / 2);
  const conLaMitad = llegadas.sort((una, otra) => una - otra)[mitad - 1] ?? Number.POSITIVE_INFINITY;
  const mostrado = sesionDe(tienda, horario, dia(leido))?.codigo_mostrado ?? hora(leido);
  return Math.max(minutosDe(horario.Hora_Inicio), Math.min(minutosDe(mostrado), conLaMitad));
}

/** Checks in a student who reads a lesson's code. He is at school then: the gate has him too. */
export function registrarEnClase(
  tienda: Tienda,
  alumno: Alumno,
  horario: HorarioClase,
  leido: Date,
  Modo: Modo = 'ONLINE',
): Puntualidad {
  const fecha = dia(leido);
  if (!tienda.estaEnLista(horario, fecha, alumno))
    throw new Rechazo('CONFLICTO', 'Este código pertenece a la clase de otro grupo.');
  if (asistio(marcaDe(tienda, horario, fecha, alumno))) throw repetido('asistencia en esta clase');
  const tarde = minutosDe(hora(leido)) - comienzoDeLlegadas(tienda, horario, leido) > TOLERANCIA;
  const estado = tarde ? 'RETARDO' : 'PRESENTE';
  marcarReconocido(tienda, horario, fecha, { alumno, estado, metodo: 'QR', ...captura(tienda, leido.getTime()) });
  if (!accesoDe(tienda, alumno, fecha)?.Hora_ingreso)
    registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR', momento: leido, enClase: horario });
  const EstadoHorario = tarde ? 'RETARDO' : 'A_TIEMPO';
  return anotar(tienda, alumno, leido, { TipoMovimiento: 'ENTRADA', Contexto: 'CLASE', EstadoHorario, Modo });
}

/** Minutes in which a student who shows a credential again did not mean to leave. */
const MINUTOS_ENTRE_PASOS = 10;

/** Minutes before the end of the last hour from which students may leave, as their own screen has it. */
const MARGEN_DE_SALIDA = 10;

/** Tells whether a student's school day had ended by an hour, also because it was called off. */
export function terminoSuJornada(tienda: Tienda, alumno: Alumno, ahora: Date, cuando = hora(ahora)): boolean {
  const plantel = tienda.plantelDeLaManana(alumno, dia(ahora));
  if (!plantel) return false;
  const sigue = tienda.plantelDelDia(alumno, dia(ahora), cuando);
  return !sigue || minutosDe(plantel.Hra_Salida) - MARGEN_DE_SALIDA <= minutosDe(cuando);
}

/**
 * Tells whether a student whom the gate has not seen come in goes home, or has gone. As his day ends he does, unless two classes or
 * more have missed him, and none has had him: then he comes only now.
 */
function saleSinEntrada(tienda: Tienda, alumno: Alumno, ahora: Date): boolean {
  if (accesoDe(tienda, alumno, dia(ahora))?.Hora_salida) return true;
  if (!terminoSuJornada(tienda, alumno, ahora)) return false;
  const marcas = leerDiaEnClase(tienda, dia(ahora))(alumno);
  return marcas.length < 2 || marcas.some(esPresencia);
}

const llegaATiempo = (tienda: Tienda, alumno: Alumno, ahora: Date): boolean => {
  const plantel = tienda.plantelDelDia(alumno, dia(ahora));
  return plantel !== undefined && hora(ahora) <= finDeTolerancia(plantel);
};

/**
 * Tells whether a student who shows a credential at the gate comes or goes. The first passage of the day is the entry, but
 * for who goes home as the last hour ends and was missed in the morning. Until his day has begun, nobody goes home: who was
 * there early comes in again.
 */
export function movimientoEnPuerta(tienda: Tienda, alumno: Alumno, ahora: Date): 'ENTRADA' | 'SALIDA' {
  const entrada = accesoDe(tienda, alumno, dia(ahora))?.Hora_ingreso;
  const seVa = entrada
    ? minutosDe(hora(ahora)) - minutosDe(entrada) >= MINUTOS_ENTRE_PASOS && !llegaATiempo(tienda, alumno, ahora)
    : saleSinEntrada(tienda, alumno, ahora);
  return seVa ? 'SALIDA' : 'ENTRADA';
}

/**
 * Checks a student in again who left before his day was over and shows his credential once more. As that day ends he leaves only
 * now: then nothing but his earlier exit is taken back.
 */
export function registrarRegreso(tienda: Tienda, alumno: Alumno, ahora: Date): Puntualidad | undefined {
  const acceso = accesoDe(tienda, alumno, dia(ahora));
  const salida = acceso?.Hora_salida;
  if (!salida || minutosDe(hora(ahora)) - minutosDe(salida) < MINUTOS_ENTRE_PASOS) return undefined;
  if (terminoSuJornada(tienda, alumno, ahora, salida)) return undefined;
  guardarAcceso(tienda, alumno, { ...acceso, Hora_salida: null, Adelantos: 0 });
  if (terminoSuJornada(tienda, alumno, ahora)) return undefined;
  avisarDeRegreso(tienda, alumno, ahora);
  return anotar(tienda, alumno, ahora, {
    TipoMovimiento: 'ENTRADA',
    Contexto: 'PLANTEL',
    EstadoHorario: 'A_TIEMPO',
    Modo: 'ONLINE',
  });
}

/** Checks a student in or out who reads a code at the gate. */
export function registrarEnPlantel(
  tienda: Tienda,
  alumno: Alumno,
  movimiento: 'ENTRADA' | 'SALIDA',
  leido: Date,
  Modo: Modo = 'ONLINE',
): Puntualidad {
  const anterior = accesoDe(tienda, alumno, dia(leido));
  const llegaSolo = anterior?.aMano && llegaATiempo(tienda, alumno, leido);
  if (movimiento === 'ENTRADA' && anterior?.Hora_ingreso && !llegaSolo) throw repetido('entrada hoy');
  if (movimiento === 'SALIDA' && !anterior?.Hora_ingreso && !saleSinEntrada(tienda, alumno, leido))
    throw new Rechazo('CONFLICTO', 'Primero debes registrar tu entrada.');
  if (movimiento === 'SALIDA' && anterior?.Hora_salida) throw repetido('salida hoy');
  const { Retrasos, Edo_de_asistencia } = registrarAcceso(tienda, alumno, { movimiento, metodo: 'QR', momento: leido });
  const puntual = movimiento === 'SALIDA' || Retrasos === 0;
  const EstadoHorario = puntual ? 'A_TIEMPO' : Edo_de_asistencia === 'RETARDO' ? 'RETARDO' : 'TOLERANCIA';
  return anotar(tienda, alumno, leido, { TipoMovimiento: movimiento, Contexto: 'PLANTEL', EstadoHorario, Modo });
}

/** Gives what the check-in screen's two buttons show: an open lesson counts before the gate. */
export function estadoDeHoy(tienda: Tienda, alumno: Alumno) {
  const hoy = tienda.reloj.hoy();
  const acceso = accesoDe(tienda, alumno, hoy);
  const leccion = leccionAbierta(tienda, alumno, hoy);
  const marca = leccion ? marcaDe(tienda, leccion, hoy, alumno) : null;
  const entrada = leccion ? (asistio(marca) && marca?.hora) || null : (acceso?.Hora_ingreso ?? null);
  const salida = acceso?.Hora_salida ?? null;
  return {
    tieneEntrada: Boolean(entrada),
    horaIngreso: entrada,
    tieneEntradaPlantel: Boolean(acceso?.Hora_ingreso),
    tieneSalida: Boolean(salida),
    horaSalida: salida,
  };
}
