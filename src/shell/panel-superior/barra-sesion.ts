import type { Icono } from '../../estilos/iconos';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { CON_ASISTENTES } from '../../runtime/ajustes';
import { ROL_DEL_PORTAL } from '../../runtime/rol-del-portal';
import type { RolPortal } from '../../runtime/tipos/usuario';

const botonAsistente = () =>
  html`${
    CON_ASISTENTES &&
    html`
<button type="button" id="header-chat-btn" class="tesmor-hero-util-btn tesmor-hero-chat-btn" title="Asistente de IA (Copilot)" aria-label="Abrir asistente de IA">${icono('chat_bubble')}<span class="tesmor-hero-chat-ai-badge">IA</span><span class="tesmor-hero-chat-meniscus" aria-hidden="true"></span></button>`
  }`;

const contador = (id: string) => html`<span id="${id}" class="tesmor-hero-notif-badge hidden">0</span>`;

const botonCampana = (id: string, titulo: string, idContador: string, permiso?: string) => html`
<button type="button" id="${id}" class="tesmor-hero-util-btn" title="${titulo}" aria-label="${titulo}"${permiso && html` data-permission="${permiso}"`}>${icono('notifications')}${contador(idContador)}</button>`;

const enlaceCampana = (href: string, idContador: string) => html`
<a id="notifications-btn" class="tesmor-hero-util-btn" href="${href}" title="Notificaciones" aria-label="Notificaciones">${icono('notifications')}${contador(idContador)}</a>`;

const CAMPANAS: Record<RolPortal, () => Markup> = {
  profesor: () => botonCampana('sidebar-notifications-btn', 'Notificaciones y alertas', 'sidebar-notif-badge'),
  tutor: () => enlaceCampana('/tutor/notificaciones.html', 'tutor-notif-badge'),
  alumno: () => enlaceCampana('/alumnos/notificaciones.html', 'alumno-notif-badge'),
  admin: () => botonCampana('notifications-btn', 'Caja de notificaciones', 'notification-badge', 'caja_notificaciones'),
};

const enlace = (texto: string, dibujo: Icono, href: string, permiso?: string) => html`
<a role="menuitem" class="tesmor-user-dropdown-item" href="${href}"${permiso && html` data-permission="${permiso}"`}>${icono(dibujo)}<span>${texto}</span></a>`;

const OPCIONES: Record<RolPortal, () => Markup[]> = {
  profesor: () => [enlace('Mi perfil', 'person', '/profesor/perfil.html', 'prof_perfil')],
  tutor: () => [enlace('Preferencias', 'tune', '/tutor/preferences.html')],
  alumno: () => [
    html`
<button type="button" role="menuitem" id="btn-theme-toggle" class="tesmor-user-dropdown-item">${icono('dark_mode')}<span>Cambiar tema</span></button>`,
    enlace('Configuración', 'settings', '/alumnos/configuracion.html'),
  ],
  admin: () => [
    enlace('Configuración', 'settings', '/admin/configuracion-sistema.html', 'configuracion'),
    enlace('WhatsApp Infobip', 'forum', '/admin/whatsapp-infobip.html', 'whatsapp_infobip'),
  ],
};

/** Texts of the user's button until the person's name is there. */
const personaDe = (portal: RolPortal) =>
  portal === 'alumno'
    ? { nombre: 'Alumno', rol: 'Estudiante' }
    : { nombre: 'Cargando...', rol: ROL_DEL_PORTAL[portal] };

const menuUsuario = (portal: RolPortal) => html`
<div id="tesmor-user-menu-wrapper" class="tesmor-user-menu-wrapper">
<button type="button" id="tesmor-user-menu-btn" class="tesmor-hero-user-chip" aria-haspopup="true" aria-expanded="false" title="Opciones de cuenta y sistema"><span class="tesmor-hero-user-avatar">${icono('person')}</span><span class="tesmor-hero-user-meta"><span id="user-fullname" class="tesmor-hero-user-name">${personaDe(portal).nombre}</span><span id="user-role" class="tesmor-hero-user-role">${personaDe(portal).rol}</span></span><span class="tesmor-user-menu-chevron">${icono('keyboard_arrow_down')}</span></button>
<div id="tesmor-user-dropdown-menu" class="tesmor-user-dropdown-menu" role="menu" aria-label="Menú de usuario">
<div class="tesmor-user-dropdown-header"><span>Opciones de sesión</span><span class="tesmor-user-dropdown-badge">${ROL_DEL_PORTAL[portal]}</span></div>${OPCIONES[portal]()}
<button type="button" role="menuitem" id="sidebar-app-update-btn" class="tesmor-user-dropdown-item">${icono('download')}<span>Actualizar app</span><span id="sidebar-update-badge" class="tesmor-badge is-info hidden">v1.0</span></button>
<div class="tesmor-user-dropdown-divider"></div>
<button type="button" role="menuitem" id="${portal === 'alumno' ? 'btn-logout' : 'logout-btn'}" class="tesmor-user-dropdown-item tesmor-user-dropdown-item--danger sidebar-logout" data-action="logout">${icono('logout')}<span class="tesmor-logout-label sidebar-text">Cerrar sesión</span></button>
</div>
</div>`;

/** The right side of the top panel. The person's name and role are written into it later, as text. */
export const barraSesion = (portal: RolPortal): Markup =>
  html`${botonAsistente()}${CAMPANAS[portal]()}${menuUsuario(portal)}`;
