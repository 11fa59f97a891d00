import { escribir as poner } from '../../../runtime/elementos';
import { conMiles } from '../../../runtime/formato/texto';
import { grafica } from '../../../runtime/grafica/grafica';
import type { CifrasDeRiesgo, PorNivel } from '../../comun/datos/riesgo';
import { escribir } from '../comun/formatos';
import { NIVELES } from '../comun/niveles';

/** Gives the number of students at each level, from no risk to a critical one. */
export const porNivel = (niveles: PorNivel) =>
  Object.entries(NIVELES).map(([codigo, { nombre, color }]) => ({
    nombre,
    color,
    valor: niveles[codigo as keyof PorNivel],
  }));

export function mostrarCifras(cifras: CifrasDeRiesgo): void {
  const { alertas, enRiesgo } = cifras;
  const cuentas = {
    'kpi-total-activos': cifras.activos,
    'kpi-con-indice': cifras.conIndice,
    'kpi-alto-critico': cifras.altosYCriticos,
    'kpi-criticos': cifras.niveles.CRITICO,
    'kpi-requieren-intervencion': cifras.porAtender,
    'kpi-con-intervencion': cifras.atendidos,
    'kpi-urgentes': cifras.urgentes,
    'alerta-asistencia': alertas.asistencia,
    'alerta-academica': alertas.academica,
    'alerta-financiera': alertas.financiera,
    'alerta-ausencia': alertas.ausencia,
  };
  for (const [id, cuenta] of Object.entries(cuentas)) poner(id, cuenta === undefined ? '—' : conMiles(cuenta));
  poner('kpi-pct-riesgo', cifras.activos === 0 && enRiesgo === undefined ? '0' : escribir(enRiesgo));
  poner('kpi-asistencia-plantel', escribir(cifras.asistenciaPlantel, 1, '%'));
  poner('kpi-asistencia-clases', escribir(cifras.asistenciaClases, 1, '%'));
  poner('kpi-promedio-academico', escribir(cifras.promedio));
  poner('kpi-score-promedio', escribir(cifras.score, 2));
}

export function distribucion({ niveles }: CifrasDeRiesgo) {
  const partes = porNivel(niveles);
  const total = partes.reduce((suma, { valor }) => suma + valor, 0);
  return grafica({ tipo: 'anillo', partes, centro: [conMiles(total), 'Alumnos'] });
}
