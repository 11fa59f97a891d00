import { campo } from '../../pages/campo';
import { html } from '../../pages/html';
import type { Page } from '../../pages/page';
import { CORREO_DE_SOPORTE } from '../../runtime/ajustes';
import { claveConOjo } from '../../signin/comun/clave/con-ojo';
import { panelVisual } from '../../signin/comun/panel-visual';
import { tarjetaDeEntrada } from '../../signin/comun/tarjeta';
import { INICIO_DEL_CURSO } from '../comun/modulos';

const formulario = html`
<form id="entrada-curso" class="grid gap-4">
${campo({ id: 'email', etiqueta: 'Correo electrónico', atributos: html`type="email" required autocomplete="username" placeholder="nombre@correo.com"` })}
<div class="tesmor-field"><label for="password">Contraseña</label>
${claveConOjo({ id: 'password', ejemplo: 'Tu contraseña del curso', idOjo: 'toggle-password', atributos: html`name="password" required autocomplete="current-password" aria-describedby="password-error"` })}
<p id="password-error" class="error"></p></div>
<button class="tesmor-btn is-primary is-big">Iniciar sesión</button>
<p class="text-center text-sm text-ink-2">¿Olvidaste tu contraseña? Escribe a <a class="tesmor-link wrap-anywhere" href="mailto:${CORREO_DE_SOPORTE}">${CORREO_DE_SOPORTE}</a>.</p>
</form>`;

const pagina: Page = {
  path: INICIO_DEL_CURSO,
  title: 'Brivanta - Curso de permanencia escolar',
  portal: 'brivanta',
  scripts: ['/brivanta/js/brivanta-acceso.js'],
  body: tarjetaDeEntrada({
    panel: panelVisual({
      sobre: 'Curso en línea para docentes',
      titulo: 'Brivanta',
      texto: 'Permanencia escolar y alerta temprana: 50 horas acreditadas en cinco módulos, a tu ritmo.',
      ventajas: [
        ['menu_book', 'Lecturas y lecciones en audio'],
        ['groups', 'Casos de estudiantes para practicar'],
        ['workspace_premium', 'Certificado con folio verificable'],
      ],
    }),
    logo: { id: 'logo-curso', alt: 'Tesmor' },
    portal: 'Brivanta, curso en línea',
    contenido: html`
${formulario}
<footer class="mt-auto pt-5 text-center"><a href="/privacidad.html" target="_blank" class="tesmor-link">Aviso de privacidad y términos</a></footer>`,
  }),
};

export default pagina;
