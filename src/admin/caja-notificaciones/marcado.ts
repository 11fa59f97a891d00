import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { filaDePestanas, panelesDePestanas } from '../../pages/pestanas';
import { AL_PANEL } from '../comun/pagina';
import { accesos } from './accesos/marcado';
import { avisoCircular, supervision } from './supervision/marcado';
import { ACCESOS, SUPERVISION } from './vistas';

const cabeza = encabezado({
  titulo: 'Notificaciones',
  insignia: { texto: 'Monitoreo operativo activo', tono: 'ok' },
  texto: html`<span class="narrow:hidden">Supervisión en tiempo real — <span id="fecha-hoy"></span> · </span><span id="ultima-actualizacion"></span>`,
  volver: AL_PANEL,
  acciones: [{ id: 'btn-actualizar', icono: 'refresh', texto: 'Actualizar', ayuda: 'Actualizar ahora' }],
});

const canal = html`
<section class="tesmor-card mb-4 px-4 py-3 narrow:hidden" aria-labelledby="canal-titulo">
<p class="text-xs text-ink-2">Comunicación circular Tesmor</p>
<h2 id="canal-titulo" class="text-base">Canal central</h2>
<p class="text-sm text-ink-2">Transmisión de avisos urgentes, cortes de tolerancia escolar y alertas a tutores</p>
</section>`;

const vistas = [
  {
    id: SUPERVISION,
    idBoton: 'tab-supervision',
    texto: html`<span>Supervisión<span class="narrow:sr-only"> institucional y alertas directivas</span></span> <span id="badge-supervision" class="tesmor-badge is-bad">—</span>`,
    contenido: supervision,
  },
  {
    id: ACCESOS,
    idBoton: 'tab-torniquetes',
    texto: html`<span>Monitor de accesos<span class="narrow:sr-only"> al plantel</span></span>`,
    contenido: accesos,
  },
];

export const pantalla = html`
${cabeza}
${canal}
<div class="mb-4 flex flex-wrap items-center justify-between gap-3">${filaDePestanas('Qué se ve', vistas)}<p class="text-xs text-ink-2 narrow:hidden">Red de comunicación circular Tesmor</p></div>
${panelesDePestanas(vistas)}
${avisoCircular}`;
