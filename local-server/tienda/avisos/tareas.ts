import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Actividad } from '../../modelo/calificaciones';
import { alumnosPorCalificar } from '../calificaciones';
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
function yaEntrego({ notas }: Tienda, { Id_Actividad }: Actividad, idAlumnado: unknown): boolean {
  const nota = notas.get(`${Id_Actividad}/${idAlumnado}`);
  return Boolean(nota?.entregado) && nota?.Valor !== 0;
}

/** Takes the notice back from whoever has handed the work in: an exam may be entered only when it is graded. */
export function retirarLoEntregado(tienda: Tienda, actividad: Actividad): void {
  retirarAvisos(
    tienda,
    ({ interno, destinatario }) =>
      interno?.Id_Actividad === actividad.Id_Actividad && yaEntrego(tienda, actividad, destinatario),
  );
}

/** Tells a class of the work that it has to hand in. When it is changed or deleted, nobody reads the old words any more. */
export function avisarDeLaActividad(tienda: Tienda, actividad: Actividad): void {
  const { Id_Actividad, Id_Materia, Id_Profesor, Id_Grado: idGrado, Id_Grupo: idGrupo, Id_Periodo } = actividad;
  const Mensaje = estaPorEntregar(tienda, actividad) ? loQueSePide(tienda, actividad) : '';
  const anteriores = tienda.avisos.filter(({ interno }) => interno?.Id_Actividad === Id_Actividad);
  if (anteriores[0]?.Mensaje === Mensaje) return;
  retirarAvisos(tienda, (aviso) => anteriores.includes(aviso));
  const periodo = tienda.periodos.find((uno) => uno.Id_Periodo === Id_Periodo);
  if (!Mensaje || !periodo) return;
  const clase = { idMateria: Id_Materia, idGrado, idGrupo };
  for (const { Id_Alumnado } of alumnosPorCalificar(tienda, Id_Profesor, periodo, clase)) {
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
