// Marks that have arrived and must go once more: an older request for the same student is still on its way, and would undo
// them if it came now. They go again once it can no longer come.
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

/** Gives those of them that an older request may still undo. */
export const marcasInseguras = (captura: CapturaDeAsistencia, ultimas: Ultimas): Registro[] =>
  marcasVigentes(captura, ultimas).filter((marca) => puedeLlegarOtra(soloCon(captura, marca)));
