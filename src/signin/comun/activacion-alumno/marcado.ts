import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { campoCodigo } from '../campo-codigo';
import { OBLIGATORIO } from '../obligatorio';

const encabezado = (paso: string, explicacion: string) => html`<div class="grid justify-items-start gap-2">
<span class="tesmor-badge is-info">${paso}</span>
<p>${explicacion}</p>
</div>`;

const telefono = (
  id: string,
  etiqueta: string,
  ejemplo: string,
  notas: string,
) => html`<label for="${id}">${etiqueta}${OBLIGATORIO}</label>
<input id="${id}" type="tel" class="tesmor-input num" inputmode="numeric" placeholder="${ejemplo}" autocomplete="off" aria-describedby="${notas}">`;

const contacto = panelLateral({
  id: 'modal-activacion-alumno',
  titulo: 'Activación de cuenta institucional',
  contenido: html`<form id="activacion-contacto-form" class="grid gap-5" novalidate>
${encabezado('Paso 1 de 3', 'Verificación por CURP completada. Registra tus datos personales de contacto.')}
<section class="grid gap-3 rounded-card bg-sunken p-4">
<div class="flex flex-wrap items-center justify-between gap-2">
<strong id="activacion-alumno-nombre">Cargando alumno...</strong>
<span class="tesmor-badge is-ok">${icono('verified_user')}Identidad verificada</span>
</div>
<dl class="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1 text-sm">
<dt class="text-ink-2">CURP:</dt><dd id="activacion-alumno-curp" class="num break-all"></dd>
<dt class="text-ink-2">No. de control:</dt><dd id="activacion-alumno-control" class="num"></dd>
<dt class="text-ink-2">Grado y grupo:</dt><dd id="activacion-alumno-grupo"></dd>
</dl>
</section>
<div class="tesmor-field">
<label for="activacion-email">Correo electrónico personal o institucional${OBLIGATORIO}</label>
<input id="activacion-email" type="email" class="tesmor-input" placeholder="nombre@ejemplo.com" autocomplete="email" aria-describedby="activacion-email-hint activacion-email-error">
<p id="activacion-email-hint" class="hint">Este correo será tu nuevo usuario oficial para acceder al sistema escolar.</p>
<p id="activacion-email-error" class="error"></p>
</div>
<div class="tesmor-field">
${telefono('activacion-telefono', 'Teléfono celular del alumno (10 dígitos)', '5512345678', 'activacion-telefono-hint activacion-telefono-error')}
<p id="activacion-telefono-hint" class="hint">Ingresa tu número celular personal. Podrás usarlo como usuario para ingresar.</p>
<p id="activacion-telefono-error" class="error"></p>
</div>
<p id="activacion-error" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`,
  pie: html`<button type="button" id="btn-cancelar-activacion" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="activacion-contacto-form" id="btn-siguiente-activacion" class="tesmor-btn is-primary">Continuar</button>`,
});

const tutor = panelLateral({
  id: 'modal-activacion-tutor',
  titulo: 'Contacto de emergencia y tutor',
  contenido: html`<form id="activacion-tutor-form" class="grid gap-5" novalidate>
${encabezado('Paso 2 de 3', 'Vincularás formalmente el contacto de tu padre, madre o tutor legal.')}
<div class="tesmor-notice items-start!">${icono('verified_user')}<span><strong>Por tu seguridad y respaldo escolar</strong><br>Este número se vinculará formalmente ante la dirección del plantel para el envío de avisos de asistencia y situaciones de urgencia médica o escolar.</span></div>
<div class="tesmor-notice is-warn items-start!">${icono('warning')}<span><strong>Aviso importante:</strong> Si ingresas un número erróneo, inventado o tu mismo celular personal, la dirección del plantel te llamará la atención y citará a tu tutor a la escuela. Por favor ingrésalo correctamente por tu propia tranquilidad.</span></div>
<div class="tesmor-field">
${telefono('activacion-telefono-tutor', 'Número celular de tu padre, madre o tutor (10 dígitos)', '5587654321 (distinto a tu celular)', 'activacion-tutor-hint activacion-tutor-error')}
<p id="activacion-tutor-hint" class="hint">Debe ser un número a 10 dígitos diferente a tu celular personal.</p>
<p id="activacion-tutor-duperror" class="error hidden">El teléfono del tutor no puede ser igual a tu número celular personal. ¿No tienes celular propio? <a id="activacion-sin-celular" class="font-bold underline" href="/alumnos/registro.html">Activa tu cuenta con el de tu familia</a>.</p>
<p id="activacion-tutor-success" class="hidden text-sm font-semibold text-ok-ink">Número de contacto familiar listo para validación escolar.</p>
</div>
<p id="activacion-tutor-error" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`,
  pie: html`<button type="button" id="btn-volver-activacion" class="tesmor-btn">← Corregir mis datos</button>
<button form="activacion-tutor-form" id="btn-confirmar-activacion" class="tesmor-btn is-primary">Continuar y verificar correo</button>`,
});

const correo = (aviso?: Markup) =>
  panelLateral({
    id: 'modal-verificacion-email-alumno',
    titulo: 'Verifica tu correo electrónico',
    contenido: html`<form id="activacion-codigo-form" class="grid gap-5" novalidate>
${encabezado('Paso 3 de 3', 'Seguridad y activación definitiva de tu cuenta escolar.')}
<p>Hemos enviado un código de seguridad de 6 dígitos a:<br><strong id="activacion-otp-email-dest" class="break-all"></strong></p>
<p class="text-sm text-ink-2">Revisa tu bandeja de entrada o carpeta de correo no deseado (spam).</p>
${campoCodigo({ id: 'activacion-email-otp', etiqueta: 'Ingresa el código de 6 dígitos', fallo: 'activacion-otp-error' })}
<p class="flex flex-wrap items-center gap-x-4 text-sm">¿No recibiste el código?
<span><button type="button" id="btn-reenviar-activacion-otp" class="tesmor-btn is-quiet -ml-2 px-2!">Reenviar código</button>
<span id="activacion-otp-countdown" class="num text-ink-2"></span></span></p>
${aviso}
</form>`,
    pie: html`<button type="button" id="btn-regresar-a-correo" class="tesmor-btn">← Corregir correo</button>
<button form="activacion-codigo-form" id="btn-validar-activacion-otp" class="tesmor-btn is-primary">${icono('check')}Verificar y entrar al portal</button>`,
  });

/** The three dialogs of a student's first access. `aviso` stands under the code, for pages that tell more there. */
export const dialogosActivacion = (aviso?: Markup): Markup => html`${contacto}${tutor}${correo(aviso)}`;
