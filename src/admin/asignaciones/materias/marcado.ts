import { campo } from '../../../pages/campo';
import { fichaLateral } from '../../../pages/ficha';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';

export const altaDeMateria = fichaLateral({
  id: 'modal-materia-rapida',
  titulo: 'Registrar nueva materia',
  guardar: 'Guardar y seleccionar',
  campos: [
    html`<div class="grid gap-4">${[
      campo({
        id: 'nueva-mat-nombre',
        nombre: 'nombre',
        etiqueta: 'Nombre de la materia *',
        ayuda: 'Revisa los datos: después no se pueden cambiar.',
        atributos: html`required placeholder="Ej: Matemáticas Avanzadas"`,
      }),
      campo({
        id: 'nueva-mat-clave',
        nombre: 'clave',
        etiqueta: 'Clave de materia *',
        atributos: html`required placeholder="MAT-202"`,
      }),
      campo({
        id: 'nueva-mat-grado',
        nombre: 'idGrado',
        etiqueta: 'Grado / Semestre *',
        opciones: [['', 'Seleccionar...']],
        atributos: html`required data-catalogo="grados"`,
      }),
      campo({
        id: 'nueva-mat-descripcion',
        nombre: 'descripcion',
        etiqueta: 'Descripción',
        atributos: html`placeholder="Objetivo curricular o notas"`,
      }),
    ]}</div>`,
  ],
});

export const fichaDeMateria = panelLateral({
  id: 'modal-detalle-materia',
  titulo: 'Materia',
  contenido: html`<p class="mb-2 text-xs text-ink-2">Ficha Curricular</p><div id="detalle-materia"></div>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cerrar</button>
<button type="button" id="detalle-materia-asignar" class="tesmor-btn is-primary">+ Asignar profesor</button>`,
});
