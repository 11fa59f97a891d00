import type { Acceso } from '../../modelo/asistencia';
import type { HorarioPlantel } from '../../modelo/horarios';
import type { Alumno, Dia, Hora } from '../../modelo/tipos';
import { dia, hora } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { avisarTutores } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { guardarAcceso } from './accesos';
import { anunciarAcceso } from './anuncios';
import { accesoDe } from './asistencia';
import { avisoSinEntrada, corregirSinEntrada, leyeronDeSuEntrada, sumarAlCorte } from './corte-tolerancia';
import { idClase } from './historia';
import { jornadaDe } from './jornada';
import { clasesQueLoTuvieron } from './marcas-en-clase';
import { terminoSuJornada } from './registros';

function exigirSinJustificar(alumno: Alumno, acceso: Acceso | null) {
  if (acceso?.Edo_de_asistencia === 'JUSTIFICADO')
    throw new Rechazo('CONFLICTO', `El día de ${alumno.Nombre_Completo} está justificado.`);
}

/** Corrects a student's day at the gate, as staff do by hand, and the robot for them. */
export function corregirAcceso(
  tienda: Tienda,
  alumno: Alumno,
  fecha: Dia,
  estado: 'ASISTENCIA' | 'FALTA',
  { porRobot }: Pick<Acceso, 'porRobot'> = {},
): void {
  const plantel = tienda.plantelDeLaManana(alumno, fecha);
  const hoy = tienda.reloj.hoy();
  if (fecha > hoy) throw new Rechazo('CONFLICTO', 'Ese día aún no llega.');
  if (!plantel) throw new Rechazo('CONFLICTO', `${alumno.Nombre_Completo} no tuvo clases ese día.`);
  const anterior = accesoDe(tienda, alumno, fecha);
  exigirSinJustificar(alumno, anterior);
  const vino = estado === 'ASISTENCIA';
  const loHabianVisto = anterior && anterior.Edo_de_asistencia !== 'FALTA' && !anterior.aMano;
  guardarAcceso(tienda, alumno, {
    Id_Asistencia: idClase(alumno.Id_Alumnado, fecha),
    Id_Alumnado: alumno.Id_Alumnado,
    Fech_Asis: fecha,
    Hora_ingreso: vino ? (anterior?.Hora_ingreso ?? llegadaSupuesta(tienda, alumno, fecha, plantel)) : null,
    Hora_salida: vino ? (anterior?.Hora_salida ?? null) : null,
    Edo_de_asistencia: estado,
    Metodo_Verificacion: 'MANUAL',
    Retrasos: 0,
    Adelantos: 0,
    ...(porRobot && { porRobot }),
    ...(vino && !loHabianVisto && { aMano: true }),
  });
  if (vino && !anterior?.Hora_ingreso) corregirSinEntrada(tienda, alumno, fecha);
  if (!vino && anterior?.Hora_ingreso && fecha === hoy) desmentirEntrada(tienda, alumno);
}

/** Gives the hour at which a student came whom the gate has missed: he may have been there long before the office learns of it. */
function llegadaSupuesta(tienda: Tienda, alumno: Alumno, fecha: Dia, { Hra_Entrada }: HorarioPlantel): Hora {
  const ahora = tienda.reloj.ahora();
  const [clase] = clasesQueLoTuvieron(tienda, alumno, fecha);
  const llegaAhora = fecha === dia(ahora) && !terminoSuJornada(tienda, alumno, ahora);
  return clase?.Hora_Inicio ?? (llegaAhora ? hora(ahora) : Hra_Entrada);
}

/** Has guardians hear that a student is missing today: at once if they had read that he came, else as of anybody. */
function desmentirEntrada(tienda: Tienda, alumno: Alumno): void {
  if (leyeronDeSuEntrada(tienda, alumno, tienda.reloj.hoy()))
    avisarTutores(tienda, alumno.Id_Alumnado, { ...avisoSinEntrada(tienda, alumno), Titulo: 'Asistencia corregida' });
  sumarAlCorte(tienda, alumno);
}

/**
 * Takes back that a student was there. Whom the office itself has put down today stands as before, for he may be on his way, unless
 * he would still be there by his classes.
 */
export function quitarAsistencia(tienda: Tienda, alumno: Alumno, fecha: Dia): void {
  if (accesoDe(tienda, alumno, fecha)?.aMano && fecha === tienda.reloj.hoy()) {
    borrarAcceso(tienda, alumno, fecha);
    if (jornadaDe(tienda, alumno, fecha)?.estado !== 'ASISTENCIA') return;
  }
  corregirAcceso(tienda, alumno, fecha, 'FALTA');
}

/** Deletes a student's day at the gate: from now on nothing is known of it, but what stood before the office put him down. */
export function borrarAcceso(tienda: Tienda, alumno: Alumno, fecha: Dia): void {
  const acceso = accesoDe(tienda, alumno, fecha);
  exigirSinJustificar(alumno, acceso);
  tienda.accesos.get(fecha)?.delete(alumno.Id_Alumnado);
  if (!acceso?.aMano) tienda.accesosBorrados.add(idClase(alumno.Id_Alumnado, fecha));
  else if (fecha === tienda.reloj.hoy()) desmentirEntrada(tienda, alumno);
  anunciarAcceso(tienda, alumno);
}
