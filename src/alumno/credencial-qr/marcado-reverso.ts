import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { retrato } from './marcado-frente';

export const reverso = html`
<article id="card-face-back" class="tesmor-card flex flex-col overflow-hidden" inert>
<header class="flex items-center gap-3 bg-deep px-4 py-2 text-on-deep">
<div class="min-w-0 flex-1"><p class="text-sm leading-tight font-bold">Acreditación Oficial TESMOR</p><p class="text-xs opacity-80">Validez Legal e Institucional</p></div>
<span id="card-back-cycle" class="max-w-1/2 text-right text-xs font-semibold wrap-anywhere"></span>
</header>
<div class="flex items-center gap-4 px-4 pt-3">
<div class="flex-none overflow-hidden rounded-control">${retrato('student-photo-back-img', 'student-photo-back-placeholder', 'h-16 w-14')}</div>
<div class="min-w-0 text-sm"><p class="text-xs text-ink-2">Alumno Titular</p><p id="card-back-name" class="font-bold wrap-anywhere">Cargando...</p><p class="wrap-anywhere">CURP: <strong id="card-back-curp">—</strong></p></div>
</div>
<p class="px-4 pt-3 text-xs text-ink-2">Esta credencial digital acredita al portador como alumno(a) formalmente inscrito(a). Es personal e intransferible.</p>
<div class="flex items-end justify-between gap-4 px-4 pt-3 text-xs text-ink-2">
<p class="flex items-center gap-2 text-ok-ink"><span class="text-2xl">${icono('verified_user')}</span><span><strong class="block">Sello Digital</strong>Oficial Plantel</span></p>
<p class="border-t border-edge pt-1 text-center"><strong class="block text-ink">Mtra. Dirección</strong>Dirección del Plantel<br>Firma Autorizada</p>
</div>
<div class="m-4 mb-2 flex-1 content-center rounded-control bg-white p-3 text-center text-xs text-[#0b1a2d] ring-1 ring-line">
<p>Código de Barras Óptico (Code128)</p>
<svg id="student-barcode-svg" width="210" height="52" class="mx-auto h-auto max-w-full" aria-hidden="true"></svg>
<p id="student-barcode-label" class="num text-sm font-bold tracking-wide">—</p>
</div>
<footer class="flex items-center justify-between gap-3 px-4 pb-3"><p id="card-back-folio" class="num text-xs font-semibold">FOLIO: TESMOR-0000</p>
<button type="button" id="btn-back-to-front" class="tesmor-btn">Ver Frente</button></footer>
</article>`;
