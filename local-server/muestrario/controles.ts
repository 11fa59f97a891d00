import { campoArchivo } from '../../src/pages/campo';
import { html } from '../../src/pages/html';
import { icono } from '../../src/pages/icono';

export const acciones = html`
<div class="flex flex-wrap gap-2">
<button type="button" class="tesmor-btn is-primary">Guardar registro</button>
<button type="button" class="tesmor-btn">Cancelar</button>
<button type="button" class="tesmor-btn is-quiet">Ver todo</button>
<button type="button" class="tesmor-btn is-danger">Sí, eliminar</button>
<button type="button" class="tesmor-btn">${icono('download')}Exportar Excel</button>
<button type="button" class="tesmor-btn is-icon" aria-label="Recargar">${icono('refresh')}</button>
<button type="button" class="tesmor-btn" disabled>Consultar</button>
<button type="button" class="tesmor-btn is-primary" disabled><span class="animate-spin">${icono('sync')}</span>Guardando...</button>
</div>
<button type="button" class="tesmor-btn is-primary is-big">Iniciar sesión</button>
<a class="tesmor-link" href="#acciones">Aviso de privacidad</a>
<div class="tesmor-actions">
<button type="button">${icono('qr_code_2')}Proyectar</button>
<button type="button">${icono('photo_camera')}Escanear</button>
<button type="button">${icono('mic')}Voz</button>
</div>`;

export const elegir = html`
<div class="tesmor-segments" role="group" aria-label="Ámbito">
<button type="button" aria-pressed="true">Plantel</button><button type="button" aria-pressed="false">Clases</button>
</div>
<div class="flex flex-wrap gap-2" role="group" aria-label="Estado">
<button type="button" class="tesmor-chip" aria-pressed="true">Todos</button>
<button type="button" class="tesmor-chip" aria-pressed="false">Activos</button>
<button type="button" class="tesmor-chip" aria-pressed="false">${icono('warning')}Huérfanos</button>
</div>
<label class="flex min-h-11 items-center gap-3"><input type="checkbox" class="tesmor-check" checked>Notificar a los tutores</label>
<label class="flex min-h-11 items-center gap-3"><input type="checkbox" class="tesmor-check">Recordar este dispositivo</label>
<label class="tesmor-btn tesmor-pick justify-self-start">${icono('done_all')}Marcar a todos
<select aria-label="Marcado rápido"><option></option><option>Todos presentes</option><option>Todos ausentes</option></select></label>`;

export const campos = html`
<div class="tesmor-field"><label for="nombre">Nombre completo</label>
<input id="nombre" class="tesmor-input" placeholder="PÉREZ IBÁÑEZ VALERIA" aria-describedby="nombre-ayuda">
<p class="hint" id="nombre-ayuda">Apellido paterno, apellido materno, nombre(s)</p></div>
<div class="tesmor-field"><label for="correo">Correo electrónico</label>
<input id="correo" class="tesmor-input" value="rosa.ibanez@correo" aria-invalid="true" aria-describedby="correo-error">
<p class="error" id="correo-error">Ingrese un correo electrónico válido.</p></div>
<div class="tesmor-field"><label for="control">No. control</label><input id="control" class="tesmor-input" value="20230118" readonly></div>
<div class="tesmor-field"><label for="grado">Grado</label><select id="grado" class="tesmor-input"><option>Todos los grados</option></select></div>
<div class="tesmor-input-icon">${icono('search')}<input class="tesmor-input" type="search" placeholder="Buscar alumno" aria-label="Buscar alumno"></div>
<div class="tesmor-field"><label for="motivo">Motivo</label><textarea id="motivo" class="tesmor-input" rows="2"></textarea></div>
${campoArchivo({ id: 'acta', etiqueta: 'Acta de nacimiento', tipos: ['pdf', 'jpg', 'png'], maximoMb: 5 })}`;
