import { html } from 'lit-html';
import { enHojaDeEstilo } from '../../../runtime/grafica/tema';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import type { GrupoConRiesgo } from '../../comun/datos/riesgo';
import { escribir, escribirGrupo, scoreSuelto, senalar } from '../comun/formatos';
import { porNivel } from './cifras';
import { sinFilas } from './sin-filas';

/** Percentage of students at risk above which a group stands out. */
const MUCHOS = 20;

function reparto({ niveles, total }: GrupoConRiesgo) {
  const partes = porNivel(niveles).filter(({ valor }) => valor > 0);
  const dicho = partes.map(({ nombre, valor }) => `${nombre}: ${valor}`).join(', ');
  return html`
    <div class="reparto" role="img" aria-label=${dicho || 'Sin alumnos'}>
      ${partes.map(
        ({ valor, color }) =>
          html`<i title="${valor} alumnos" style="--parte:${(valor / total) * 100}%;--color:${enHojaDeEstilo(color)}"></i>`,
      )}
    </div>`;
}

const COLUMNAS: Columna<GrupoConRiesgo>[] = [
  { papel: 'nombre', titulo: 'Grupo', celda: escribirGrupo },
  { papel: 'cifra', titulo: 'Alumnos', celda: ({ total }) => total },
  { papel: 'cifra', titulo: 'Score', celda: ({ score }) => scoreSuelto(score) },
  { papel: 'cifra', titulo: 'Asistencia', celda: ({ asistencia }) => escribir(asistencia, 1, '%') },
  { papel: 'cifra', titulo: 'Promedio', celda: ({ promedio }) => escribir(promedio) },
  {
    papel: 'cifra',
    titulo: 'En riesgo',
    celda: ({ enRiesgo }) => senalar(escribir(enRiesgo, 1, '%'), enRiesgo > MUCHOS),
  },
  { titulo: 'Distribución', celda: reparto },
];

export const grupos = (todos: GrupoConRiesgo[]) =>
  todos.length
    ? tabla({ columnas: COLUMNAS, filas: todos, clave: escribirGrupo })
    : sinFilas('No hay datos de grupos disponibles.');
