import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campo, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { type Ciclo, guardarCiclo, pedirCiclos } from '../comun/datos/ciclos';
import { exigirFinPosterior } from '../comun/periodos';

/** Number of evaluation periods and school level that most cycles have. */
const PERIODOS = '3';
const NIVEL = 'AMBOS';

/** Prepares the form that adds and corrects a school year. */
export function prepararDialogo(alGuardar: () => unknown) {
  exigirFinPosterior('ciclo-inicio', 'ciclo-fin');
  const ficha = prepararFicha<Ciclo>('ficha-ciclo', {
    titulo: (ciclo) => (ciclo ? 'Editar ciclo escolar' : 'Nuevo ciclo escolar'),
    alAbrir(ciclo) {
      if (ciclo) return;
      const ano = enLaEscuela().getFullYear();
      porId('ciclo-periodos', HTMLSelectElement).value = PERIODOS;
      campo('nombre-del-ciclo').value = `${ano}-${ano + 1}`;
    },
    campos: (ciclo) => ({
      ...ciclo,
      periodosPlaneados: ciclo.periodosPlaneados || PERIODOS,
      nivel: ciclo.nivel || NIVEL,
    }),
    releer: async ({ id }) => (await pedirCiclos()).find((uno) => uno.id === id),
    async guardar(datos, ciclo) {
      await guardarCiclo(datos, ciclo?.id);
      return `El ciclo ${datos.nombre} ha sido ${ciclo ? 'actualizado' : 'creado'} correctamente`;
    },
    alGuardar,
  });
  return { nuevo: () => ficha.abrir(), editar: (ciclo: Ciclo) => ficha.abrir(ciclo) };
}
