/** Opens the timetable's editor of lessons for this assignment. What is unknown goes empty. */
export function irAProgramarHorario(asignacion = '', materia = '', grupo = '', profesor = ''): void {
  location.assign(`/admin/horarios-clases.html?${new URLSearchParams({ asignacion, materia, grupo, profesor })}`);
}
