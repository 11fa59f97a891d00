import type { Area } from '../../area';
import { datos } from '../../respuestas';
import {
  vistaAdeudosCriticos,
  vistaCajaAbierta,
  vistaCifrasDeTesoreria,
  vistaPagosRecientes,
} from '../../vistas/personal/tesoreria';

const PERMISO = 'personal:finanzas_hub';
const PAGOS = 10;

/** The treasury's own page. */
export const tesoreria: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/cobranza/dashboard/kpis', PERMISO, () => datos(vistaCifrasDeTesoreria(tienda)));
  ruta('GET', '/api/cobranza/pagos/recientes', PERMISO, ({ consulta: { limit = PAGOS } }) =>
    datos(vistaPagosRecientes(tienda, Number(limit))),
  );
  ruta('GET', '/api/cobranza/adeudos/criticos', PERMISO, () => datos(vistaAdeudosCriticos(tienda)));
  ruta('GET', '/api/cobranza/caja/abierta', [PERMISO, 'personal:cobranza_corte_caja'], () =>
    datos(vistaCajaAbierta(tienda)),
  );
};
