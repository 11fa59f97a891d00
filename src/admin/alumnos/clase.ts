import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';
import { PARTES } from './partes';

type Parte = (typeof PARTES)[number];

interface Clase extends Record<Parte, readonly [etiqueta: string, ninguno: string]> {
  /** Beginning of the selects' ids: `modal-*` gives `modal-grado`. */
  id: string;
  /**
   * Ending that tells its fields from those of another class in the same form: "Origen" makes `gradoOrigen` of `grado`.
   */
  cual?: string;
  obligatorios?: readonly Parte[];
}

/** Fields to choose a class with: its grade, its group and its shift. */
export const campoDeClase = ({ id, cual = '', obligatorios = [], ...textos }: Clase): Markup[] =>
  PARTES.map((parte) => {
    const [etiqueta, ninguno] = textos[parte];
    return campo({
      id: id.replace('*', parte),
      nombre: parte + cual,
      etiqueta,
      ancho: 'medio',
      opciones: [['', ninguno]],
      atributos: html`data-catalogo="${parte}s"${obligatorios.includes(parte) && html` required`}`,
    });
  });
