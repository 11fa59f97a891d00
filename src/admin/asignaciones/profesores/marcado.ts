import { campo } from '../../../pages/campo';
import { fichaLateral } from '../../../pages/ficha';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';

export const altaDeProfesor = fichaLateral({
  id: 'modal-profesor-rapido',
  titulo: 'Registrar nuevo profesor',
  guardar: 'Guardar profesor',
  campos: [
    html`<div class="grid gap-4">
<p id="modal-profesor-subtitulo" class="text-ink-2">Plantilla docente</p>
${[
  campo({
    id: 'profesor-nombre',
    nombre: 'nombre',
    etiqueta: 'Nombre completo *',
    atributos: html`required placeholder="Ej. María Elena Torres Luna"`,
  }),
  campo({
    id: 'profesor-numero',
    nombre: 'numero',
    etiqueta: 'Nro. empleado *',
    atributos: html`required placeholder="EMP123"`,
  }),
  campo({
    id: 'profesor-telefono',
    nombre: 'telefono',
    etiqueta: 'Teléfono (10 dígitos) *',
    atributos: html`type="tel" required placeholder="5512345678"`,
  }),
  campo({
    id: 'profesor-correo',
    nombre: 'correo',
    etiqueta: 'Correo electrónico institucional / personal',
    atributos: html`type="email" placeholder="docente@escuela.edu.mx"`,
  }),
  campo({
    id: 'profesor-curp',
    nombre: 'curp',
    etiqueta: 'CURP',
    ayuda: 'Opcional',
    atributos: html`maxlength="18" placeholder="18 caracteres"`,
  }),
  campo({
    id: 'profesor-rfc',
    nombre: 'rfc',
    etiqueta: 'RFC',
    ayuda: 'Opcional',
    atributos: html`maxlength="13" placeholder="13 caracteres"`,
  }),
]}
<div id="profesor-estado-lugar" class="hidden">${campo({
      id: 'profesor-estado',
      nombre: 'estado',
      etiqueta: 'Estado de la cuenta',
      opciones: [
        ['ACTIVO', 'ACTIVO (En servicio)'],
        ['INACTIVO', 'INACTIVO (Baja temporal / inhabilitado)'],
      ],
    })}</div>
</div>`,
  ],
});

export const fichaDeProfesor = panelLateral({
  id: 'modal-detalle-profesor',
  titulo: 'Docente',
  contenido: html`<p class="mb-2 text-xs text-ink-2">Ficha Docente</p><div id="detalle-profesor"></div>`,
  pie: html`<div id="detalle-profesor-acciones" class="contents narrow:[&>button]:flex-auto"></div>`,
});
