/*
 * Answers with a student's statement of account and his history of movements. Staff who may see
 * money read both; those who register payments and guardians read just the statement.
 */
import type { Area } from '../../area';
import { DE_DINERO } from '../../modelo/permisos';
import { datos, Rechazo } from '../../respuestas';
import { vistaEstadoDeCuenta, vistaMovimientos } from '../../vistas/cobranza';
import { leerAlumno } from '../leer';

/** Debts and payments of families. */
export const cobranza: Area = ({ ruta, tienda }) => {
  const venDinero = DE_DINERO.map((permiso) => `personal:${permiso}` as const);
  const consultan = [...venDinero, 'personal:cobranza_registro_pago', 'tutor'] as const;
  ruta('GET', '/api/cobranza/estado-cuenta/:Id_Alumnado', consultan, ({ params, quien }) => {
    const alumno = leerAlumno(tienda, params.Id_Alumnado);
    // includes compares by identity, so leerAlumno and hijosDe must hand out the same stored
    // object. The route admits guardians in general; this check limits them to their own children.
    if (quien.portal === 'tutor' && !tienda.hijosDe(quien.persona.Id).includes(alumno))
      throw new Rechazo('SIN_PERMISO', 'Este alumno no está a tu cargo.');
    return datos(vistaEstadoDeCuenta(tienda, alumno));
  });

  ruta('GET', '/api/cobranza/historial-movimientos/:Id_Alumnado', venDinero, ({ params }) =>
    datos(vistaMovimientos(tienda, leerAlumno(tienda, params.Id_Alumnado))),
  );
};
