import { porId } from '../../runtime/elementos';
import { leerFormulario } from '../../runtime/formulario/campos';
import { ofrecer } from '../../runtime/formulario/opciones';
import { redibujar } from '../../runtime/listas/cargar-en';
import type { Asignacion } from '../comun/datos/asignaciones';
import { ciclos, conId, materias, profesores } from './listas';
import { actualizarSelectMateriasSegunGrado, opcionesDeCiclo, opcionesDeMateria, opcionesDeProfesor } from './opciones';

/**
 * Tells whether a record is of the cycle. "Ciclo actual" is every active one. Free text, in older records, always fits.
 */
function esDelCiclo({ ciclo }: Asignacion, elegido: string): boolean {
  const suyo = conId(ciclos.filas(), ciclo);
  if (!suyo) return true;
  return elegido ? suyo.id === elegido : suyo.activo || !ciclos.filas()?.some(({ activo }) => activo);
}

const valores = () => {
  const { profesor = '', grado = '', materia = '', grupo = '', ciclo = '' } = leerFormulario('filtros');
  return { profesor, grado, materia, grupo, ciclo };
};

export function filtrar(filas: readonly Asignacion[]): Asignacion[] {
  const { profesor, grado, materia, grupo, ciclo } = valores();
  return filas.filter(
    (una) =>
      (!profesor || una.idProfesor === profesor) &&
      (!grado || una.idGrado === grado) &&
      (!materia || una.idMateria === materia) &&
      (!grupo || una.idGrupo === grupo) &&
      esDelCiclo(una, ciclo),
  );
}

/** Tells whether there is something to clear. */
export const hayFiltros = (): boolean => Object.values(valores()).some(Boolean);

export const limpiarFiltros = (): void => porId('filtros', HTMLFormElement).reset();

const lista = (id: string) => porId(id, HTMLSelectElement);

/** Fills the filters, and shows what they leave of the assignments. */
export function prepararFiltros(): void {
  const dibujar = () => redibujar(porId('lista-asignaciones'));
  const ofrecerMaterias = () => ofrecer(lista('filtro-materia'), opcionesDeMateria(lista('filtro-grado').value));
  lista('filtro-grado').addEventListener('change', () =>
    actualizarSelectMateriasSegunGrado('filtro-materia', lista('filtro-grado').value),
  );
  porId('filtros').addEventListener('change', dibujar);
  porId('filtros').addEventListener('reset', () =>
    setTimeout(() => {
      ofrecerMaterias();
      dibujar();
    }),
  );
  profesores.alLlegar(() => {
    ofrecer(lista('filtro-profesor'), opcionesDeProfesor());
    dibujar();
  });
  materias.alLlegar(ofrecerMaterias);
  ciclos.alLlegar(() => {
    ofrecer(lista('filtro-ciclo'), opcionesDeCiclo());
    dibujar();
  });
}
