import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../runtime/controles';
import { guardarCopia, mostrarCopia } from '../../runtime/copias';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { motivoDeNegativa } from '../comun/datos/negativa';
import { type DatosDelReporte, pedirReporte } from '../comun/datos/reportes';
import { type Clase, claseElegida } from './clases';
import { dibujar } from './dibujo';
import { unirReportes } from './union';

/** A report with its class and days: the form may already ask for others. */
export interface Reporte {
  clase: Clase;
  /** `YYYY-MM-DD` */
  desde: string;
  hasta: string;
  datos: DatosDelReporte;
}

let abierto: Reporte | undefined;

export const reporteAbierto = (): Reporte | undefined => abierto;

function mostrar(reporte: Reporte, guardada?: number) {
  dibujar(reporte, guardada);
  abierto = reporte;
}

const claveDe = ({ id }: Clase) => `tesmor_cached_reporte_${id}`;

/** Shows the copy of the class's last report, whatever its days. Old copies lack the class's hour. */
const mostrarGuardado = (clase: Clase): boolean =>
  mostrarCopia<Reporte>(claveDe(clase), ({ datos, guardada }) =>
    mostrar({ ...datos, clase: { ...clase, ...datos.clase } }, guardada),
  );

async function consultar(clase: Clase, desde: string, hasta: string): Promise<void> {
  try {
    const reportes = await Promise.all(clase.horas.map((id) => pedirReporte(id, desde, hasta)));
    const reporte = { clase, desde, hasta, datos: unirReportes(reportes) };
    mostrar(reporte);
    guardarCopia(claveDe(clase), reporte);
    mostrarNotificacion('Reporte generado correctamente', 'success');
  } catch (error) {
    console.warn('[Reporte] Sin datos del servidor:', error);
    if (mostrarGuardado(clase))
      return mostrarNotificacion('Mostrando reporte almacenado en caché local', 'info', { texto: mensajeDe(error) });
    mostrarNotificacion(motivoDeNegativa(error) || 'Error al generar el reporte. Verifica tu conexión.', 'error');
  }
}

export async function generarReporte(): Promise<void> {
  const clase = claseElegida();
  const [desde, hasta] = [campoPorId('fecha-inicio').value, campoPorId('fecha-fin').value];
  if (!clase) return mostrarNotificacion('Selecciona una clase', 'warning');
  if (!desde || !hasta) return mostrarNotificacion('Selecciona el rango de fechas', 'warning');
  await conEspera(botonPorId('btn-generar'), 'Generando...', () => consultar(clase, desde, hasta));
}
