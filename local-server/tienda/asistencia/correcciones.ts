import type { Acceso } from '../../modelo/asistencia';
import type { Alumno, Dia } from '../../modelo/tipos';
import { hora } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { avisarTutores } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { guardarAcceso } from './accesos';
import { anunciarAcceso } from './anuncios';
import { accesoDe } from './asistencia';
import { avisoSinEntrada, corregirSinEntrada } from './corte-tolerancia';
import { idClase } from './historia';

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
  const plantel = tienda.plantelDelDia(alumno, fecha);
  const hoy = tienda.reloj.hoy();
  if (fecha > hoy) throw new Rechazo('CONFLICTO', 'Ese día aún no llega.');
  if (!plantel) throw new Rechazo('CONFLICTO', `${alumno.Nombre_Completo} no tuvo clases ese día.`);
  const anterior = accesoDe(tienda, alumno, fecha);
  exigirSinJustificar(alumno, anterior);
  const vino = estado === 'ASISTENCIA';
  const entrada = fecha === hoy ? hora(tienda.reloj.ahora()) : plantel.Hra_Entrada;
  guardarAcceso(tienda, alumno, {
    Id_Asistencia: idClase(alumno.Id_Alumnado, fecha),
    Id_Alumnado: alumno.Id_Alumnado,
    Fech_Asis: fecha,
    Hora_ingreso: vino ? (anterior?.Hora_ingreso ?? entrada) : null,
    Hora_salida: vino ? (anterior?.Hora_salida ?? null) : null,
    Edo_de_asistencia: estado,
    Metodo_Verificacion: 'MANUAL',
    Retrasos: 0,
    Adelantos: 0,
    ...(porRobot && { porRobot }),
  });
  if (vino && !anterior?.Hora_ingreso) corregirSinEntrada(tienda, alumno, fecha);
  if (!vino && anterior?.Hora_ingreso && fecha === hoy)
    avisarTutores(tienda, alumno.Id_Alumnado, { ...avisoSinEntrada(tienda, alumno), Titulo: 'Asistencia corregida' });
}

/** Deletes a student's day at the gate: from now on nothing is known of it. */
export function borrarAcceso(tienda: Tienda, alumno: Alumno, fecha: Dia): void {
  exigirSinJustificar(alumno, accesoDe(tienda, alumno, fecha));
  tienda.accesos.get(fecha)?.delete(alumno.Id_Alumnado);
  tienda.accesosBorrados.add(idClase(alumno.Id_Alumnado, fecha));
  anunciarAcceso(tienda, alumno);
}
