/*
 * Serves two money reports under one permission: income between two days, and overdue debts with
 * their count beside the list. The views do the figures; here the range is read and checked.
 */
import type { Area } from '../../../area';
import { datos } from '../../../respuestas';
import { vistaIngresos } from '../../../vistas/personal/cobranza/reportes';
import { vistaAdeudosVencidos } from '../../../vistas/personal/finanzas';
import { exigirRegla, textoDe } from '../../leer';
import { leerDia } from './leer';

const REPORTES = 'personal:cobranza_reportes';

export const reportesDeCobranza: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/cobranza/reportes/ingresos', REPORTES, ({ consulta }) => {
    const [desde, hasta] = [leerDia(consulta.fecha_inicio), leerDia(consulta.fecha_fin)];
    exigirRegla(desde && hasta, 'Selecciona un rango de fechas.');
    // Both days are text and compare character by character. Equal days pass, which gives a report
    // of one day.
    exigirRegla(desde <= hasta, 'La fecha de fin no puede ser anterior a la de inicio.');
    return datos(vistaIngresos(tienda, { desde, hasta, tipo: textoDe(consulta.tipo) }));
  });

  ruta('GET', '/api/cobranza/adeudos-vencidos', REPORTES, () => {
    const deudores = vistaAdeudosVencidos(tienda);
    return { ...datos(deudores), count: deudores.length };
  });
};
