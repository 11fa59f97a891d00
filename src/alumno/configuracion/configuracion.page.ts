import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { AL_INICIO } from '../comun/direcciones';
import { paginaAlumno } from '../comun/pagina';
import { tarjetaApp, tarjetaBaja } from './marcado-app';
import { tarjetaContrasena, tarjetaLlave } from './marcado-seguridad';

const dato = (nombre: string, id: string, alEmpezar = '—') => html`
<div class="flex justify-between gap-4 py-2"><dt class="text-ink-2">${nombre}</dt><dd id="${id}" class="min-w-0 text-end font-semibold wrap-anywhere">${alEmpezar}</dd></div>`;

const cabeza = encabezado({
  titulo: 'Configuración de cuenta',
  sobre: html`<span class="narrow:hidden">Panel de seguridad y perfil <span class="tesmor-badge is-info">Identidad y credenciales</span></span>`,
  texto: 'Administra tus datos personales, contraseña y llaves biométricas de pase de lista.',
  volver: AL_INICIO,
  acciones: [{ href: '/alumnos/credencial-qr.html', texto: 'Ver credencial QR', icono: 'qr_code_2' }],
});

const identidad = html`
<section class="tesmor-card p-5">
<div class="flex items-center gap-4">
<span id="avatar-initials" class="grid size-14 flex-none place-items-center rounded-full bg-(--portal) text-xl font-bold text-surface" aria-hidden="true">AL</span>
<div class="min-w-0"><h2 id="disp-nombre" class="text-lg font-bold wrap-anywhere">Cargando alumno...</h2>
<p id="disp-control" class="text-sm text-ink-2">Matrícula: —</p></div>
</div>
<dl class="mt-4 divide-y divide-line text-sm">${dato('CURP:', 'disp-curp')}${dato('Grado y Grupo:', 'disp-grupo')}${dato('Turno:', 'disp-turno')}${dato('Institución:', 'disp-institucion', 'TESMOR')}
</dl>
<p class="mt-3 flex items-center gap-2 text-xs text-ink-2">${icono('verified_user')}Alumno activo con expediente validado.</p>
</section>`;

const contacto = html`
<section class="tesmor-card p-5">
<h2 class="text-lg font-bold">Datos de contacto</h2>
<p class="text-sm text-ink-2">Mantén actualizados tu correo y teléfono para recibir avisos y PIN de seguridad.</p>
<form id="form-contacto" class="mt-4 grid gap-4 sm:grid-cols-2">
<div class="tesmor-field"><label for="input-email">Correo electrónico</label>
<input id="input-email" type="email" class="tesmor-input" placeholder="nombre@escuela.edu.mx" autocomplete="email" required></div>
<div class="tesmor-field"><label for="input-telefono">Teléfono celular (10 dígitos)</label>
<input id="input-telefono" type="tel" class="tesmor-input" placeholder="5512345678" autocomplete="tel-national"></div>
<button id="btn-save-contacto" class="tesmor-btn is-primary sm:col-span-2 sm:justify-self-end">Guardar cambios</button>
</form>
</section>`;

export default paginaAlumno({
  path: '/alumnos/configuracion.html',
  title: 'Configuración y seguridad — TESMOR',
  modulos: ['/js/tesmor-biometrics.js', '/js/tesmor-app-updater.js'],
  scripts: ['/js/alumno/configuracion.js'],
  contenido: html`${cabeza}
<div class="grid grid-cols-1 items-start gap-4 xl:grid-cols-[360px_minmax(0,1fr)]">
<div class="grid grid-cols-1 gap-4">${identidad}${tarjetaApp}</div>
<div class="grid grid-cols-1 gap-4">${contacto}${tarjetaContrasena}${tarjetaLlave}${tarjetaBaja}</div>
</div>`,
});
