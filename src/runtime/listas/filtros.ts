import { debounce } from '../debounce';
import { porId } from '../elementos';
import { type Datos, leerFormulario } from '../formulario/campos';
import { faltaAno } from '../formulario/motivo';

interface Oyentes {
  /** Somebody asks for the list outright, with the main button or with Enter. */
  alPedir: () => unknown;
  /** These filters hold something else now. */
  alCambiar: (nombres: string[]) => unknown;
  /** Somebody has emptied all filters, whether they held anything or not. Without it that counts as any change. */
  alLimpiar?: () => unknown;
}

/** Pause after the last key: who types is given time to end the word. */
const ESPERA_MS = 350;

const ESCRITOS = 'input:not([type]), input[type="search"], input[type="text"]';

/** Reads and follows the form above a list, whose fields are its filters. Without an id the list has none. */
export function abrirFiltros(id?: string) {
  const formulario = id ? porId(id, HTMLFormElement) : undefined;
  let aplicados: Datos = {};
  /** Names of the fields whose text counts with the blanks around it. */
  const talCual = [...(formulario?.querySelectorAll<HTMLInputElement>('[data-tal-cual]') ?? [])].map(
    ({ name }) => name,
  );
  const leerUno = (nombre: string, valor: string) => {
    if (faltaAno(valor)) return aplicados[nombre] ?? '';
    return talCual.includes(nombre) ? valor : valor.trim();
  };
  const leer = (): Datos =>
    Object.fromEntries(
      Object.entries(id ? leerFormulario(id) : {}).map(([nombre, valor]) => [nombre, leerUno(nombre, valor)]),
    );
  return {
    /** Gives the values that the list goes by, until `aplicar` reads the form anew. */
    valores: () => aplicados,
    aplicar() {
      aplicados = leer();
    },
    hayAlguno: () => Object.values(aplicados).some(Boolean),
    /** Gives what was typed into the filters, without what was chosen. */
    escrito: () =>
      [...(formulario?.querySelectorAll<HTMLInputElement>(ESCRITOS) ?? [])]
        .map(({ value }) => value.trim())
        .filter(Boolean)
        .join(' '),
    /** Whether somebody is writing in one of them. */
    seEscribe: () => Boolean(formulario?.querySelector(`:is(${ESCRITOS}):focus`)),
    limpiar: () => formulario?.reset(),
    escuchar({ alPedir, alCambiar, alLimpiar }: Oyentes) {
      const comparar = () => {
        const ahora = leer();
        const nombres = Object.keys(ahora).filter((nombre) => ahora[nombre] !== aplicados[nombre]);
        if (nombres.length) alCambiar(nombres);
      };
      formulario?.addEventListener('input', debounce(comparar, ESPERA_MS));
      formulario?.addEventListener('change', comparar);
      formulario?.addEventListener('reset', () => {
        const antes = aplicados;
        // A screen that emptied the filters to ask for another list has asked by then.
        setTimeout(() => (alLimpiar && aplicados === antes ? alLimpiar() : comparar()));
      });
      formulario?.addEventListener('submit', (evento) => {
        evento.preventDefault();
        alPedir();
      });
    },
  };
}
