import { tiraDeCifras } from '../../../runtime/cifras';
import { porId } from '../../../runtime/elementos';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { type CifrasDeAcceso, pedirCifrasDeAcceso } from '../../comun/datos/accesos-en-vivo';

let conocidas: Partial<CifrasDeAcceso> = {};

/** Asks for the figures. Without an answer the last ones stay; unknown ones are no zeros. */
async function pedirConocidas(): Promise<Partial<CifrasDeAcceso>> {
  try {
    conocidas = await pedirCifrasDeAcceso();
  } catch (error) {
    console.warn('[Notificaciones] Sin cifras de acceso:', error);
  }
  return conocidas;
}

const dibujar = ({ total, criticas, advertencias, porEnviar, enPlantel, conRetraso }: Partial<CifrasDeAcceso>) =>
  tiraDeCifras([
    {
      valor: total,
      leyenda: 'Total alertas',
      icono: 'notifications',
      detalle: `${porEnviar ?? '—'} pendientes de envío`,
    },
    {
      valor: criticas,
      leyenda: 'Alertas críticas',
      icono: 'error',
      detalle: 'Faltas, denegadas, no autorizadas',
    },
    { valor: advertencias, leyenda: 'Advertencias', icono: 'warning', detalle: 'Retardos, salidas anticipadas' },
    { valor: enPlantel, leyenda: 'En el plantel', icono: 'group', detalle: `${conRetraso ?? '—'} con retraso` },
  ]);

export const cargarCifras = (): Promise<void> => cargarEn(porId('cifras-accesos'), pedirConocidas, dibujar);
