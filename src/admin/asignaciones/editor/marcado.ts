import { campo, casilla } from '../../../pages/campo';
import { fichaLateral } from '../../../pages/ficha';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { campoDeNumero } from '../../comun/campo-numero';

const boton = (id: string, texto: string) =>
  html`<button type="button" id="${id}" class="tesmor-btn is-quiet">${texto}</button>`;

export const editor = fichaLateral({
  id: 'modal-asignacion',
  titulo: 'Nueva asignación multi-grupo',
  guardar: 'Guardar asignación',
  campos: [
    html`<div class="grid gap-4">
<p class="text-ink-2">Asigna un profesor a una materia y a uno o varios grupos a la vez</p>
<div class="con-alta">${campo({
      id: 'asignacion-profesor',
      nombre: 'idProfesor',
      etiqueta: 'Profesor *',
      opciones: [['', 'Seleccionar profesor...']],
      atributos: html`required`,
    })}${boton('btn-inline-nuevo-profesor', '+ Nuevo profesor')}</div>
${campo({
  id: 'asignacion-grado',
  nombre: 'idGrado',
  etiqueta: 'Semestre / Grado *',
  opciones: [['', 'Seleccionar semestre...']],
  atributos: html`required data-catalogo="grados"`,
})}
<div class="con-alta">${campo({
      id: 'asignacion-materia',
      nombre: 'idMateria',
      etiqueta: 'Materia *',
      opciones: [['', 'Seleccionar materia...']],
      atributos: html`required`,
    })}${boton('btn-inline-nueva-materia', '+ Nueva')}</div>
<div class="tesmor-field" role="group" aria-labelledby="grupos-titulo" aria-describedby="grupos-ayuda">
<span id="grupos-titulo" class="label">Grupos a asignar *</span>
<p id="grupos-ayuda" class="hint">Haz clic en los grupos donde el docente impartirá esta materia:</p>
<div id="contenedor-chips-grupos"></div>
<p id="grupos-que-quedan" class="hint hidden">Solo cambian los grupos marcados. Los demás que atiende el docente quedan como están.</p>
<div class="-ml-4">${boton('btn-seleccionar-todos-grupos', 'Marcar todos')}${boton('btn-deseleccionar-grupos', 'Desmarcar')}</div>
</div>
${campo({
  id: 'asignacion-turno',
  nombre: 'idTurno',
  etiqueta: 'Turno principal *',
  opciones: [['', 'Seleccionar turno...']],
  atributos: html`required data-catalogo="turnos"`,
})}
${campo({
  id: 'asignacion-ciclo',
  nombre: 'ciclo',
  etiqueta: 'Ciclo escolar *',
  opciones: [['', 'Seleccionar ciclo...']],
  atributos: html`required`,
})}
${campoDeNumero({
  id: 'asignacion-horas',
  nombre: 'horas',
  etiqueta: 'Horas estimadas/semana',
  minimo: 1,
  maximo: 35,
  atributos: html`value="5"`,
})}
${casilla({ id: 'asignacion-activa', nombre: 'activa', etiqueta: 'Asignación activa', marcada: true })}
${campo({
  id: 'asignacion-observaciones',
  nombre: 'observaciones',
  etiqueta: 'Observaciones',
  largo: true,
  atributos: html`rows="2" data-tal-cual placeholder="Notas adicionales (opcional)"`,
})}
</div>`,
  ],
});

export const detalleDeAsignacion = panelLateral({
  id: 'modal-detalle-asignacion',
  titulo: 'Asignación',
  contenido: html`<p class="text-xs text-ink-2">Asignación Académica</p><div id="detalle-asignacion"></div>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cerrar</button>
<button type="button" id="detalle-editar" class="tesmor-btn">Editar</button>
<button type="button" id="detalle-horario" class="tesmor-btn is-primary">Horario</button>`,
});
