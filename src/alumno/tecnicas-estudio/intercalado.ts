import { html, render } from 'lit-html';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';

/** Plans a session that goes from subject to subject, and ends by comparing two of them. */
const sesionDe = (una: string, otra: string, tercera: string) => [
  { hora: '00:00 - 00:25', materia: una, accion: 'Bloque A: Ejercicios tipo 1', acento: '#3b82f6' },
  { hora: '00:30 - 00:55', materia: otra, accion: 'Bloque B: Lectura y conceptos', acento: '#7c3aed' },
  { hora: '01:00 - 01:25', materia: tercera, accion: 'Bloque C: Práctica aplicada', acento: '#0d9488' },
  { hora: '01:30 - 01:50', materia: `${una} vs ${otra}`, accion: 'Bloque Mixto: Comparación', acento: '#e11d48' },
];

export function prepararIntercalado(): void {
  const materias = [1, 2, 3].map((lugar) => campoPorId(`inter-materia-${lugar}`));
  const generarRutina = () => {
    const [una = '', otra = '', tercera = ''] = materias.map(({ value }, lugar) => value || `Materia ${lugar + 1}`);
    const bloques = sesionDe(una, otra, tercera).map(
      ({ hora, materia, accion, acento }) => html`
        <li class="te-bloque" style="--acento: ${acento}">
          <span class="num te-hora">${hora}</span><strong class="block wrap-anywhere">${materia}</strong>
          <span class="text-sm text-ink-2">${accion}</span>
        </li>`,
    );
    render(bloques, porId('interleaving-timeline'));
  };
  for (const materia of materias) materia.addEventListener('input', generarRutina);
  botonPorId('btn-generar-intercalado').addEventListener('click', generarRutina);
  generarRutina();
}
