import type { RegistroQr } from '../../modelo/codigos-qr';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { dia, hora, horaDe, minutosDe, momento } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { finDeTolerancia, mismaClase, type Tienda } from '../tienda';
import { registrarAcceso } from './accesos';
import { accesoDe, leccionDada, marcaDe, teniaOtroTurno } from './asistencia';
import { captura } from './capturas';
import { marcarReconocido } from './clases';
import { anotarHecho, pasoPorLaPuerta, ultimaPalabra } from './hechos';
import { terminoSuJornada } from './jornada';
import { esPresencia, faltoSegunSusClases, leerDiaEnClase } from './marcas-en-clase';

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
        mismaClase(alumno, tienda.asignacionDe(horario)) && leccionDada(tienda, horario, hoy)?.clase_cerrada === false,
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

/** Minutes after the bell, and after most others, from which on a class's code tells that somebody is late. */
const MINUTOS_PARA_ENTRAR = 10;

/** The part of a class that has to be there already for its code to tell who is late: it may be projected long after the bell. */
const CASI_TODOS = 0.75;

/** Tells whether a student who reads a lesson's code comes late: nearly all others have been there for ten minutes. */
function llegaTarde(tienda: Tienda, horario: HorarioClase, leido: Date): boolean {
  const limite = horaDe(minutosDe(hora(leido)) - MINUTOS_PARA_ENTRAR);
  if (limite <= horario.Hora_Inicio) return false;
  const grupo = tienda.alumnosEnClase(horario, dia(leido));
  const estaban = grupo.filter((alumno) => {
    const marca = marcaDe(tienda, horario, dia(leido), alumno);
    return esPresencia(marca?.Estado_Asistencia) && marca.hora < limite;
  });
  return estaban.length >= grupo.length * CASI_TODOS;
}

/** Checks in a student who reads a lesson's code. He is at school, then. */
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
  if (esPresencia(marcaDe(tienda, horario, fecha, alumno)?.Estado_Asistencia))
    throw repetido('asistencia en esta clase');
  const tarde = llegaTarde(tienda, horario, leido);
  const estado = tarde ? 'RETARDO' : 'PRESENTE';
  marcarReconocido(tienda, horario, fecha, { alumno, estado, metodo: 'QR', ...captura(tienda, leido.getTime()) });
  anotarHecho(tienda, alumno, { tipo: 'CLASE', momento: momento(leido), metodo: 'QR', minutos: 0 });
  const EstadoHorario = tarde ? 'RETARDO' : 'A_TIEMPO';
  return anotar(tienda, alumno, leido, { TipoMovimiento: 'ENTRADA', Contexto: 'CLASE', EstadoHorario, Modo });
}

/** Minutes in which a student who shows a credential again did not mean to turn round. */
const MINUTOS_ENTRE_PASOS = 10;

/** Tells whether a student whom nobody has seen come goes home: his day ends, and his classes have not missed him. */
const saleSinEntrada = (tienda: Tienda, alumno: Alumno, ahora: Date): boolean =>
  terminoSuJornada(tienda, alumno, ahora) && !faltoSegunSusClases(leerDiaEnClase(tienda, dia(ahora))(alumno));

const llegaATiempo = (tienda: Tienda, alumno: Alumno, ahora: Date): boolean => {
  const plantel = tienda.plantelDelDia(alumno, dia(ahora));
  return plantel !== undefined && hora(ahora) <= finDeTolerancia(plantel);
};

/**
 * Tells whether a student who shows a credential at the gate comes or goes: it turns him round. Shown again within minutes, or
 * before his day has begun, it says the same once more. Whom only a class has had comes in, as far as the gate knows.
 */
export function movimientoEnPuerta(tienda: Tienda, alumno: Alumno, ahora: Date): 'ENTRADA' | 'SALIDA' {
  const acceso = accesoDe(tienda, alumno, dia(ahora));
  const { Hora_ingreso: entrada, Hora_salida: salida } = acceso ?? {};
  const desde = ultimaPalabra(tienda, alumno, dia(ahora))?.momento.slice(11, 16) ?? salida ?? entrada ?? '00:00';
  const acabaDePasar = minutosDe(hora(ahora)) - minutosDe(desde) < MINUTOS_ENTRE_PASOS;
  if (salida) return acabaDePasar || terminoSuJornada(tienda, alumno, ahora) ? 'SALIDA' : 'ENTRADA';
  if (!pasoPorLaPuerta(acceso)) return saleSinEntrada(tienda, alumno, ahora) ? 'SALIDA' : 'ENTRADA';
  const esDeOtroTurno = teniaOtroTurno(tienda, alumno, dia(ahora), alumno);
  return acabaDePasar || (llegaATiempo(tienda, alumno, ahora) && !esDeOtroTurno) ? 'ENTRADA' : 'SALIDA';
}

/** Checks a student in or out at the gate. Whom a class has already still makes his entry there, and in time whom the office has. */
export function registrarEnPlantel(
  tienda: Tienda,
  alumno: Alumno,
  movimiento: 'ENTRADA' | 'SALIDA',
  leido: Date,
  Modo: Modo = 'ONLINE',
): Puntualidad {
  const anterior = accesoDe(tienda, alumno, dia(leido));
  const { Hora_ingreso: entrada, Hora_salida: salida } = anterior ?? {};
  if (movimiento === 'ENTRADA') {
    const loEsperan = anterior?.llegada === 'ASISTENCIA' && llegaATiempo(tienda, alumno, leido);
    if (pasoPorLaPuerta(anterior) && !salida && !loEsperan) throw repetido('entrada hoy');
  } else if (salida) {
    const seFueAntes = terminoSuJornada(tienda, alumno, leido) && !terminoSuJornada(tienda, alumno, leido, salida);
    if (!seFueAntes) throw repetido('salida hoy');
  } else if (!entrada && !saleSinEntrada(tienda, alumno, leido))
    throw new Rechazo('CONFLICTO', 'Primero debes registrar tu entrada.');
  const acceso = registrarAcceso(tienda, alumno, { movimiento, metodo: 'QR', momento: leido });
  const puntual = movimiento === 'SALIDA' || salida || !acceso?.Retrasos;
  const EstadoHorario = puntual ? 'A_TIEMPO' : acceso.Edo_de_asistencia === 'RETARDO' ? 'RETARDO' : 'TOLERANCIA';
  return anotar(tienda, alumno, leido, { TipoMovimiento: movimiento, Contexto: 'PLANTEL', EstadoHorario, Modo });
}

/** Gives what the check-in screen's two buttons show: an open lesson counts before the gate. */
export function estadoDeHoy(tienda: Tienda, alumno: Alumno) {
  const hoy = tienda.reloj.hoy();
  const acceso = accesoDe(tienda, alumno, hoy);
  const leccion = leccionAbierta(tienda, alumno, hoy);
  const marca = leccion ? marcaDe(tienda, leccion, hoy, alumno) : null;
  const enClase = esPresencia(marca?.Estado_Asistencia) ? marca.hora : null;
  const entrada = leccion ? enClase : (acceso?.Hora_ingreso ?? null);
  const salida = acceso?.Hora_salida ?? null;
  return {
    tieneEntrada: Boolean(entrada),
    horaIngreso: entrada,
    tieneEntradaPlantel: Boolean(acceso?.Hora_ingreso),
    tieneSalida: Boolean(salida),
    horaSalida: salida,
  };
}
