// Marks that have arrived and must be sent a second time. Ana is marked absent, the answer is lost, she is marked
// present, and that arrives. The first request may still come and make her absent again: a minute later, when it can't
// come any more, her presence is sent once more.
import type { Registro } from '../../../runtime/registro';
import { puedeLlegarOtra } from '../../comun/marcas';
import type { CapturaDeAsistencia, Capturas, Cola } from '../almacen/capturas';
import { registrosDe } from '../datos/por-cola';

/** For each record of the server, the id of the capture that writes it last. */
export type Ultimas = Map<string, string>;

export const ultimasDe = <C extends Cola>(cola: C, capturas: Capturas[C][]): Ultimas =>
  new Map(capturas.flatMap((captura) => registrosDe(cola, captura).map((registro) => [registro, captura.id])));

const soloCon = (captura: CapturaDeAsistencia, marca: Registro) => ({ ...captura, asistencias: [marca] });

/** Gives the marks of a capture that no later capture changes. */
export const marcasVigentes = (captura: CapturaDeAsistencia, ultimas: Ultimas): Registro[] =>
  captura.asistencias.filter((marca) =>
    registrosDe('asistencia', soloCon(captura, marca)).every((registro) => ultimas.get(registro) === captura.id),
  );

/** Gives the marks of a capture that an older request may still undo. */
export const marcasInseguras = (captura: CapturaDeAsistencia, ultimas: Ultimas): Registro[] =>
  marcasVigentes(captura, ultimas).filter((marca) => puedeLlegarOtra(soloCon(captura, marca)));
