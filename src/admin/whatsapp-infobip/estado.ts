import { render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import type { AjustesWhatsApp } from '../comun/datos/whatsapp';

/** Says above the tabs whether messages go out, from which number and with which template. */
export function mostrarEstado(ajustes?: AjustesWhatsApp): void {
  const leido = ajustes && (ajustes.activa ? 'Habilitado' : 'Pausado');
  render(
    tiraDeCifras([
      { leyenda: 'Estado de conexión', valor: leido, detalle: 'Infobip API Cloud' },
      { leyenda: 'Canal origen', valor: ajustes?.numero || null },
      { leyenda: 'Plantilla activa', valor: ajustes?.plantilla || null },
    ]),
    porId('estado'),
  );
  if (!ajustes) return;
  const { activa } = ajustes;
  escribir('stat-waba-pro', activa ? 'Envíos activos' : 'Pasarela en pausa');
  porId('stat-waba-pro').className = `tesmor-badge ${activa ? 'is-ok' : 'is-warn'}`;
}
