import { html } from '../../src/pages/html';
import { icono } from '../../src/pages/icono';

export const palabras = html`
<div class="flex flex-wrap items-center gap-2">
<span class="tesmor-badge is-ok">Activo</span>
<span class="tesmor-badge is-ok is-strong"><span class="tesmor-dot"></span>En curso</span>
<span class="tesmor-badge is-bad">${icono('warning')}Vencido</span>
<span class="tesmor-badge is-warn">Parcial</span>
<span class="tesmor-badge is-info">En captura</span>
<span class="tesmor-badge">Planificado</span>
<span class="tesmor-badge is-plain">Matutino</span>
</div>`;

export const avisos = html`
<p class="tesmor-notice">${icono('info')}<span class="grow">El periodo 2 cierra el 12 de marzo.</span></p>
<p class="tesmor-notice is-ok">${icono('check_circle')}<span class="grow"><strong>Sesión de clase activa</strong> En curso · 09:41</span><button type="button" class="tesmor-btn">Cerrar clase</button></p>
<p class="tesmor-notice is-warn">${icono('bolt')}<span class="grow"><strong>Activación extemporánea disponible</strong></span><button type="button" class="tesmor-btn">Activar clase</button></p>
<p class="tesmor-notice is-bad">${icono('error')}<span class="grow">No se pudieron cargar los datos financieros.</span><button type="button" class="tesmor-btn">Reintentar</button></p>
<p class="tesmor-notice is-mute">${icono('wifi_off')}<span class="grow"><strong>Sin conexión.</strong> Ves los datos del 12 mar, 09:12.</span></p>`;

export const estados = html`
<div class="grid gap-4 lg:grid-cols-3">
<div class="tesmor-card tesmor-empty">${icono('filter_alt')}<strong>Aplica filtros para consultar alumnos</strong>
<p class="text-sm">Selecciona un grado, grupo o turno, o escribe en el buscador.</p>
<button type="button" class="tesmor-btn">Ver registros generales</button></div>
<div class="tesmor-card grid content-start gap-4 p-4" role="status" aria-label="Cargando datos...">
<div class="tesmor-skeleton h-4 w-4/5"></div><div class="tesmor-skeleton h-4 w-3/5"></div><div class="tesmor-skeleton h-4 w-2/3"></div></div>
<div class="tesmor-card grid content-start gap-3 p-4">
<p class="text-sm text-ink-2">Diálogos y resultados, tal como los abren las pantallas:</p>
<div class="flex flex-wrap gap-2" id="avisos-vivos"></div></div>
</div>`;

/** Keeps floating parts inside a stage of their own, as in a window. */
const escenario = (alto: number, contenido: ReturnType<typeof html>) => html`
<div class="relative overflow-hidden rounded-card border border-line bg-paper" style="contain:layout;height:${alto}px">${contenido}</div>`;

const pastilla = (clase: string, texto: string) =>
  escenario(
    56,
    html`<div class="tesmor-offline-pill ${clase}"><div class="pill-content"><span class="pill-dot"></span><span class="pill-text">${texto}</span></div></div>`,
  );

export const sobrepuestos = html`
<div class="grid gap-4 lg:grid-cols-3">
<div class="grid content-start gap-4">
${pastilla('', 'Datos al día')}
${pastilla('has-pending', '3 pendientes')}
${pastilla('is-offline', 'Modo offline (3 pendientes)')}
<div class="tesmor-toast is-success">${icono('check_circle')}Alumno actualizado correctamente.</div>
</div>
<div class="tesmor-dialog self-start"><h3 class="text-xl">Eliminar periodo</h3>
<p>¿Está seguro de eliminar periodo? Esta acción no se puede deshacer.</p>
<footer><button type="button" class="tesmor-btn">Cancelar</button><button type="button" class="tesmor-btn is-danger">Sí, eliminar</button></footer></div>
${escenario(
  360,
  html`<div class="tesmor-sidepanel-overlay"><section class="tesmor-sidepanel-drawer" style="height:100%" aria-label="Editar alumno">
<header><h2>Editar alumno</h2><button type="button" class="tesmor-hero-util-btn" aria-label="Cerrar">${icono('close')}</button></header>
<div class="body"><div class="tesmor-field"><label for="domicilio">Domicilio</label><input id="domicilio" class="tesmor-input" placeholder="Calle, Número, Colonia"></div></div>
<footer><button type="button" class="tesmor-btn">Cancelar</button><button type="button" class="tesmor-btn is-primary">Guardar registro</button></footer>
</section></div>`,
)}
</div>`;
