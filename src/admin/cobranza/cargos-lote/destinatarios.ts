import { porId } from '../../../runtime/elementos';
import { ofrecer } from '../../../runtime/formulario/opciones';
import type { Grado, Parte } from '../../comun/datos/estructura';
import type { Destinatarios } from './pasos';

const comoOpcion = ({ codigo, nombre }: Parte) => ({ id: codigo, nombre });

/** Prepares the lists that say who is charged. `alCambiar` hears of every other choice. */
export function prepararDestinatarios(alCambiar: () => void) {
  const listas = ['nivel', 'grado', 'grupo'].map((id) => porId(id, HTMLSelectElement));
  const [nivel, grado, grupo] = listas as [HTMLSelectElement, HTMLSelectElement, HTMLSelectElement];
  let grados: Grado[] = [];

  const ofrecerGrados = () =>
    ofrecer(grado, grados.filter((uno) => uno.activo && (!nivel.value || uno.nivel === nivel.value)).map(comoOpcion));

  for (const [lugar, lista] of listas.entries())
    lista.addEventListener('change', () => {
      for (const siguiente of listas.slice(lugar + 1)) siguiente.value = '';
      ofrecerGrados();
      alCambiar();
    });

  /** Names what a list has chosen. A group without a grade is that group of every grade. */
  const enPalabras = ({ id, value, selectedOptions: [elegida] }: HTMLSelectElement) => {
    if (!value) return [];
    return id === grupo.id && !grado.value ? [`Grupo ${elegida?.text}, de todos los grados`] : [elegida?.text];
  };

  return {
    llenar(nuevos: Grado[], grupos: Parte[]) {
      grados = nuevos;
      const niveles = new Set(grados.map((uno) => uno.nivel).filter(Boolean));
      ofrecer(
        nivel,
        [...niveles].map((uno) => ({ id: uno, nombre: uno })),
      );
      ofrecerGrados();
      ofrecer(grupo, grupos.map(comoOpcion));
    },
    leer: (): Destinatarios => ({
      nivel: nivel.value,
      grado: grado.value,
      grupo: grupo.value,
      enPalabras: listas.flatMap(enPalabras).join(' → '),
    }),
  };
}
