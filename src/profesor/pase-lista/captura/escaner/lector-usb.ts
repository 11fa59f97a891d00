// A USB code reader types like a keyboard, only faster, and ends with Enter.
import { state } from '../../estado';
import { momentos } from '../../momentos';

const ENTRE_TECLAS_MS = 100;
const CODIGO_MINIMO = 3;

/** Fields that take typed letters themselves. */
const CON_TEXTO = 'textarea, input:not([type="checkbox"], [type="radio"], [type="button"])';

/** A name that somebody types quickly, into the search or to choose from a list, is no code. */
const esCodigo = (tecleado: string) => tecleado.length >= CODIGO_MINIMO && /\d/.test(tecleado);

/** Takes a code out of the search, which goes on as it was. */
function sacarDe(busqueda: HTMLInputElement, codigo: string): boolean {
  if (!busqueda.value.includes(codigo)) return false;
  busqueda.value = busqueda.value.replace(codigo, '');
  busqueda.dispatchEvent(new Event('input'));
  return true;
}

/**
 * Hands over each code that a reader types outside of fields or in the list's search, also those from before the page could
 * listen.
 */
export function escucharLectorUsb(busqueda: HTMLInputElement, alLeer: (codigo: string) => void): void {
  let codigo = '';
  let ultimaTecla = 0;
  const atenderTecla = (evento: KeyboardEvent) => {
    const { key, target, timeStamp } = evento;
    if (target !== busqueda && target instanceof Element && target.matches(CON_TEXTO)) return;
    if (timeStamp - ultimaTecla > ENTRE_TECLAS_MS) codigo = '';
    ultimaTecla = timeStamp;
    if (key.length === 1) codigo += key;
    if (key !== 'Enter') return;
    if (esCodigo(codigo) && (target !== busqueda || sacarDe(busqueda, codigo))) {
      evento.preventDefault();
      alLeer(codigo.trim());
    }
    codigo = '';
  };
  window._tesmorTeclas?.forEach(atenderTecla);
  window._tesmorTeclas = undefined;
  document.addEventListener('keydown', atenderTecla, true); // dialogs keep their keys to themselves
}

/** An older read may be of a student who came for another class. */
const VIGENCIA_MS = 30_000;

/** Gives a `leer` that keeps what is read before the class's list is there, or while the class is being activated. */
export function cuandoHayaAlumnos(leer: (codigo: string) => unknown) {
  let enEspera: { codigo: string; leidoEn: number }[] = [];
  const leerLasDeAntes = () => {
    for (const { codigo, leidoEn } of enEspera) if (Date.now() - leidoEn < VIGENCIA_MS) leer(codigo);
    enEspera = [];
  };
  momentos.llegaLaLista.escuchar(leerLasDeAntes);
  momentos.seAbreLaClase.escuchar(leerLasDeAntes);
  return (codigo: string): void => {
    if (state.alumnos.length && !state.activandoClase) leer(codigo);
    else enEspera.push({ codigo, leidoEn: Date.now() });
  };
}
