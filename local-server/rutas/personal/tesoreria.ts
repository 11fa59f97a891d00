import type { Area } from '../../area';
import { datos } from '../../respuestas';
import { vistaAdeudosCriticos, vistaCifrasDeTesoreria, vistaPagosRecientes } from '../../vistas/personal/tesoreria';

const PERMISO = 'personal:finanzas_hub';
const PAGOS = 10;

export const tesoreria: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/cobranza/dashboard/kpis', PERMISO, () => datos(vistaCifrasDeTesoreria(tienda)));
  ruta('GET', '/api/cobranza/pagos/recientes', PERMISO, ({ consulta: { limit = PAGOS } }) =>
    datos(vistaPagosRecientes(tienda, Number(limit))),
  );
  ruta('GET', '/api/cobranza/adeudos/criticos', PERMISO, () => datos(vistaAdeudosCriticos(tienda)));
};
