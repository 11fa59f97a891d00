import { abrirPersonal } from '../tienda/personas/trabajadores';
import type { Tienda } from '../tienda/tienda';

/** Adds colleagues whom nobody signs in as: one has no e-mail, one has left. */
export function sembrarTrabajadores(tienda: Tienda) {
  abrirPersonal(tienda, { nombre: 'Efraín Cordero Luna', usuario: 'vigilancia', correo: '', rol: '5' });
  const archivo = { nombre: 'Amparo Rentería Solís', usuario: 'archivo', rol: '2' } as const;
  abrirPersonal(tienda, { ...archivo, correo: `archivo@${tienda.escuela.id}.test` }).persona.Activo = false;
}
