import { suerte } from '../../azar';
import type { Acceso, EstadoMarca, LeccionDada, Marca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { fechaDe, hora, horaDe, minutosDe } from '../../reloj';
import { sinAjuste } from '../horarios/ajustes';
import type { Tienda } from '../tienda';
import { type Conducta, conductaDe, RITMO } from './conducta';
import { idClase, numeroDia } from './id-de-clase';

/**
 * The school's past, which nobody recorded here. It is worked out each time from the seed, so that a year of attendance
 * costs nothing. What people do on the pages is stored, and counts over it.
 */

/** Tells whether a student has a past that day: it begins on the day after the enrolment. */
export const tienePasado = (tienda: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): boolean =>
  fecha > (tienda.inscripciones.get(Id_Alumnado) ?? '');

type DiaSimulado = 'falta' | 'justificada' | 'retardo' | 'asiste';

function diaSimulado(tienda: Tienda, alumno: Alumno, fecha: Dia): DiaSimulado {
  const conducta = conductaDe(tienda, alumno.Id_Alumnado);
  const ritmo = RITMO[conducta];
  const diasAntes = numeroDia(tienda.diaDeSiembra) - numeroDia(fecha);
  if (conducta === 'ausente' && diasAntes >= 0 && diasAntes < 4) return 'falta';
  if (diasAntes === 0) return conducta === 'tardio' ? 'retardo' : 'asiste';
  const parte = suerte(tienda.azar, alumno.Id_Alumnado, numeroDia(fecha));
  if (parte < ritmo.falta) return parte < ritmo.falta * 0.35 ? 'justificada' : 'falta';
  return parte < ritmo.falta + ritmo.retardo ? 'retardo' : 'asiste';
}

const FIN_DEL_DIA = '24:00';

export function leccionPasada(tienda: Tienda, horario: HorarioClase, fecha: Dia): LeccionDada | null {
  const hoy = tienda.reloj.hoy();
  // Nobody has given a lesson by himself on the day on which it got its place.
  if (tienda.empezoVacia || fecha > hoy || tienda.estrena(horario, fecha) || !tienda.esLectivo(horario, fecha))
    return null;
  const ahora = fecha === hoy ? hora(tienda.reloj.ahora()) : FIN_DEL_DIA;
  if (horario.Hora_Inicio > ahora) return null;
  const esperaba = fecha === hoy && fechaDe(fecha, horario.Hora_Fin) > tienda.siembra;
  if (esperaba && tienda.esEnVivo(horario)) return null;
  return {
    id_clase: idClase(horario.Id_Horario_Clase, fecha),
    Id_Horario_Clase: horario.Id_Horario_Clase,
    horario,
    fecha,
    hora_activacion: horaDe(minutosDe(horario.Hora_Inicio) + (numeroDia(fecha) % 4)),
    inicio: horario.Hora_Inicio,
    clase_cerrada: horario.Hora_Fin <= ahora,
    es_cierre_automatico: false,
    simulada: true,
  };
}

const suerteEnClase = (tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno) =>
  suerte(tienda.azar, alumno.Id_Alumnado, horario.Id_Horario_Clase, numeroDia(fecha));

/** Reads the roll of a past lesson. */
export function leerListaPasada(tienda: Tienda, horario: HorarioClase, fecha: Dia): (alumno: Alumno) => EstadoMarca {
  const plantel = tienda.plantelDe(horario, fecha);
  const primera = plantel && sinAjuste(horario).Hora_Inicio === sinAjuste(plantel).Hra_Entrada;
  const esDeHoy = fecha === tienda.diaDeSiembra;
  const faltaron: Conducta[] = esDeHoy ? ['evasivo'] : [];
  // The demo students come just now, and still have to pass the gate.
  if (esDeHoy && fechaDe(fecha, horario.Hora_Inicio) < tienda.siembra) faltaron.push('sinChecar');
  return (alumno) => {
    const dia = diaSimulado(tienda, alumno, fecha);
    if (dia === 'justificada') return 'JUSTIFICADO';
    if (dia === 'falta') return 'AUSENTE';
    const conducta = conductaDe(tienda, alumno.Id_Alumnado);
    const azar = suerteEnClase(tienda, horario, fecha, alumno);
    const { fuga, retardo } = RITMO[conducta];
    if (azar < fuga || faltaron.includes(conducta)) return 'AUSENTE';
    return (dia === 'retardo' && primera) || azar > 1 - retardo / 2 ? 'RETARDO' : 'PRESENTE';
  };
}

/** The part of the students whose codes are scanned as they come in. The teacher marks the others. */
const SE_REGISTRAN = 0.3;

export function marcaPasada(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): Marca {
  const azar = suerteEnClase(tienda, horario, fecha, alumno);
  const Estado_Asistencia = leerListaPasada(tienda, horario, fecha)(alumno);
  const vino = Estado_Asistencia === 'PRESENTE' || Estado_Asistencia === 'RETARDO';
  return {
    Id_Alumnado: alumno.Id_Alumnado,
    Estado_Asistencia,
    observaciones: null,
    hora: horaDe(minutosDe(horario.Hora_Inicio) + 2 + azar * 5),
    metodo: vino && azar < SE_REGISTRAN ? 'QR' : 'MANUAL',
    capturada: fechaDe(fecha, horario.Hora_Inicio).getTime(),
  };
}

/** Gives a student's day at the gate while nothing is known of it. */
export const diaSinPasos = ({ Id_Alumnado }: Alumno, fecha: Dia): Acceso => ({
  Id_Asistencia: idClase(Id_Alumnado, fecha),
  Id_Alumnado,
  Fech_Asis: fecha,
  Hora_ingreso: null,
  Hora_salida: null,
  Edo_de_asistencia: 'ASISTENCIA',
  Metodo_Verificacion: 'MANUAL',
  Retrasos: 0,
  Adelantos: 0,
});

const METODOS = ['QR', 'QR', 'BARRA', 'HUELLA', 'HUELLA', 'BLE', 'QR', 'QR', 'DOCENTE', 'NFC', 'NFC', 'NFC'] as const;

const ESTADOS = { falta: 'FALTA', justificada: 'JUSTIFICADO', retardo: 'RETARDO', asiste: 'ASISTENCIA' } as const;

export function accesoPasado(tienda: Tienda, alumno: Alumno, fecha: Dia): Acceso | null {
  if (tienda.empezoVacia) return null;
  const plantel = tienda.plantelPrevisto(alumno, fecha);
  if (!plantel || !tienePasado(tienda, alumno, fecha)) return null;
  const ahora = tienda.reloj.ahora();
  const hoy = fecha === tienda.reloj.hoy();
  const dia = diaSimulado(tienda, alumno, fecha);
  // Who has not come today has no record yet. The demo students make their own, from today on.
  if (hoy && dia === 'falta') return null;
  if (fecha >= tienda.diaDeSiembra && conductaDe(tienda, alumno.Id_Alumnado) === 'sinChecar') return null;
  const azar = suerte(tienda.azar, alumno.Id_Alumnado, numeroDia(fecha), 2);
  const { Hra_Entrada, Hra_Salida } = sinAjuste(plantel);
  const entrada = minutosDe(Hra_Entrada);
  const llegada = horaDe(dia === 'retardo' ? entrada + 11 + azar * 9 : entrada - 2 - azar * 24);
  const salida = horaDe(minutosDe(Hra_Salida) + azar * 12);
  if (hoy && llegada > hora(ahora)) return null;
  const vino = dia === 'asiste' || dia === 'retardo';
  if (!tienda.plantelDelDia(alumno, fecha, vino ? llegada : undefined)) return null;
  return {
    ...diaSinPasos(alumno, fecha),
    Hora_ingreso: vino ? llegada : null,
    Hora_salida: vino && (!hoy || salida <= hora(ahora)) ? salida : null,
    Edo_de_asistencia: ESTADOS[dia],
    Metodo_Verificacion: METODOS[Math.floor(azar * METODOS.length)] ?? 'QR',
    Retrasos: dia === 'retardo' ? minutosDe(llegada) - entrada : 0,
  };
}
