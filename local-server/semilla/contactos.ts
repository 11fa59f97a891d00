import type { Tienda } from '../tienda/tienda';

/** Of some families the school lacks the e-mail, of some the telephone, of some both. */
export function sembrarContactos({ cuentas }: Tienda) {
  const tutores = cuentas.flatMap((una) => (una.portal === 'tutor' && !una.muestra ? una.persona : []));
  for (const [lugar, tutor] of tutores.entries()) {
    if (lugar % 4 === 1 || lugar % 4 === 3) tutor.Email = '';
    if (lugar % 4 >= 2) tutor.Telefono = '';
  }
}
