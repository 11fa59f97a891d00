import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { avisosDe, marcarLeidos } from '../../tienda/avisos/avisos';
import { vistaAlertas, vistaDiscrepancias } from '../../vistas/personal/alertas';

const PERMISO = 'personal:caja_notificaciones';

/** Alerts for the staff: each department's, and who is at school but not in class. */
export const buzonPersonal: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/caja-notificaciones/admin-inbox', PERMISO, ({ quien, consulta }) =>
    vistaAlertas(tienda, quien, avisosDe(tienda, quien), consulta),
  );
  ruta('PUT', '/api/caja-notificaciones/admin-marcar-leida/:id', PERMISO, ({ quien, params }) => {
    const aviso = avisosDe(tienda, quien).find(({ Id }) => Id === Number(params.id));
    if (!aviso) throw new Rechazo('NO_ENCONTRADO', 'La alerta ya no existe.');
    marcarLeidos(tienda, quien, [aviso]);
    return exito();
  });
  ruta('PUT', '/api/caja-notificaciones/admin-marcar-todas-leidas', PERMISO, ({ quien }) => {
    marcarLeidos(tienda, quien, avisosDe(tienda, quien));
    return exito();
  });
  ruta('GET', '/api/caja-notificaciones/alertas-tiempo-real', 'personal:jefe_docentes', () => ({
    success: true,
    alertas: vistaDiscrepancias(tienda),
  }));
};
