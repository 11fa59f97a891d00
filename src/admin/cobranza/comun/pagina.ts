import type { Markup } from '../../../pages/html';
import { camino } from '../../comun/camino';
import { paginaPersonal } from '../../comun/pagina';

interface PantallaDeCobranza {
  /** Names the page and its script: "cargos" stands at `/admin/cobranza/cargos.html`. */
  modulo: string;
  title: string;
  contenido: Markup;
  styles?: string[];
}

/** A page of the school's money. */
export const paginaDeCobranza = ({ modulo, ...pantalla }: PantallaDeCobranza) =>
  paginaPersonal({
    path: `/admin/cobranza/${modulo}.html`,
    scripts: ['/js/admin/cobranza-common.js', `/js/admin/${modulo}.js`],
    ...pantalla,
  });

/** Where the arrow of these pages leads. */
export const A_FINANZAS = { href: '/admin/finanzas.html', ayuda: 'Volver al módulo financiero' };

/** The same for a page whose head also says where it stands. */
export const bajoFinanzas = (pagina: string) => ({
  sobre: camino(pagina, ['Finanzas', A_FINANZAS.href]),
  volver: { ...A_FINANZAS, ayuda: 'Volver a finanzas y cobranza' },
});
