import type { Intervencion } from '../modelo/riesgo';
import { momento, sumarDias } from '../reloj';
import type { Conducta } from '../tienda/asistencia/conducta';
import type { Tienda } from '../tienda/tienda';

type Atencion = Pick<
  Intervencion,
  'Tipo_Intervencion' | 'Estado' | 'Motivo_Intervencion' | 'Descripcion_Accion' | 'Resultado_Final'
>;

/** Interventions for students, by how these behave. Nobody has seen to those who stay away. */
const ATENCIONES: Partial<Record<Conducta, Atencion>> = {
  evasivo: {
    Tipo_Intervencion: 'ENTREVISTA',
    Estado: 'EN_SEGUIMIENTO',
    Motivo_Intervencion: 'Sale del aula durante las clases.',
    Descripcion_Accion: 'Orientación lo recibe cada lunes.',
    Resultado_Final: null,
  },
  irregular: {
    Tipo_Intervencion: 'LLAMADA_TUTOR',
    Estado: 'RESUELTA',
    Motivo_Intervencion: 'Faltas repetidas en septiembre.',
    Descripcion_Accion: 'La familia ajustó el transporte.',
    Resultado_Final: 'RETENIDO',
  },
};

/** Adds interventions in the class of `docente`, or for other students. */
export function sembrarIntervenciones(tienda: Tienda, conductas = tienda.conductas) {
  for (const [Id_Alumnado, conducta] of conductas) {
    const atencion = ATENCIONES[conducta];
    if (!atencion) continue;
    tienda.intervenciones.push({
      Id: tienda.nuevoId(),
      Id_Alumnado,
      ...atencion,
      Fecha_Registro: momento(new Date(tienda.siembra.getTime() - 8 * 24 * 3600_000)),
      proximaFecha: atencion.Estado === 'EN_SEGUIMIENTO' ? sumarDias(tienda.diaDeSiembra, 6) : null,
      seguimientos: [],
      observacionesCierre: null,
    });
  }
}
