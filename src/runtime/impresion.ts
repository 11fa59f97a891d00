import { enLaEscuela } from './formato/en-la-escuela';
import { formatearFecha } from './formato/fecha';
import { nombreInstitucion } from './sesion/institucion';

/** Writes down whose page this is, what it shows, and when, for the style sheet to head each printed sheet. */
export function escribirMembrete(): void {
  const { style } = document.documentElement;
  const titulo = document.title.replace(/^tesmor - | — tesmor$/i, '');
  style.setProperty('--membrete', JSON.stringify(`${nombreInstitucion()} · ${titulo}`));
  style.setProperty('--fecha-de-impresion', JSON.stringify(formatearFecha(enLaEscuela())));
}

/** Names the page after what is printed until that is done: a file that it is saved to as PDF bears this name. */
export function nombrarImpresion(...muestra: (string | undefined)[]): void {
  const { title } = document;
  document.title = muestra.filter(Boolean).join(' - ');
  addEventListener(
    'afterprint',
    () => {
      document.title = title;
    },
    { once: true },
  );
}

/**
 * Prints the page. What it shows, in parts of a name, heads the sheets and names the file where it is saved as PDF.
 * While Chrome prints for a script, it takes nothing that it hasn't seen: all is written before.
 */
export function imprimir(...muestra: (string | undefined)[]): void {
  nombrarImpresion(...muestra);
  escribirMembrete();
  dispatchEvent(new Event('beforeprint')); // brings rows and charts that wait until somebody scrolls to them
  window.print();
}
