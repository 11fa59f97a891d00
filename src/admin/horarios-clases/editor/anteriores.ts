// What a subject still has by last year's timetable goes off with the first class that it gets in the new one.
import { html } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { enumerar } from '../../../runtime/formato/texto';
import { enviarEnReposo } from '../../../runtime/formulario/reposo';
import { recargar } from '../../../runtime/listas/cargar-en';
import {
  cambiarClase,
  cuando,
  type HorarioClase,
  type Programada,
  pedirClaseSinAjuste,
} from '../../comun/datos/horarios-clases';
import { asignaciones, semana } from '../opciones';
import { avisarFallo } from './vigias';

const DEL_GRUPO = ['idMateria', 'idGrado', 'idGrupo', 'idTurno'] as const;

/** Finds last year's classes of a subject in its group: their assignments are no longer offered. */
const anterioresDe = ({ datos }: Programada): HorarioClase[] =>
  (semana.filas() ?? []).filter(
    (una) =>
      DEL_GRUPO.every((campo) => una[campo] === datos[campo]) &&
      !asignaciones.filas()?.some(({ id }) => id === una.idAsignacion),
  );

/** Gives one of them to the new assignment: the server has the others go along. */
async function conservar(una: HorarioClase, { datos }: Programada): Promise<void> {
  const { id, dia, inicio, fin, aula, idPlantel } = una.ajustado ? await pedirClaseSinAjuste(una) : una;
  await cambiarClase({ id, datos: { ...datos, inicio, fin, aula, idPlantel }, dias: [dia] });
  await recargar(porId('horarios'));
}

/** Says which classes go off with a new one, and keeps them where that is one more. */
export function avisoDeLasAnteriores(clase: Programada) {
  const anteriores = clase.id ? [] : anterioresDe(clase);
  const [una] = anteriores;
  if (!una) return '';
  const alPulsar = ({ currentTarget }: Event) =>
    enviarEnReposo(porId('clase'), currentTarget as HTMLButtonElement, 'Conservando...', () =>
      conservar(una, clase).catch(avisarFallo),
    );
  return html`
    <div class="tesmor-notice is-warn mt-3 flex-wrap">
      <span class="flex-1 basis-48">Con esta clase, ${una.materia} deja su horario del ciclo anterior: ${enumerar(anteriores.map(cuando))}.</span>
      <button type="button" class="tesmor-btn" @click=${alPulsar}>Conservarlo</button>
    </div>`;
}
