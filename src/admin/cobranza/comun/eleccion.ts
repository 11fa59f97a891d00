import { campo } from '../../../pages/campo';
import { html } from '../../../pages/html';

const ETIQUETAS = { concepto: 'Concepto *', ciclo: 'Ciclo escolar *' };
const FALTA = { concepto: 'Selecciona un concepto', ciclo: 'Selecciona un ciclo escolar' };

/** List to choose the concept or the cycle that a form is about. `ofrecerConceptosYCiclos` fills it. */
export const eleccion = (formulario: string, cual: keyof typeof ETIQUETAS) =>
  campo({
    id: `${formulario}-${cual}`,
    nombre: cual,
    etiqueta: ETIQUETAS[cual],
    opciones: [['', `Seleccionar ${cual}...`]],
    atributos: html`required data-falta="${FALTA[cual]}" data-catalogo="${cual}s"`,
  });
