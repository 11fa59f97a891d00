import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { tiraDeCifras } from '../../runtime/cifras';
import { formatoDeMomento } from '../../runtime/formato/forma-propia';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import type { Incidencia } from '../comun/datos/incidencias';

const enPalabras = formatoDeMomento('d de MMMM de yyyy', '—');

/** "13 de octubre de 2026" */
export const diaDe = ({ fecha }: Incidencia): string => enPalabras(fecha);

const TONOS: Record<string, Tono> = { ALTA: 'bad', CRITICA: 'bad', MEDIA: 'warn' };

const tonoDe = ({ esMencion, severidad }: Incidencia) => (esMencion ? 'ok' : TONOS[severidad]);

const cifras = (incidencias: Incidencia[]) => {
  const contar = (cuales: (una: Incidencia) => boolean) => incidencias.filter(cuales).length;
  return tiraDeCifras([
    { valor: incidencias.length, leyenda: 'Total de reportes' },
    { valor: contar(({ severidad }) => TONOS[severidad] === 'bad'), leyenda: 'Graves o altas' },
    { valor: contar(({ porFirmar }) => porFirmar), leyenda: 'Por firmar' },
    { valor: contar(({ esMencion }) => esMencion), leyenda: 'Menciones positivas' },
  ]);
};

type AlFirmar = (una: Incidencia) => unknown;

function firma(una: Incidencia, alFirmar: AlFirmar) {
  if (!una.porFirmar) return insignia('Firmado', undefined, 'check');
  if (!una.id) return insignia('Por firmar', 'warn');
  return html`<button type="button" class="tesmor-btn" aria-label="Firmar enterado: ${una.tipo}, ${diaDe(una)}" @click=${() => alFirmar(una)}>Firmar enterado</button>`;
}

const tarjeta = (una: Incidencia, alFirmar: AlFirmar) => html`
  <li class="flex flex-wrap items-center justify-between gap-x-6 gap-y-3 p-4">
    <div class="min-w-0 flex-1 basis-64 wrap-anywhere">
      <p class="flex flex-wrap items-center gap-2 text-sm text-ink-2">${insignia(una.tipo, tonoDe(una))}${diaDe(una)}</p>
      <p class="mt-2 whitespace-pre-line">${una.descripcion}</p>
      ${una.profesor && html`<p class="mt-1 text-sm text-ink-2">Docente: ${una.profesor}</p>`}
    </div>
    ${firma(una, alFirmar)}
  </li>`;

const IMPECABLE = vacio({
  icon: icono('verified_user'),
  title: '¡Convivencia escolar impecable!',
  description: 'No tienes reportes conductuales negativos ni incidencias en tu expediente actual.',
});

export const vistaDeIncidencias = (incidencias: Incidencia[], alFirmar: AlFirmar) => html`
  ${cifras(incidencias)}
  <section class="tesmor-card is-list">
    <h2 class="p-4 text-lg font-bold">Historial de conducta</h2>
    ${incidencias.length ? html`<ul class="divide-y divide-line border-t border-line">${incidencias.map((una) => tarjeta(una, alFirmar))}</ul>` : IMPECABLE}
  </section>`;
