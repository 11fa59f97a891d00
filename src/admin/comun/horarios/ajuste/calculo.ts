// Times that are moved for a while. They count from an entry's own times: adjustments don't add up.
import { esDelDia, horaDeMinutos } from '../../../../runtime/formato/hora-escolar';
import type { EstadoDeHorario, Par } from '../../datos/horarios';
import type { PalabrasDeAjuste } from './palabras';

export const movimientoDe = ({ propio, vigente }: EstadoDeHorario): Par => ({
  inicio: vigente.inicio - propio.inicio,
  fin: vigente.fin - propio.fin,
});

export const mover = ({ propio }: EstadoDeHorario, movimiento: Par): Par => ({
  inicio: propio.inicio + movimiento.inicio,
  fin: propio.fin + movimiento.fin,
});

export const esPosible = ({ inicio, fin }: Par): boolean => inicio < fin && esDelDia(inicio) && esDelDia(fin);

/** "07:00 a 14:00" */
export const escribirPar = ({ inicio, fin }: Par): string => [inicio, fin].map(horaDeMinutos).join(' a ');

/** "+10 min (atraso)" */
export const escribirMovimiento = (minutos: number): string =>
  minutos > 0 ? `+${minutos} min (atraso)` : minutos < 0 ? `${minutos} min (adelanto)` : '0 min';

const dentroDelDia = (minutos: number) => Math.min(Math.max(minutos, 0), 1439);

/** Says what would come of an adjustment, before anybody applies it. */
export function anticipar(estado: EstadoDeHorario, movimiento: Par, palabras: PalabrasDeAjuste) {
  const nuevo = mover(estado, movimiento);
  const horas = { inicio: dentroDelDia(nuevo.inicio), fin: dentroDelDia(nuevo.fin) };
  if (horas.inicio >= horas.fin) return { horas: 'Horario inválido', cambios: palabras.alReves, invalido: true };
  const partes = (['inicio', 'fin'] as const).flatMap((cual) => {
    const minutos = movimiento[cual];
    const [nombre, terminacion] = palabras[cual];
    const sentido = `${minutos > 0 ? 'atrasad' : 'adelantad'}${terminacion}`;
    return minutos ? [`${nombre} ${sentido} ${Math.abs(minutos)} min`] : [];
  });
  const cambios = partes.length ? `Cambios: ${partes.join(', ')}` : 'Sin cambios (horario original)';
  return { horas: escribirPar(horas), cambios, invalido: false };
}
