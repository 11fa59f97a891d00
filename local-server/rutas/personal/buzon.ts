/*
 * Serves the staff inbox: it lists alerts, marks one or all of them as read, and lists the
 * discrepancies between gate and classroom. Listing and marking both start from `avisosDe` for the
 * caller, so nobody can mark what he could not read.
 */
import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { avisosDe, marcarLeidos } from '../../tienda/avisos/avisos';
import { vistaAlertas, vistaDiscrepancias } from '../../vistas/personal/alertas';

/** Departments read their alerts on their own page, too. */
const LEEN = [
  'personal:caja_notificaciones',
  'personal:finanzas_hub',
  'personal:jefe_docentes',
  'personal:servicio_social',
] as const;

/** Alerts for the staff: each department's, and who is at school but not in class. */
export const buzonPersonal: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/caja-notificaciones/admin-inbox', LEEN, ({ quien, consulta }) =>
    vistaAlertas(tienda, quien, avisosDe(tienda, quien), consulta),
  );
  ruta('PUT', '/api/caja-notificaciones/admin-marcar-leida/:id', LEEN, ({ quien, params }) => {
    // Looks among the caller's own alerts, so an id that belongs to somebody else gets the same
    // answer as one that does not exist.
    const aviso = avisosDe(tienda, quien).find(({ Id }) => Id === Number(params.id));
    if (!aviso) throw new Rechazo('NO_ENCONTRADO', 'La alerta ya no existe.');
    marcarLeidos(tienda, quien, [aviso]);
    return exito();
  });
  ruta('PUT', '/api/caja-notificaciones/admin-marcar-todas-leidas', LEEN, ({ quien }) => {
    marcarLeidos(tienda, quien, avisosDe(tienda, quien));
    return exito();
  });
  ruta('GET', '/api/caja-notificaciones/alertas-tiempo-real', 'personal:jefe_docentes', () => ({
    success: true,
    alertas: vistaDiscrepancias(tienda),
  }));
};
