// Warns while a class is still being filled in. No warning keeps anybody from going on.
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { campoPorId, porId } from '../../../runtime/elementos';
import { leerHoraEscrita } from '../../../runtime/formato/hora-escolar';
import { soloLaUltima } from '../../../runtime/la-ultima';
import { buscarChoque, type Programada, pedirDiasDelPlantel } from '../../comun/datos/horarios-clases';
import { fallasDeHoras } from './reglas';

export const HORAS = ['inicio', 'fin'] as const;

export const avisarFallo = (error: unknown): void => mostrarNotificacion(`Error: ${mensajeDe(error)}`, 'error');

const marcarHoras = (falla: boolean) => {
  for (const hora of HORAS) campoPorId(`clase-${hora}`).ariaInvalid = falla ? 'true' : null;
};

/** A typed time is announced by the browser and by its field's clock. */
const preguntarPorHoras = soloLaUltima();

/** Says what is wrong with the hours, and who is in the way of a class that is there already. */
async function vigilarHoras(leer: () => Programada): Promise<void> {
  const esLaUltima = preguntarPorHoras();
  const clase = leer();
  const { inicio = '', fin = '', idAsignacion } = clase.datos;
  if (!leerHoraEscrita(inicio) || !leerHoraEscrita(fin)) return;
  const [falla] = fallasDeHoras(inicio, fin);
  marcarHoras(falla !== undefined);
  if (falla) return mostrarNotificacion(falla, 'warning');
  const [dia] = clase.dias;
  if (!clase.id || !dia || !idAsignacion) return;
  try {
    const choque = await buscarChoque(clase, dia);
    if (!choque || !esLaUltima() || JSON.stringify(leer()) !== JSON.stringify(clase)) return;
    marcarHoras(true);
    mostrarNotificacion(choque, 'error');
  } catch (error) {
    if (esLaUltima()) avisarFallo(error);
  }
}

/** Says where the school has no hours for the group on that day, unless another day was chosen meanwhile. */
async function vigilarDia(leer: () => Programada): Promise<void> {
  const {
    datos: { idGrado, idGrupo, idTurno },
    dias: [dia],
  } = leer();
  if (!idGrado || !idGrupo || !idTurno || !dia) return;
  try {
    const delPlantel = await pedirDiasDelPlantel({ idGrado, idGrupo, idTurno });
    if (delPlantel.length && !delPlantel.includes(dia) && leer().dias[0] === dia)
      mostrarNotificacion(`No existe horario del plantel para ${dia} en este grupo`, 'warning');
  } catch (error) {
    avisarFallo(error);
  }
}

export function prepararVigias(leer: () => Programada): void {
  // A new start says nothing with the old end, which may be typed next.
  campoPorId('clase-inicio').addEventListener('change', () => marcarHoras(false));
  campoPorId('clase-fin').addEventListener('change', () => vigilarHoras(leer));
  porId('clase-dia').addEventListener('change', () => vigilarDia(leer));
}
