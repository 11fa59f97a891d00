import type { Tienda } from '../tienda/tienda';

/** Removes the e-mail of some families, the telephone of some, and both of some. */
export function sembrarContactos({ cuentas }: Tienda) {
  const tutores = cuentas.flatMap((una) => (una.portal === 'tutor' && !una.muestra ? una.persona : []));
  for (const [lugar, tutor] of tutores.entries()) {
    if (lugar % 4 === 1 || lugar % 4 === 3) tutor.Email = '';
    if (lugar % 4 >= 2) tutor.Telefono = '';
  }
}
