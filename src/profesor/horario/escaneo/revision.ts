import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import type { Asignacion } from '../../comun/datos/cambios-de-horario';
import { textoGradoYGrupo } from '../../comun/datos/clases';
import { DIAS_COMPLETOS } from '../dias-de-clase';
import { estaCompleta, estaMarcada, type Lectura, type Sugerida } from './estado';

interface Acciones {
  corregir: (cambio: (sugerida: Sugerida, lugar: number) => Sugerida) => void;
  reintentar: () => void;
}

const opcion = (elegida: string) => (valor: string, texto: string) =>
  html`<option value=${valor} ?selected=${valor === elegida}>${texto}</option>`;

/** Names an assignment with its grade: else two groups A would look the same. */
const nombreDe = (una: Asignacion) => `${una.materia} - ${textoGradoYGrupo(una)} (${una.turno})`;

/** Draws the classes that were read, for the teacher to correct and tick. */
export function vistaDeLectura(
  { sugeridas, observaciones, asignaciones }: Lectura,
  { corregir, reintentar }: Acciones,
) {
  const fila = (sugerida: Sugerida, lugar: number) => {
    const { dia, horaInicio, horaFin, aula, idAsignacion, detectado } = sugerida;
    const poner = (dato: keyof Sugerida) => (evento: Event) => {
      const { value, checked, type } = evento.target as HTMLInputElement;
      const valor = type === 'checkbox' ? checked : value;
      corregir((una, otro) => (otro === lugar ? { ...una, [dato]: valor } : una));
    };
    const campo = (dato: 'horaInicio' | 'horaFin' | 'aula', nombre: string, valor: string) => html`
      <td data-label=${nombre}><input class="tesmor-input" type=${dato === 'aula' ? 'text' : 'time'} aria-label=${nombre}
        placeholder=${dato === 'aula' ? 'Aula' : ''} .value=${live(valor)} @change=${poner(dato)}></td>`;
    return html`
      <tr>
        <td class="tick"><input type="checkbox" class="tesmor-check" aria-label="Crear ${detectado}"
          .checked=${estaMarcada(sugerida)} ?disabled=${!estaCompleta(sugerida)} @change=${poner('deseada')}></td>
        <td class="name">
          <select class="tesmor-input" aria-label="Materia y grupo" @change=${poner('idAsignacion')}>
            ${opcion(idAsignacion)('', asignaciones.length ? 'Elige la materia' : 'Sin asignaciones disponibles')}
            ${asignaciones.map((una) => opcion(idAsignacion)(una.id, nombreDe(una)))}
          </select>
          <small>Detectado: ${detectado}</small>
        </td>
        <td data-label="Día">
          <select class="tesmor-input" aria-label="Día" @change=${poner('dia')}>
            ${dia ? '' : opcion(dia)('', 'Elige el día')}
            ${DIAS_COMPLETOS.map((uno) => opcion(dia)(uno, uno))}
          </select>
        </td>
        ${campo('horaInicio', 'Empieza', horaInicio)}${campo('horaFin', 'Termina', horaFin)}${campo('aula', 'Aula', aula)}
      </tr>`;
  };
  const completas = sugeridas.filter(estaCompleta);
  const marcarTodas = ({ target }: Event) => {
    const deseada = (target as HTMLInputElement).checked;
    corregir((una) => ({ ...una, deseada }));
  };
  return html`
    <div class="mb-4 flex flex-wrap items-center justify-between gap-3">
      <div class="flex-[1_1_240px]"><strong>${sugeridas.length} clase(s) detectada(s) por la IA</strong>
        <p class="text-sm text-ink-2">${observaciones}</p></div>
      <button type="button" class="tesmor-btn" @click=${reintentar}>Leer otra imagen</button>
    </div>
    <div class="tesmor-room"><table class="tesmor-table sugeridas">
      <thead><tr>
        <th class="tick"><label><input type="checkbox" class="tesmor-check" aria-label="Marcar todas"
          ?disabled=${!completas.length}
          .checked=${completas.length > 0 && completas.every(estaMarcada)} @change=${marcarTodas}><span>Marcar todas</span></label></th>
        <th>Materia y grupo</th><th>Día</th><th>Empieza</th><th>Termina</th><th>Aula</th>
      </tr></thead>
      <tbody>${sugeridas.map(fila)}</tbody>
    </table></div>`;
}
