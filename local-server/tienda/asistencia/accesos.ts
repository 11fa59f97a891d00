import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Acceso, Hecho } from '../../modelo/asistencia';
import type { Alumno } from '../../modelo/tipos';
import { dia, hora, minutosDe, momento } from '../../reloj';
import { avisarTutores } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { sobreSuLlegada } from './avisos-del-dia';
import { anotarHecho } from './hechos';
import { leerAccesos } from './jornada';

interface Paso extends Pick<Hecho, 'metodo'> {
  movimiento: 'ENTRADA' | 'SALIDA';
  /** When it happened, if not now. */
  momento?: Date;
  /** Given by a teacher who has him come late; else the clock decides. */
  estado?: 'RETARDO';
}

const TITULOS = { ENTRADA: 'Entrada al plantel', SALIDA: 'Salida del plantel', RETARDO: 'Entrada con retardo' };

/** Gives what is written down of a student who passes the gate, by the hours that the school has then. */
export function pasoPorPuerta(tienda: Tienda, alumno: Alumno, paso: Paso) {
  const { movimiento, metodo, momento: cuando = tienda.reloj.ahora(), estado } = paso;
  const seVa = movimiento === 'SALIDA';
  const plantel = tienda.plantelDelDia(alumno, dia(cuando), seVa ? undefined : hora(cuando));
  const diferencia = plantel ? minutosDe(hora(cuando)) - minutosDe(seVa ? plantel.Hra_Salida : plantel.Hra_Entrada) : 0;
  const tarde = !seVa && plantel !== undefined && diferencia > plantel.Tolerancia;
  return {
    tipo: estado ?? (tarde ? 'RETARDO' : movimiento),
    momento: momento(cuando),
    metodo,
    minutos: Math.max(0, seVa ? -diferencia : diferencia),
  } satisfies Hecho;
}

/** Records that a student passes the school gate, and tells his guardians. */
export function registrarAcceso(tienda: Tienda, alumno: Alumno, paso: Paso): Acceso | null {
  const hecho = pasoPorPuerta(tienda, alumno, paso);
  const [fecha = '', cuando = ''] = hecho.momento.slice(0, 16).split('T');
  const antes = accesoDe(tienda, alumno, fecha);
  const regresa = hecho.tipo !== 'SALIDA' && antes?.Hora_ingreso && antes.Hora_salida;
  anotarHecho(tienda, alumno, hecho);
  const acceso = leerAccesos(tienda, fecha)(alumno);

  const estado = regresa ? undefined : acceso?.Edo_de_asistencia;
  const Tipo = hecho.tipo === 'RETARDO' && estado !== 'RETARDO' ? 'ENTRADA' : hecho.tipo;
  const yaEstaba = hecho.tipo === 'RETARDO' && estado === 'ASISTENCIA';
  const Titulo = regresa ? 'Regreso al plantel' : yaEstaba ? 'Registro de asistencia' : TITULOS[Tipo];
  const aLas = fecha === tienda.reloj.hoy() ? cuando : `${cuando} (${escribirDiaYMes(fecha)})`;
  avisarTutores(tienda, alumno.Id_Alumnado, {
    Tipo,
    Titulo,
    Mensaje: `${alumno.Nombre_Completo}: ${Titulo.toLowerCase()} a las ${aLas}.${yaEstaba ? ' Ya tenía asistencia en clase.' : ''}`,
    interno: sobreSuLlegada(tienda, alumno, fecha),
  });
  return acceso;
}
