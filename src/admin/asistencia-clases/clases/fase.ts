export interface TiempoInfo {
  estadoTiempo: 'proxima' | 'en_curso' | 'concluida' | 'desconocido';
  /** "Resta: 20 min". */
  texto: string;
}

const DESCONOCIDO: TiempoInfo = { estadoTiempo: 'desconocido', texto: '' };

/** Reads the first time of day in a text, in minutes: "7:00", "07:00:00" or "2026-10-13T07:00". */
function minutosDe(texto: string): number | undefined {
  const [, horas, minutos] = /(\d{1,2}):(\d{2})/.exec(texto) ?? [];
  return horas && minutos ? Number(horas) * 60 + Number(minutos) : undefined;
}

const faltan = (minutos: number) =>
  minutos > 60 ? `Inicia en ${Math.floor(minutos / 60)}h ${minutos % 60}m` : `Inicia en ${minutos} min`;

/** Says how far a class is by the clock. A missing time is taken from `horario`, "07:00 - 07:50". */
export function calcularProgresoSesion(
  horario: string,
  horaInicio: string,
  horaFin: string,
  momento = new Date(),
): TiempoInfo {
  const [primera = '', segunda = ''] = horario.split('-');
  const inicio = minutosDe(horaInicio || primera);
  const fin = minutosDe(horaFin || segunda);
  if (inicio === undefined || fin === undefined) return DESCONOCIDO;
  const ahora = momento.getHours() * 60 + momento.getMinutes();
  if (ahora < inicio) return { estadoTiempo: 'proxima', texto: faltan(inicio - ahora) };
  if (ahora > fin) return { estadoTiempo: 'concluida', texto: 'Horario concluido' };
  const resta = fin - ahora;
  return {
    estadoTiempo: 'en_curso',
    texto: resta <= 5 ? 'Por finalizar (últimos minutos)' : `Resta: ${resta} min`,
  };
}
