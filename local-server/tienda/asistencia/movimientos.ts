/*
 * Keeps the log of a student's movements during a lesson and brings his mark in line with it. An
 * exit stores the mark he had and sets EN_PAUSA; the return looks up that open pass and gives the
 * mark back. Both file the movement first, then save the mark, then announce it. Recognition in
 * the room goes into the same log, but neither opens nor closes a pass.
 */
import type { EstadoMarca, Movimiento } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia } from '../../modelo/tipos';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';
import { anunciarMovimiento } from './anuncios';
import { leccionDada, marcaDe } from './asistencia';
import type { Captura } from './capturas';
import { guardarMarcas, marcarReconocido } from './clases';

interface Paso {
  /** The mark to give back on return. */
  restaurar?: EstadoMarca;
  /**
   * Spread last into the mark that is saved, so its fields win over those set beside it.
   */
  hecha?: Captura;
}

interface Salida extends Paso {
  motivo: string;
  /** Minutes. */
  tolerado: number;
}

function anotar(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  { Id_Alumnado }: Alumno,
  movimiento: Pick<Movimiento, 'tipo_movimiento' | 'motivo' | 'tiempo_tolerado' | 'estado_restaurar'>,
) {
  // Appending keeps the log in filing order, which the search for the open pass relies on.
  tienda.movimientos.push({
    Id_Horario_Clase: horario.Id_Horario_Clase,
    fecha,
    Id_Alumnado,
    ...movimiento,
    momento: momento(tienda.reloj.ahora()),
  });
}

/** Gives the pass on which a student is out of the room, if he is. A phone that was heard meanwhile does not end it. */
export function salidaTemporalAbierta(tienda: Tienda, horario: HorarioClase, fecha: Dia, { Id_Alumnado }: Alumno) {
  const ultimo = tienda.movimientos.findLast(
    (uno) =>
      uno.Id_Horario_Clase === horario.Id_Horario_Clase &&
      uno.fecha === fecha &&
      uno.Id_Alumnado === Id_Alumnado &&
      uno.tipo_movimiento !== 'ENTRADA_INICIAL',
  );
  // A REINGRESO as the latest movement means that the pass is used up.
  return ultimo?.tipo_movimiento === 'SALIDA_TEMPORAL' ? ultimo : undefined;
}

/** Notes that a student was recognised in the room: he is present once the lesson is open. A mark he has stays. */
export function registrarPresencia(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumno: Alumno,
  metodo: string,
  hecha?: Captura,
): void {
  anotar(tienda, horario, fecha, alumno, {
    tipo_movimiento: 'ENTRADA_INICIAL',
    motivo: metodo,
    tiempo_tolerado: 0,
    estado_restaurar: null,
  });
  const dada = leccionDada(tienda, horario, fecha);
  const estado = marcaDe(tienda, horario, fecha, alumno)?.Estado_Asistencia;
  // Only a missing mark or AUSENTE gives way, so RETARDO, JUSTIFICADO and EN_PAUSA survive a
  // recognition.
  if (dada && !dada.clase_cerrada && (!estado || estado === 'AUSENTE'))
    marcarReconocido(tienda, horario, fecha, { alumno, estado: 'PRESENTE', metodo, ...hecha });
}

/** Gives the mark that a student has in the room, also while he is out of it. */
function marcaEnAula(tienda: Tienda, horario: HorarioClase, fecha: Dia, alumno: Alumno): EstadoMarca {
  const estado = marcaDe(tienda, horario, fecha, alumno)?.Estado_Asistencia;
  const suya = estado === 'EN_PAUSA' ? salidaTemporalAbierta(tienda, horario, fecha, alumno)?.estado_restaurar : estado;
  // PRESENTE also stands in where a paused student has no open pass.
  return suya ?? 'PRESENTE';
}

export function salirDelAula(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumno: Alumno,
  { motivo, tolerado, restaurar, hecha }: Salida,
) {
  // Read before EN_PAUSA is saved. Who leaves with RETARDO and is sent out again before returning
  // still carries RETARDO on the second pass.
  const anterior = restaurar ?? marcaEnAula(tienda, horario, fecha, alumno);
  anotar(tienda, horario, fecha, alumno, {
    tipo_movimiento: 'SALIDA_TEMPORAL',
    motivo,
    tiempo_tolerado: tolerado,
    estado_restaurar: anterior,
  });
  guardarMarcas(tienda, horario, fecha, [{ alumno, estado: 'EN_PAUSA', observaciones: motivo, ...hecha }]);
  anunciarMovimiento(tienda, 'alerta_salida_temporal', horario, alumno, { motivo, tiempoTolerado: tolerado });
}

export function volverAlAula(
  tienda: Tienda,
  horario: HorarioClase,
  fecha: Dia,
  alumno: Alumno,
  { segundos, restaurar, hecha }: Paso & { segundos: number },
) {
  // Must come before the REINGRESO is filed, which would close the pass and lose its reason, limit
  // and mark.
  const salida = salidaTemporalAbierta(tienda, horario, fecha, alumno);
  const estado = restaurar ?? marcaEnAula(tienda, horario, fecha, alumno);
  anotar(tienda, horario, fecha, alumno, {
    tipo_movimiento: 'REINGRESO',
    motivo: salida?.motivo ?? '',
    tiempo_tolerado: salida?.tiempo_tolerado ?? 0,
    estado_restaurar: estado,
  });
  guardarMarcas(tienda, horario, fecha, [{ alumno, estado, ...hecha }]);
  // Rounding decides the limit: with 10 minutes tolerated, 629 seconds give 10 and pass, 630 give
  // 11 and exceed it.
  const minutosAusente = Math.round(segundos / 60);
  anunciarMovimiento(tienda, 'reingreso_alumno', horario, alumno, {
    minutosAusente,
    excedioLimiteAusencia: salida ? minutosAusente > salida.tiempo_tolerado : false,
  });
}
