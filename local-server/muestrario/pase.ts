import { html } from '../../src/pages/html';
import { icono } from '../../src/pages/icono';

const MARCAS = [
  ['PRESENTE', 'P', 'Presente'],
  ['AUSENTE', 'A', 'Ausente'],
  ['RETARDO', 'R', 'Retardo'],
  ['JUSTIFICADO', 'J', 'Justificado'],
  ['', '·', 'Sin marcar'],
] as const;

export const asistencia = html`
<div class="flex flex-wrap items-center gap-x-5 gap-y-3 text-sm">
${MARCAS.map(([estado, letra, nombre]) => html`<span class="flex items-center gap-2"><span class="tesmor-mark" data-estado="${estado}">${letra}</span>${nombre}</span>`)}
</div>`;

const DIAS = [
  ['Lun', 9, ''],
  ['Mar', 10, ''],
  ['Mié', 11, ''],
  ['Jue', 12, 'is-today selected'],
  ['Vie', 13, 'is-inhabil'],
] as const;

const CLASES = [
  ['pasada registrada', 'Matemáticas III', 'Registrada', 'A · 3', '07:00 - 07:50'],
  ['curso selected', 'Matemáticas III', 'En curso', 'B · 3', '09:40 - 10:30'],
  ['ahora', 'Matemáticas III', 'Ahora', 'C · 3', '09:40 - 10:30'],
  ['', 'Cálculo diferencial', '', 'A · 5', '11:00 - 11:50'],
] as const;

export const clases = html`
<div class="tesmor-card grid grid-cols-5 gap-1 p-3">
${DIAS.map(([dia, numero, clase]) => html`<button type="button" class="week-day ${clase}">${dia}<strong>${numero}</strong>${clase === 'is-inhabil' && html`<span class="pill-inhabil">Inhábil</span>`}</button>`)}
</div>
${CLASES.map(([aspecto, materia, insignia, grupo, hora]) => html`<button type="button" class="clase-card ${aspecto}"><span class="flex items-center justify-between gap-2"><strong>${materia}</strong>${insignia && html`<span class="tesmor-badge ${aspecto === 'pasada registrada' && 'is-ok'}">${insignia}</span>`}</span><span class="flex gap-x-3"><b>${grupo}</b><b class="hora">${hora}</b><span class="ml-auto">28 alumnos</span></span></button>`)}`;

const ALUMNOS = [
  [14, 'LÓPEZ MENDOZA DIEGO ARMANDO', 'EN_PAUSA'],
  [17, 'MARTÍNEZ CRUZ XIMENA', ''],
  [2, 'BAUTISTA LUNA KEVIN ALEXIS', 'AUSENTE'],
  [4, 'CHÁVEZ DOMÍNGUEZ LEONARDO', 'RETARDO'],
  [1, 'AGUILAR REYES MARÍA JOSÉ', 'PRESENTE'],
] as const;

const BOTONES = [
  ['PRESENTE', 'btn-presente', 'check', 'Presente'],
  ['AUSENTE', 'btn-ausente', 'close', 'Falta'],
  ['RETARDO', 'btn-retardo', 'schedule', 'Retardo'],
] as const;

export const filas = html`
<div class="tesmor-card overflow-hidden narrow:-mx-4 narrow:rounded-none narrow:border-x-0"><div class="tesmor-register">
${ALUMNOS.map(
  ([numero, nombre, estado]) => html`
<div class="alumno-row ${estado === 'EN_PAUSA' ? 'en-pausa' : estado && 'marcado'}"><span class="key">${numero}</span>
<div class="alumno"><span class="alumno-nombre">${nombre}</span><button type="button" class="abrir" aria-label="Ver expediente 360° de ${nombre}">360°</button>
<div class="badges-presencia-container"><span>233${String(numero).padStart(2, '0')}</span>${
    estado === 'AUSENTE'
      ? html`<span class="tesmor-badge is-bad">No entró al plantel</span>`
      : html`<span class="plantel-en">${icono('check')}Entró al plantel (06:52)</span>`
  }${estado === 'EN_PAUSA' && html`<span class="tesmor-badge is-warn">${icono('hourglass_top')}5:12 - Sanitario</span>`}</div></div>
<div class="tesmor-marks">${BOTONES.map(
    ([marca, clase, dibujo, palabra]) =>
      html`<button type="button" class="asist-btn ${clase} ${marca === estado && 'active'}" data-estado="${marca}" aria-pressed="${String(marca === estado)}">${icono(dibujo)}<span>${palabra}</span></button>`,
  )}<button type="button" class="asist-btn btn-banio ${estado === 'EN_PAUSA' && 'active'}" aria-label="Salida temporal de ${nombre}">${icono('logout')}</button></div></div>`,
)}
</div></div>`;
