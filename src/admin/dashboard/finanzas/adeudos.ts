/*
 * Fills the dashboard's list of overdue debts. The loader at the end hands llenarListado a
 * description of the list: what to ask for, what to say when that fails or is empty, and how to
 * draw a row. The small functions above it turn one debt into its cells.
 */
import { html } from 'lit-html';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { pluralizar } from '../../../runtime/formato/texto';
import { insignia } from '../../../runtime/insignia';
import type { AdeudoVencido } from '../../comun/datos/cobranza/adeudos';
import { DEL_ALUMNO, llenarListado } from '../tablero/listado';
import { adeudosVencidos } from '../tablero/listas-compartidas';

/**
 * Both limits are exclusive: a debt of 5000 is still 'bastante' and one of 2000 still 'poco'.
 */
const [MUCHO, BASTANTE] = [5000, 2000];

/** Judges a debt: the more somebody owes, the more it catches the eye. */
function gravedadDe(total: number): 'mucho' | 'bastante' | 'poco' {
  if (total > MUCHO) return 'mucho';
  return total > BASTANTE ? 'bastante' : 'poco';
}

const cargos = ({ cargos, dias }: AdeudoVencido) => html`
  <div>${insignia(pluralizar(cargos, 'vencido', 'vencidos'), 'warn')}${dias > 0 ? html`<span class="block text-xs text-ink-2">${pluralizar(dias, 'día', 'días')}</span>` : ''}</div>`;

/**
 * An empty value is given back as it is, so no link is drawn. Encoding applies to the address; the
 * visible text stays as received.
 */
const enlace = (protocolo: string, valor: string) =>
  valor && html`<a href=${`${protocolo}:${encodeURIComponent(valor)}`}>${valor}</a>`;

const contacto = ({ telefonoTutor, correoTutor }: AdeudoVencido) =>
  telefonoTutor || correoTutor
    ? html`<div class="contacto">${enlace('tel', telefonoTutor)}${enlace('mailto', correoTutor)}</div>`
    : 'Sin contacto';

export const cargarAdeudosVencidos = () =>
  llenarListado({
    id: 'adeudos-vencidos',
    cuenta: 'adeudos-badge',
    pedir: adeudosVencidos,
    clave: ({ id }) => id,
    siFalla: 'No se pudieron cargar los datos.',
    siNoHay: 'No hay adeudos vencidos.',
    columnas: [
      ...DEL_ALUMNO,
      {
        titulo: 'Adeudo total',
        papel: 'cifra',
        celda: ({ total }) => html`<span class="adeudo is-${gravedadDe(total)}">${formatearMoneda(total)}</span>`,
      },
      { titulo: 'Cargos', celda: cargos },
      { titulo: 'Contacto tutor', celda: contacto },
    ],
  });
