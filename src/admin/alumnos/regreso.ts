// Registering fingerprints leads away from the list, for each student anew: whoever comes back finds it as it was.
import { porId } from '../../runtime/elementos';
import { guardarEnLaPestana, leerDeLaPestana } from '../../runtime/en-la-pestana';
import { leerFormulario, ponerEnFormulario } from '../../runtime/formulario/campos';
import { numero, registroDe } from '../../runtime/registro';

const LISTA = 'tesmor_lista_de_alumnos';

export const recordarLista = (): void =>
  guardarEnLaPestana(LISTA, { filtros: leerFormulario('filtros'), altura: scrollY });

/** Scrolls down as the list grows, which is drawn in parts, until somebody scrolls up. */
function bajarA(altura: number): void {
  let hasta = 0;
  const vigia = new ResizeObserver(() => {
    const subio = scrollY < hasta;
    if (!subio) scrollTo(0, altura);
    hasta = scrollY;
    if (subio || hasta > altura - 1) vigia.disconnect();
  });
  vigia.observe(porId('alumnos'));
}

export async function retomarLista(consultar: () => Promise<void>): Promise<void> {
  const guardada = registroDe(leerDeLaPestana(LISTA));
  if (!guardada.filtros) return;
  guardarEnLaPestana(LISTA, null);
  ponerEnFormulario('filtros', registroDe(guardada.filtros));
  await consultar();
  bajarA(numero(guardada, 'altura') ?? 0);
}
