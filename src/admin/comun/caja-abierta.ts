import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { hoy, parseFechaSegura } from '../../runtime/formato/fecha';
import type { SesionDeCaja } from './datos/cobranza/caja';
import { horaEscrita } from './hora-escrita';

const diaDeEsteMes = formatoDeFecha('EEEE d');
const diaDeOtroMes = formatoDeFecha('EEEE d de MMMM');

/** Tells whether the cash desk was opened on another day: nobody has closed it overnight. */
export const esDeOtroDia = ({ fecha }: SesionDeCaja): boolean => fecha !== '' && fecha !== hoy();

/** Says since when the cash desk is open: "Desde las 10:20", with the day where that isn't today. */
export function desdeCuando(sesion: SesionDeCaja): string {
  const hora = `Desde las ${horaEscrita(sesion.desde)}`;
  const dia = parseFechaSegura(sesion.fecha);
  if (!dia || !esDeOtroDia(sesion)) return hora;
  const esDeEsteMes = dia.getMonth() === enLaEscuela().getMonth();
  return `${hora} del ${(esDeEsteMes ? diaDeEsteMes : diaDeOtroMes)(dia)}`;
}
