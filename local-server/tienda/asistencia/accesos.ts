import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Acceso, Hecho } from '../../modelo/asistencia';
import type { Alumno } from '../../modelo/tipos';
import { dia, hora, minutosDe, momento } from '../../reloj';
import { avisarTutores } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { accesoDe } from './asistencia';
import { sobreSuLlegada } from './avisos-del-dia';
import { anotarHecho } from './hechos';
import { leerAccesos, terminoSuJornada } from './jornada';

interface Paso extends Pick<Hecho, 'metodo'> {
  movimiento: 'ENTRADA' | 'SALIDA';
  /** When it happened, if not now. */
  momento?: Date;
  /** Given by a teacher who has him come late; else the clock decides. */
  estado?: 'RETARDO';
}

const TITULOS = {
  ENTRADA: 'Entrada al plantel',
  VISITA: 'Entrada al plantel',
  SALIDA: 'Salida del plantel',
  RETARDO: 'Entrada con retardo',
};

/** Tells whether a student comes once his school day is over, and nobody has seen him there before. */
function soloViene(tienda: Tienda, alumno: Alumno, cuando: Date): boolean {
  const { Hora_ingreso, Hora_salida, llegada } = accesoDe(tienda, alumno, dia(cuando)) ?? {};
  return (llegada === 'VISITA' || !(Hora_ingreso || Hora_salida)) && terminoSuJornada(tienda, alumno, cuando);
}

/** Gives what is written down of a student who passes the gate, by the hours that the school has then. */
export function pasoPorPuerta(tienda: Tienda, alumno: Alumno, paso: Paso) {
  const { movimiento, metodo, momento: cuando = tienda.reloj.ahora(), estado } = paso;
  const seVa = movimiento === 'SALIDA';
  if (!seVa && !estado && soloViene(tienda, alumno, cuando))
    return { tipo: 'VISITA', momento: momento(cuando), metodo, minutos: 0 } satisfies Hecho;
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

  const yaEstaba = !regresa && hecho.tipo === 'RETARDO' && acceso?.Edo_de_asistencia === 'ASISTENCIA';
  const Titulo = regresa ? 'Regreso al plantel' : yaEstaba ? 'Registro de asistencia' : TITULOS[hecho.tipo];
  const aLas = fecha === tienda.reloj.hoy() ? cuando : `${cuando} (${escribirDiaYMes(fecha)})`;
  avisarTutores(tienda, alumno.Id_Alumnado, {
    Tipo: regresa || yaEstaba || hecho.tipo === 'VISITA' ? 'ENTRADA' : hecho.tipo,
    Titulo,
    Mensaje: `${alumno.Nombre_Completo}: ${Titulo.toLowerCase()} a las ${aLas}.${yaEstaba ? ' Ya tenía asistencia en clase.' : ''}`,
    interno: sobreSuLlegada(tienda, alumno, fecha),
  });
  return acceso;
}
