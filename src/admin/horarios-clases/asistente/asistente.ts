import { html, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conMotivo } from '../../../runtime/controles';
import { cicloDeHoy } from '../../../runtime/datos/ciclo-de-hoy';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, porId } from '../../../runtime/elementos';
import { hoy } from '../../../runtime/formato/fecha';
import { ABREN } from '../../../runtime/formato/hora-escolar';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { icono } from '../../../runtime/icono';
import { pedirCiclosActivos } from '../../comun/datos/ciclos';
import { inyectarAgenda, type Modulo } from '../../comun/datos/horarios-clases';
import { DIAS } from '../../comun/horarios/dias';
import { materias, ofrecerSiempre, profesores } from '../opciones';

const AULA = 'AULA-3C';

/**
 * Lessons that the assistant proposes: as it first opens, as one more is added, and as the week is to be filled in.
 */
const PRIMERO = ['Lunes', '10:15', '11:00'] as const;
const OTRO = ['Lunes', '07:00', '07:50'] as const;
const PRELLENADOS = [
  PRIMERO,
  ['Martes', '09:00', '09:45'],
  ['Miércoles', '11:00', '12:00'],
  ['Jueves', '10:15', '11:00'],
] as const;

/** Row of the table. Its key stays, whatever goes before it. */
interface Renglon extends Modulo {
  clave: number;
}

/** Proposes the school's cycle, until somebody writes another period. */
async function proponerCiclo(): Promise<void> {
  const periodo = campoPorId('agenda-periodo');
  const ciclo = cicloDeHoy(await pedirCiclosActivos().catch(() => []), hoy());
  if (!ciclo || periodo.value !== periodo.defaultValue) return;
  periodo.defaultValue = ciclo.nombre;
  periodo.value = ciclo.nombre;
}

/**
 * Prepares the panel that enters a teacher's week of one subject in one group. All of it stays for the next opening.
 */
export function prepararAsistente(alTerminar: () => unknown): void {
  const panel = prepararPanel('modal-asistente-inyeccion');
  let renglones: Renglon[] = [];
  let claves = 0;

  const nuevo = ([dia, inicio, fin]: readonly [string, string, string]): Renglon => ({
    clave: ++claves,
    dia,
    inicio,
    fin,
    aula: campoPorId('agenda-aula').value.trim() || AULA,
  });

  function poner(nuevos: Renglon[]) {
    renglones = nuevos;
    render(tabla(), porId('agenda-modulos'));
  }

  function fila(renglon: Renglon, lugar: number) {
    const alCambiar = (dato: keyof Modulo) => (evento: Event) => {
      const { value } = evento.target as HTMLInputElement;
      poner(renglones.map((uno) => (uno.clave === renglon.clave ? { ...uno, [dato]: value } : uno)));
    };
    const hora = (dato: 'inicio' | 'fin', etiqueta: string) => html`
      <td data-label=${etiqueta}><div><input type="time" required class="tesmor-input" aria-label=${etiqueta} .value=${live(renglon[dato])} @change=${alCambiar(dato)}></div></td>`;
    return html`
      <tr>
        <td data-label="Día"><div><select class="tesmor-input" aria-label="Día" @change=${alCambiar('dia')}>
          ${DIAS.map((dia) => html`<option value=${dia} .selected=${dia === renglon.dia}>${dia}</option>`)}</select></div></td>
        ${hora('inicio', 'Hora inicio')}${hora('fin', 'Hora fin')}
        <td data-label="Aula"><div><input class="tesmor-input" aria-label="Aula" autocomplete="off" value=${renglon.aula} @change=${alCambiar('aula')}></div></td>
        <td class="actions"><button type="button" class="tesmor-btn is-quiet is-icon" title="Eliminar módulo" aria-label="Eliminar el módulo ${lugar + 1}"
          @click=${() => poner(renglones.filter(({ clave }) => clave !== renglon.clave))}>${icono('delete')}</button></td>
      </tr>`;
  }

  const tabla = () => html`
    <div class="tesmor-room"><table class="tesmor-table">
      <thead><tr><th>Día</th><th>Hora inicio</th><th>Hora fin</th><th>Aula</th><th class="actions">Acción</th></tr></thead>
      <tbody>${repeat(renglones, ({ clave }) => clave, fila)}</tbody>
    </table></div>`;

  prepararFormulario('agenda', {
    mientras: 'Inyectando agenda transaccional...',
    conserva: true,
    async guardar(datos) {
      if (!renglones.length) throw new Error('Debes agregar al menos un módulo a la agenda');
      if (renglones.some(({ inicio }) => inicio < ABREN))
        throw new Error(`Ninguna clase empieza antes de las ${ABREN}.`);
      const { nuevos, asignacion } = await inyectarAgenda(datos, renglones).catch((error) => {
        throw conMotivo('Fallo en inyección', error);
      });
      panel.cerrar();
      mostrarNotificacion(`Agenda inyectada exitosamente: ${nuevos} módulos creados (${asignacion})`, 'success');
      alTerminar();
    },
  });

  porId('agenda-grado', HTMLSelectElement).value = '3';
  ofrecerSiempre('agenda-profesor', 'profesores', profesores, ({ id, nombre }) => `${nombre} (${id})`);
  ofrecerSiempre('agenda-materia', 'materias', materias, ({ id, nombre, clave }) => `${nombre} (${clave || id})`);
  botonPorId('agenda-agregar').addEventListener('click', () => poner([...renglones, nuevo(OTRO)]));
  botonPorId('agenda-prellenar').addEventListener('click', () => poner(PRELLENADOS.map(nuevo)));
  botonPorId('asistente').addEventListener('click', () => {
    if (!renglones.length) poner([nuevo(PRIMERO)]);
    panel.abrir();
    void proponerCiclo();
  });
}
