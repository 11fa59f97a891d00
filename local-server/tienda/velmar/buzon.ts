import { type InboxCaptureRequest, newInboxItem } from '../../../src/velmar-app/engine/inbox';
import type { InboxItem } from '../../../src/velmar-app/engine/planning-records';
import type { Persona } from './persona';
import type { Velmar } from './velmar';

export function guardarPensamiento(velmar: Velmar, persona: Persona, dicho: InboxCaptureRequest): InboxItem {
  const ids = { idPendiente: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
  const pendiente = newInboxItem(dicho, ids, velmar.reloj.ahora());
  persona.buzon.unshift(pendiente);
  return pendiente;
}
