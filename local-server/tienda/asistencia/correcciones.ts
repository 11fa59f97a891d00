import type { Acceso } from '../../modelo/asistencia';
import type { HorarioPlantel } from '../../modelo/horarios';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import { dia, hora } from '../../reloj';
import { Rechazo } from '../../respuestas';
import type { Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { contarCambios } from './corte-tolerancia';
import { anotarHecho, loTeniaPorAusente, ultimaPalabra } from './hechos';
import { jornadaDe, terminoSuJornada } from './jornada';
import { leerDiaEnClase, loTuvo } from './marcas-en-clase';

function exigirSinJustificar(alumno: Alumno, acceso: Acceso | null) {
  if (acceso?.Edo_de_asistencia === 'JUSTIFICADO')
    throw new Rechazo('CONFLICTO', `El día de ${alumno.Nombre_Completo} está justificado.`);
}

/** Writes down what staff say of a student's day: that he was there, or not. */
export function corregirAcceso(tienda: Tienda, alumno: Alumno, fecha: Dia, tipo: 'ASISTENCIA' | 'FALTA'): void {
  const plantel = tienda.plantelDeLaManana(alumno, fecha);
  if (fecha > tienda.reloj.hoy()) throw new Rechazo('CONFLICTO', 'Ese día aún no llega.');
  if (!plantel) throw new Rechazo('CONFLICTO', `${alumno.Nombre_Completo} no tuvo clases ese día.`);
  exigirSinJustificar(alumno, accesoDe(tienda, alumno, fecha));
  const loTenia = ultimaPalabra(tienda, alumno, fecha)?.tipo === 'ASISTENCIA';
  if (tipo === 'ASISTENCIA' && loTenia) return; // he keeps his hour
  const cuando = tipo === 'FALTA' ? hastaCuando(tienda, fecha) : llegadaSupuesta(tienda, alumno, fecha, plantel);
  anotarHecho(tienda, alumno, { tipo, momento: `${fecha}T${cuando}:00`, metodo: 'MANUAL', minutos: 0 });
  contarCambios(tienda, fecha, [alumno]);
}

/** Gives the hour until which the office can tell how a day went: until now, or all of one that has passed. */
const hastaCuando = ({ reloj }: Tienda, fecha: Dia): Hora => (fecha === reloj.hoy() ? hora(reloj.ahora()) : '24:00');

/** Gives the hour at which a student came whom the gate has missed: he may have been there long before the office learns of it. */
function llegadaSupuesta(tienda: Tienda, alumno: Alumno, fecha: Dia, { Hra_Entrada }: HorarioPlantel): Hora {
  const ahora = tienda.reloj.ahora();
  const clase = leerDiaEnClase(tienda, fecha)(alumno).find(loTuvo);
  const llegaAhora = fecha === dia(ahora) && !terminoSuJornada(tienda, alumno, ahora);
  return clase?.horario.Hora_Inicio ?? (llegaAhora ? hora(ahora) : Hra_Entrada);
}

/**
 * Takes back that a student was there. Whom the office itself has put down today stands as before, for he may be on his way, unless
 * he would still be there.
 */
export function quitarAsistencia(tienda: Tienda, alumno: Alumno, fecha: Dia): void {
  const loPuso = fecha === tienda.reloj.hoy() && ultimaPalabra(tienda, alumno, fecha)?.tipo === 'ASISTENCIA';
  if (loPuso && !loTeniaPorAusente(tienda, alumno, fecha)) {
    borrarAcceso(tienda, alumno, fecha);
    const { estado = 'PENDIENTE' } = jornadaDe(tienda, alumno, fecha) ?? {};
    if (estado !== 'ASISTENCIA' && estado !== 'RETARDO') return;
  }
  corregirAcceso(tienda, alumno, fecha, 'FALTA');
}

/** Deletes a student's day at the gate: the office's own last word, or else all that is known of it. */
export function borrarAcceso(tienda: Tienda, alumno: Alumno, fecha: Dia): void {
  exigirSinJustificar(alumno, accesoDe(tienda, alumno, fecha));
  const momento = `${fecha}T${hastaCuando(tienda, fecha)}:00`;
  anotarHecho(tienda, alumno, { tipo: 'BORRADO', momento, metodo: 'MANUAL', minutos: 0 });
  contarCambios(tienda, fecha, [alumno]);
}
