import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { minutosDelDia } from '../../../runtime/formato/hora';
import { leerHora, minutosDeHorario } from '../../../runtime/formato/hora-escolar';

export interface TiempoInfo {
  estadoTiempo: 'proxima' | 'en_curso' | 'concluida' | 'desconocido';
  /** "Resta: 20 min". */
  texto: string;
}

const DESCONOCIDO: TiempoInfo = { estadoTiempo: 'desconocido', texto: '' };

const faltan = (minutos: number) =>
  minutos > 60 ? `Inicia en ${Math.floor(minutos / 60)}h ${minutos % 60}m` : `Inicia en ${minutos} min`;

/** Says how far a class is by the clock. A missing time is taken from `horario`, "07:00 - 07:50". */
export function calcularProgresoSesion(
  horario: string,
  horaInicio: string,
  horaFin: string,
  momento = enLaEscuela(),
): TiempoInfo {
  const [primera = '', segunda = ''] = horario.split('-');
  const horas = [horaInicio || primera, horaFin || segunda];
  if (!horas.every(leerHora)) return DESCONOCIDO;
  const [inicio = 0, fin = 0] = horas.map(minutosDeHorario);
  const ahora = minutosDelDia(momento);
  if (ahora < inicio) return { estadoTiempo: 'proxima', texto: faltan(inicio - ahora) };
  if (ahora > fin) return { estadoTiempo: 'concluida', texto: 'Horario concluido' };
  const resta = fin - ahora;
  return {
    estadoTiempo: 'en_curso',
    texto: resta <= 5 ? 'Por finalizar (últimos minutos)' : `Resta: ${resta} min`,
  };
}
