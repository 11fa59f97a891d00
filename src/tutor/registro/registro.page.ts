import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { OBLIGATORIO } from '../../signin/comun/obligatorio';
import { paginaDeRegistro, volverALaEntrada } from '../../signin/comun/registro/marcado';
import { AGREGAR_HIJO } from './en-mi-cuenta';

const BUSQUEDA = {
  busqueda: {
    etiqueta: 'CURP, nombre o número de control de tu hijo/a',
    ejemplo: 'PEIV0805… o Valeria Pérez',
    ayuda: 'Escribe los 18 caracteres de su CURP, o al menos 4 letras de su nombre.',
  },
  curp: 'CURP de tu hijo/a',
  guia: {
    abrir: '¿No tienes a la mano su CURP?',
    titulo: 'Cómo consultar o armar la CURP de tu hijo/a',
    explicacion: html`La CURP consta de <strong>18 caracteres</strong> y se forma con los datos de tu hijo/a:`,
  },
  pista: 'Comienza a escribir para localizar a tu hijo/a en la lista del plantel.',
  nadie: [
    'No encontramos a ningún alumno activo con esos datos.',
    'Revisa la CURP o el nombre, o acude a Control Escolar si es de nuevo ingreso.',
  ],
  elegido: 'En la lista de la escuela',
} as const;

interface Formulario {
  ayudaDelTelefono: string;
  enviar: string;
}

const formularioCon =
  ({ ayudaDelTelefono, enviar }: Formulario) =>
  (clave?: Markup) =>
    html`
<p id="tutor-preloaded-alert" class="tesmor-notice is-ok mt-4 hidden">${icono('family_restroom')}<span><span id="tutor-welcome-msg"></span> ¿No eres tú? Escribe tu nombre y tendrás tu propia cuenta.</span></p>
<form id="tutor-register-form" class="mt-4 grid gap-4" novalidate>
<div class="tesmor-field">
<label for="input-tutor-nombre-completo">Tu nombre completo${OBLIGATORIO}</label>
<input id="input-tutor-nombre-completo" class="tesmor-input" placeholder="Rosa Pérez Luna" autocomplete="name" required>
</div>
<div class="tesmor-field">
<label for="input-tutor-telefono">Número de celular (WhatsApp)${OBLIGATORIO}</label>
<input id="input-tutor-telefono" type="tel" class="tesmor-input num" placeholder="10 dígitos, ej. 5512345678" inputmode="numeric" autocomplete="tel-national" required aria-describedby="ayuda-telefono">
<p id="ayuda-telefono" class="hint">${ayudaDelTelefono}</p>
<p id="tutor-phone-suggested-notice" class="tesmor-notice hidden">${icono('info')}<span><span id="tutor-phone-suggested-text"></span> <span id="tutor-phone-suggested-notice-final"></span></span></p>
</div>
${
  clave &&
  html`<div class="tesmor-field">
<label for="input-tutor-email">Correo electrónico (opcional)</label>
<input id="input-tutor-email" type="email" class="tesmor-input" placeholder="nombre@ejemplo.com" autocomplete="email">
</div>
${clave}`
}
<button id="btn-submit-tutor" class="tesmor-btn is-primary is-big">${enviar}${icono('arrow_forward')}</button>
</form>`;

export const registro = paginaDeRegistro({
  path: '/tutor/registro.html',
  title: 'Activa tu cuenta de tutor — Tesmor',
  portal: 'tutor',
  script: '/js/tutor/registro.js',
  regreso: volverALaEntrada('/tutor/login.html'),
  textos: {
    ...BUSQUEDA,
    titulo: 'Activa tu cuenta de tutor',
    pasos: { buscar: 'Localiza a tu hijo/a', hecho: 'Alumno verificado', activar: 'Tus datos de contacto' },
    clave: {
      titulo: 'Tu contraseña inicial es la CURP de tu hijo/a',
      explicacion: html`Entrarás con tu <strong>número de celular</strong> y con su <strong>CURP</strong> como contraseña.`,
      etiqueta: 'CURP:',
      nota: 'También podrá entrar quien tenga esa CURP. Si registras tu correo, podrás cambiar la contraseña al iniciar sesión, en "¿Olvidaste tu contraseña?".',
    },
  },
  formulario: formularioCon({ ayudaDelTelefono: 'Será tu usuario.', enviar: 'Activar mi cuenta de tutor' }),
});

const agregar = paginaDeRegistro({
  path: AGREGAR_HIJO,
  title: 'Agrega a otro de tus hijos — Tesmor',
  portal: 'tutor',
  script: '/js/tutor/registro.js',
  regreso: { href: '/tutor/preferences.html', texto: 'Volver a tus preferencias' },
  textos: {
    ...BUSQUEDA,
    titulo: 'Agrega a otro de tus hijos',
    pasos: { buscar: 'Localiza a tu hijo/a', hecho: 'Alumno verificado', activar: 'Confirma quién eres' },
  },
  formulario: formularioCon({ ayudaDelTelefono: 'Con el que entras a tu cuenta.', enviar: 'Agregar a mi cuenta' }),
});

export default [registro, agregar];
