import { render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import { asignaciones, ciclos, materias } from './listas';
import { vigentesDe } from './vigencia';
import { cuantosGrupos, distintos } from './vistas/agrupar';

interface Cifras {
  profesores?: number;
  asignaciones?: number;
  materias?: number;
  grupos?: number;
  /** Share of the curriculum that has a teacher, in per cent. */
  cobertura?: number;
}

let cifras: Cifras = {};

function contar(): Cifras {
  const filas = asignaciones.filas();
  if (!filas) return {};
  const vigentes = vigentesDe(filas);
  const impartidas = distintos(vigentes, 'idMateria').length;
  const todas = materias.filas()?.length;
  return {
    profesores: distintos(vigentes, 'idProfesor').length,
    asignaciones: vigentes.length,
    materias: impartidas,
    grupos: cuantosGrupos(vigentes),
    cobertura: todas ? Math.min(100, Math.round((100 * impartidas) / todas)) : undefined,
  };
}

/** Counts the whole school, whatever the filters say. */
export function actualizarEstadisticas(): void {
  cifras = contar();
  escribir('stat-cobertura-pro', cifras.cobertura === undefined ? '--' : `${cifras.cobertura}%`);
  render(
    tiraDeCifras([
      { leyenda: 'Profesores activos', valor: cifras.profesores },
      { leyenda: 'Asignaciones totales', valor: cifras.asignaciones },
      { leyenda: 'Materias impartidas', valor: cifras.materias },
      { leyenda: 'Grupos atendidos', valor: cifras.grupos },
    ]),
    porId('cifras'),
  );
}

/** Counts whenever assignments come. Only the coverage may have to wait for the subjects. */
export function prepararEstadisticas(): void {
  actualizarEstadisticas();
  asignaciones.alLlegar(actualizarEstadisticas);
  ciclos.alLlegar(actualizarEstadisticas);
  materias.alLlegar(() => {
    if (cifras.cobertura === undefined) actualizarEstadisticas();
  });
}
