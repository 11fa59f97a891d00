import { normalizarTextoBusqueda } from '../formato/busqueda';

export interface Opcion {
  id: string;
  nombre: string;
  /** Text that tells it apart from others of the same name; said only where there are some. */
  distintivo?: string;
}

export const esOpcion = (dato: unknown): dato is Opcion => typeof dato === 'object' && dato !== null && 'id' in dato;

/** Gives the choices as people read them: those that are called alike say what tells them apart. */
export function distinguir<Una extends Opcion>(opciones: readonly Una[]): Una[] {
  const vistos = new Set<string>();
  const repetidos = new Set<string>();
  const nombres = opciones.map(({ nombre }) => normalizarTextoBusqueda(nombre));
  for (const nombre of nombres) (vistos.has(nombre) ? repetidos : vistos).add(nombre);
  return opciones.map((una, lugar) =>
    una.distintivo && repetidos.has(nombres[lugar] ?? '')
      ? { ...una, nombre: `${una.nombre} (${una.distintivo})` }
      : una,
  );
}

const nueva = (nombre: string, valor: string) =>
  Object.assign(document.createElement('option'), { text: nombre, value: valor });

/** Marks a choice that stands there only for the record that holds it. */
const DEL_REGISTRO = 'data-del-registro';

/**
 * Chooses what a record holds, by the choice's value or else by its name. A choice that the list lacks, or does not
 * have yet, is added: saving the record again must not change it.
 */
export function elegir(lista: HTMLSelectElement, valor: string, nombre = valor): void {
  const opciones = [...lista.options];
  const buscados = [valor, nombre].map(normalizarTextoBusqueda);
  const opcion =
    opciones.find(({ value }) => value.trim() === valor.trim()) ??
    opciones.find(({ text }) => buscados.includes(normalizarTextoBusqueda(text))) ??
    nueva(nombre, valor);
  if (!opciones.includes(opcion)) {
    opcion.setAttribute(DEL_REGISTRO, '');
    lista.add(opcion);
  }
  if (nombre !== valor && opcion.hasAttribute(DEL_REGISTRO)) opcion.text = nombre; // the form had its code alone
  opcion.selected = true;
}

/** Adds a choice for a record that has just been saved, and chooses it. Another one may be called alike. */
export function elegirNueva(lista: HTMLSelectElement, valor: string, nombre = valor): void {
  const opcion = nueva(nombre, valor);
  lista.add(opcion);
  opcion.selected = true;
}

/** Removes the choices that only the last record needed. */
export const olvidarRegistro = (lista: HTMLSelectElement): void => {
  for (const opcion of lista.querySelectorAll(`[${DEL_REGISTRO}]`)) opcion.remove();
};

/** Fills a select. Its first choice without a value, "Todos los grados", stays, and so does what is chosen already. */
export function ofrecer(lista: HTMLSelectElement, opciones: readonly Opcion[]): void {
  const [elegida] = lista.selectedOptions;
  const ninguna = [...lista.options].filter(({ value }) => value === '').slice(0, 1);
  lista.replaceChildren(...ninguna, ...distinguir(opciones).map(({ id, nombre }) => nueva(nombre, id)));
  if (elegida?.value) elegir(lista, elegida.value, elegida.text);
}
