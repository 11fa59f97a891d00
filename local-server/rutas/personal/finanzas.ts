/*
 * Ties the addresses of the finance cards to the views that work them out. Each route passes the
 * store to its view when it is asked, so no figure is kept here between requests.
 */
import type { Area } from '../../area';
import { datos } from '../../respuestas';
import {
  vistaAdeudosVencidos,
  vistaBalanceDelCiclo,
  vistaBecasActivas,
  vistaCajaDeHoy,
  vistaCobranza,
} from '../../vistas/personal/finanzas';

export const finanzas: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/cobranza/dashboard', ['personal:dash_cobranza', 'personal:finanzas_hub'], () =>
    datos(vistaCobranza(tienda)),
  );
  // Needs its own permission only; the other four routes also name personal:finanzas_hub.
  ruta('GET', '/api/cobranza/descuentos/activos', 'personal:dash_becas', () => datos(vistaBecasActivas(tienda)));
  ruta('GET', '/api/dashboard/cobranza-dashboard', ['personal:dash_cobranza_dia', 'personal:finanzas_hub'], () =>
    datos(vistaCajaDeHoy(tienda)),
  );
  ruta('GET', '/api/dashboard/resumen-financiero', ['personal:dash_resumen_financiero', 'personal:finanzas_hub'], () =>
    datos(vistaBalanceDelCiclo(tienda)),
  );
  ruta('GET', '/api/dashboard/adeudos-vencidos', ['personal:dash_adeudos', 'personal:finanzas_hub'], () =>
    datos(vistaAdeudosVencidos(tienda)),
  );
};
