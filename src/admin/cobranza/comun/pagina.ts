import type { Markup } from '../../../pages/html';
import { camino } from '../../comun/camino';
import { paginaPersonal } from '../../comun/pagina';

interface PantallaDeCobranza {
  /** Name of the page and its script: "cargos" stands at `/admin/cobranza/cargos.html`. */
  modulo: string;
  title: string;
  contenido: Markup;
  styles?: string[];
}

/** Makes a page about the school's money. */
export const paginaDeCobranza = ({ modulo, ...pantalla }: PantallaDeCobranza) =>
  paginaPersonal({
    path: `/admin/cobranza/${modulo}.html`,
    scripts: ['/js/admin/cobranza-common.js', `/js/admin/${modulo}.js`],
    ...pantalla,
  });

/** Arrow that leads back from these pages. */
export const A_FINANZAS = { href: '/admin/finanzas.html', ayuda: 'Volver al módulo financiero' };

/** Gives a page's head its path and its arrow back. */
export const bajoFinanzas = (pagina: string) => ({
  sobre: camino(pagina, ['Finanzas', A_FINANZAS.href]),
  volver: { ...A_FINANZAS, ayuda: 'Volver a finanzas y cobranza' },
});
