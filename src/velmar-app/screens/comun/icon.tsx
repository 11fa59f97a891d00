import type { Icono } from '../../../estilos/iconos';
import { lugarDeIcono } from '../../../runtime/lugar-de-icono';

/** A picture for decoration: its meaning stands beside it or in the button's label. */
export const Icon = ({ name }: { name: Icono }) => (
  <svg class="tesmor-icon" aria-hidden="true">
    <use href={lugarDeIcono(name)} />
  </svg>
);
