import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campo, porId } from '../../runtime/elementos';
import { type Ciclo, guardarCiclo, pedirCiclos } from '../comun/datos/ciclos';
import { exigirFinPosterior } from '../comun/periodos';

/** How many evaluation periods most cycles have. */
const PERIODOS = '3';

/** The form keeps its own first choices where the cycle says nothing. */
const loQueDice = (ciclo: Ciclo): Partial<Ciclo> =>
  Object.fromEntries(Object.entries(ciclo).filter(([, valor]) => valor !== undefined && valor !== ''));

/** Where a school year is added and corrected. */
export function prepararDialogo(alGuardar: () => unknown) {
  exigirFinPosterior('ciclo-inicio', 'ciclo-fin');
  const ficha = prepararFicha<Partial<Ciclo>>('ficha-ciclo', {
    titulo: (ciclo) => (ciclo ? 'Editar ciclo escolar' : 'Nuevo ciclo escolar'),
    alAbrir(ciclo) {
      const ano = new Date().getFullYear();
      if (!ciclo?.periodosPlaneados) porId('ciclo-periodos', HTMLSelectElement).value = PERIODOS;
      if (!ciclo) campo('nombre-del-ciclo').value = `${ano}-${ano + 1}`;
    },
    releer: async ({ id }) => (await pedirCiclos()).map(loQueDice).find((uno) => uno.id === id),
    async guardar(datos, ciclo) {
      await guardarCiclo(datos, ciclo?.id);
      return `El ciclo ${datos.nombre} ha sido ${ciclo ? 'actualizado' : 'creado'} correctamente`;
    },
    alGuardar,
  });
  return { nuevo: () => ficha.abrir(), editar: (ciclo: Ciclo) => ficha.abrir(loQueDice(ciclo)) };
}
