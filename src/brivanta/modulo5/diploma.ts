import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { HORAS_DEL_CURSO, MODULOS } from '../comun/modulos';

/** The certificate's fixed part. The module's script writes name, folio and date. */
export const DIPLOMA = html`
<article id="certificateContainer" class="diploma hidden" aria-labelledby="tituloDiploma">
<header>
<img src="/IMG/LOGO.png" alt="" width="56" height="56">
<p>Brivanta · Programa de permanencia escolar</p>
</header>
<h3 id="tituloDiploma">Certificado de acreditación</h3>
<p>Se otorga a</p>
<p id="certNombreUsuario" class="nombre"></p>
<p>por acreditar los ${MODULOS.length} módulos del programa, con un total de <strong>${HORAS_DEL_CURSO} horas curriculares</strong>.</p>
<ol>${MODULOS.map(
  ({ titulo, horas }) => html`
<li>${titulo} <span>${horas} horas</span></li>`,
)}
</ol>
<footer>
<dl>
<div><dt>Folio</dt><dd id="certFolio" class="num"></dd></div>
<div><dt>Fecha de acreditación</dt><dd id="certFecha"></dd></div>
</dl>
<figure><img id="certQrImg" alt="Código QR que abre la verificación de este certificado" width="120" height="120"><figcaption>Verifica este certificado</figcaption></figure>
</footer>
<button type="button" id="btnImprimirCertificado" class="tesmor-btn is-primary">${icono('print')}Imprimir certificado</button>
</article>`;
