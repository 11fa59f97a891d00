import type { Area } from '../../area';
import { datos } from '../../respuestas';
import {
  vistaAlertas,
  vistaAuditoria,
  vistaResumenDeSeguridad,
  vistaSaludDeDatos,
} from '../../vistas/personal/seguridad';

/** The log of what has been done with the system, and the state of its records. */
export const registro: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/dashboard/alertas-seguridad', 'personal:dash_alertas_seguridad', () => datos(vistaAlertas(tienda)));
  ruta('GET', '/api/dashboard/auditoria-reciente', 'personal:dash_auditoria', () => datos(vistaAuditoria(tienda)));
  ruta('GET', '/api/dashboard/resumen-seguridad', 'personal:dash_seguridad_resumen', () =>
    datos(vistaResumenDeSeguridad(tienda)),
  );
  ruta('GET', '/api/dashboard/salud-datos', 'personal:dash_salud_datos', () => datos(vistaSaludDeDatos(tienda)));
};
