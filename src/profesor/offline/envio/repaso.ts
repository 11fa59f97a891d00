// A mark that the server has may still be undone by an older request that is on its way. So it goes once more, when that
// one can no longer arrive.
import type { Registro } from '../../../runtime/registro';
import { puedeLlegarOtra } from '../../comun/en-camino';
import type { CapturaDeAsistencia, Capturas, Cola } from '../almacen/capturas';
import { registrosDe } from '../datos/por-cola';

/** By record of the server, the capture that writes it last. */
export type Ultimas = Map<string, string>;

export const ultimasDe = <C extends Cola>(cola: C, capturas: Capturas[C][]): Ultimas =>
  new Map(capturas.flatMap((captura) => registrosDe(cola, captura).map((registro) => [registro, captura.id])));

const sola = (captura: CapturaDeAsistencia, marca: Registro) => ({ ...captura, asistencias: [marca] });

/** The marks of a capture that no later one changes. */
export const marcasVigentes = (captura: CapturaDeAsistencia, ultimas: Ultimas): Registro[] =>
  captura.asistencias.filter((marca) =>
    registrosDe('asistencia', sola(captura, marca)).every((registro) => ultimas.get(registro) === captura.id),
  );

/** Those of them that are to go once more, if the capture is sent now. */
export const marcasInseguras = (captura: CapturaDeAsistencia, ultimas: Ultimas): Registro[] =>
  marcasVigentes(captura, ultimas).filter((marca) => puedeLlegarOtra(sola(captura, marca)));
