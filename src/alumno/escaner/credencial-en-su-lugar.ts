import { html } from 'lit-html';
import { icono } from '../../runtime/icono';

const abrirCredencial = () => {
  location.href = '/alumnos/credencial-qr.html';
};

const boton = html`<button type="button" id="btn-ir-credencial-offline" class="tesmor-btn is-primary is-big mt-5 w-full" @click=${abrirCredencial}>🪪 Abrir mi credencial digital QR</button>`;

/** Sends the student to the credential, which the school can scan while the phone is offline. */
export const sinConexion = html`<div class="grid gap-3">
  <p class="text-lg font-bold text-ink [&_svg]:inline">${icono('wifi_off')} Escáner no disponible sin conexión</p>
  <p>El escaneo de códigos QR de clases o quioscos requiere conexión a internet para validar el acceso en tiempo real.</p>
  <p>Para registrar tu asistencia sin internet, abre tu <strong>Credencial Digital QR</strong> en tu teléfono para que el personal del plantel la escanee.</p>
</div>${boton}`;

export const sinEspacio = html`<p>Tu asistencia no se pudo enviar ni guardar en este teléfono. Abre tu <strong>Credencial Digital QR</strong> para que el personal del plantel la escanee.</p>${boton}`;
