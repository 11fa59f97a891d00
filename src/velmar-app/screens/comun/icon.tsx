import type { Icono } from '../../../estilos/iconos';
import { lugarDeIcono } from '../../../runtime/lugar-de-icono';

/** Decoration: the words stand beside it or in the button's label. */
export const Icon = ({ name }: { name: Icono }) => (
  <svg class="tesmor-icon" aria-hidden="true">
    <use href={lugarDeIcono(name)} />
  </svg>
);
