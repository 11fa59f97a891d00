import { html } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { mostrar, porId } from '../../runtime/elementos';
import type { Datos } from '../../runtime/formulario/campos';
import { grafica } from '../../runtime/grafica/grafica';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { type Analisis, pedirAnalisis } from '../comun/datos/asistencia-diaria';

const LUGAR = 'analisis-datos';

const frase = (titulo: string, texto: string) =>
  html`<div><h3 class="text-sm text-ink-2">${titulo}</h3><p class="font-semibold">${texto}</p></div>`;

function dibujarAnalisis(analisis?: Analisis) {
  mostrar(analisis !== undefined, 'analisis');
  if (!analisis) return '';
  const { porcentaje, faltas, diaCritico, recomendacion, dias } = analisis;
  return html`
    <div class="grid items-start gap-4 lg:grid-cols-2">
      <div class="grid gap-4">
        ${tiraDeCifras([
          { leyenda: '% Asistencia', valor: porcentaje, unidad: '%' },
          { leyenda: 'Total faltas', valor: faltas },
        ])}
        ${frase('Punto clave', diaCritico ? `El día con más faltas fue ${diaCritico}.` : 'No se encontraron patrones significativos.')}
        ${frase('Recomendación', recomendacion || 'Sin recomendaciones disponibles.')}
      </div>
      ${
        dias.length
          ? html`<div class="min-w-0"><h3 class="mb-2 text-sm text-ink-2">Asistencias por día de la semana</h3>${grafica(
              {
                tipo: 'barras',
                nombres: dias.map(({ nombre }) => nombre),
                series: [{ nombre: 'Asistencias', valores: dias.map(({ asistencias }) => asistencias) }],
              },
            )}</div>`
          : ''
      }
    </div>`;
}

let filtros: Datos | undefined;

export const recargarAnalisis = () => recargar(porId(LUGAR));

/** Loads the analysis of the listed days. The one before stays until it is there. */
export function cargarAnalisis(nuevos: Datos): void {
  const esElPrimero = !filtros;
  filtros = nuevos;
  if (esElPrimero) void cargarEn(porId(LUGAR), () => pedirAnalisis(filtros ?? {}), dibujarAnalisis);
  else void recargarAnalisis();
}
