import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Aviso } from '../../modelo/avisos';
import type { Actividad } from '../../modelo/calificaciones';
import { calificadosDe, claveDeNota } from '../calificaciones';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { archivarAviso, retirarAvisos } from './avisos';

/** Tells whether students should see this work now, and have yet to hand it in. */
function estaPorEntregar({ reloj }: Tienda, actividad: Actividad): boolean {
  const { Estado, Es_Visible_Alumno, Fecha_Asignacion, Fecha_Entrega } = actividad;
  const hoy = reloj.hoy();
  return Estado === 'ACTIVA' && Es_Visible_Alumno && (Fecha_Asignacion ?? '') <= hoy && (Fecha_Entrega ?? '') > hoy;
}

function loQueSePide(tienda: Tienda, { Nombre, Instrucciones, Id_Materia, Fecha_Entrega }: Actividad): string {
  const entrega = `Se entrega el ${escribirDiaYMes(Fecha_Entrega ?? '')}.`;
  return [`${Nombre}, de ${tienda.materiaDe(Id_Materia)}. ${entrega}`, Instrucciones ?? ''].join(' ').trim();
}

/** Tells whether a student has handed this work in. Some teachers give everybody a 0 beforehand. */
function yaEntrego({ notas }: Tienda, { Id_Actividad }: Actividad, idAlumnado: number): boolean {
  const nota = notas.get(claveDeNota(Id_Actividad, idAlumnado));
  return Boolean(nota?.entregado) && nota?.Valor !== 0;
}

/** Takes the notice back from whoever has handed the work in: an exam may be entered only when it is graded. */
export function retirarLoEntregado(tienda: Tienda, actividad: Actividad): void {
  retirarAvisos(
    tienda,
    ({ interno, destinatario }) =>
      interno?.Id_Actividad === actividad.Id_Actividad && yaEntrego(tienda, actividad, Number(destinatario)),
  );
}

/**
 * Tells a class of the work that it has to hand in. When it is changed or deleted, nobody reads the old words any more.
 */
export function avisarDeLaActividad(tienda: Tienda, actividad: Actividad): void {
  const { Id_Actividad, Id_Materia, Id_Profesor, Id_Periodo } = actividad;
  const Mensaje = estaPorEntregar(tienda, actividad) ? loQueSePide(tienda, actividad) : '';
  const esDeElla = ({ interno }: Aviso) => interno?.Id_Actividad === Id_Actividad;
  if (tienda.avisos.find(esDeElla)?.Mensaje === Mensaje) return;
  retirarAvisos(tienda, esDeElla);
  const periodo = tienda.periodos.find((uno) => uno.Id_Periodo === Id_Periodo);
  if (!Mensaje || !periodo) return;
  for (const { Id_Alumnado } of calificadosDe(tienda, actividad, periodo)) {
    if (yaEntrego(tienda, actividad, Id_Alumnado)) continue;
    archivarAviso(
      tienda,
      { portal: 'alumno', destinatario: Id_Alumnado },
      {
        Tipo: 'CLASE_TAREA',
        Titulo: 'Nueva actividad',
        Mensaje,
        Origen_Rol: 'PROFESOR',
        Id_Materia,
        Id_Profesor,
        Id_Alumnado,
        interno: { Id_Actividad },
      },
    );
  }
}

const revisionDe = registrosDeTema('actividades asignadas', ({ diaDeSiembra }) => ({ hasta: diaDeSiembra }));

/** Tells classes of the work that was planned for a day that has come since somebody last looked. */
export function avisarDeLoPlaneado(tienda: Tienda): void {
  const revision = revisionDe(tienda);
  const hoy = tienda.reloj.hoy();
  if (hoy <= revision.hasta) return;
  for (const actividad of tienda.actividades.values())
    if ((actividad.Fecha_Asignacion ?? '') > revision.hasta) avisarDeLaActividad(tienda, actividad);
  revision.hasta = hoy;
}
