// Registering fingerprints leads away from the list, once for each student of a class: whoever comes back finds it as it was.
import { guardarEnLaPestana, leerDeLaPestana } from '../../runtime/en-la-pestana';
import { leerFormulario, ponerEnFormulario } from '../../runtime/formulario/campos';
import { numero, registroDe } from '../../runtime/registro';

const LISTA = 'tesmor_lista_de_alumnos';

export const recordarLista = (): void =>
  guardarEnLaPestana(LISTA, { filtros: leerFormulario('filtros'), altura: scrollY });

export async function retomarLista(consultar: () => Promise<void>): Promise<void> {
  const guardada = registroDe(leerDeLaPestana(LISTA));
  if (!guardada.filtros) return;
  guardarEnLaPestana(LISTA, null);
  ponerEnFormulario('filtros', registroDe(guardada.filtros));
  await consultar();
  scrollTo(0, numero(guardada, 'altura') ?? 0);
}
