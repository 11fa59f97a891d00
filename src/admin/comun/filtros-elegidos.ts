import { porId } from '../../runtime/elementos';
import { decirGrupo } from '../../runtime/formato/grado';

/** Names what a page's filters choose: "Tercer Semestre · Grupo A · Turno Matutino". */
export function filtrosElegidos(): string {
  const [grado, grupo, turno, estado] = [...porId('filtros').querySelectorAll('select')].map(
    ({ value, selectedOptions }) => value && selectedOptions[0]?.text,
  );
  return [grado, grupo && decirGrupo(grupo), turno && `Turno ${turno}`, estado].filter(Boolean).join(' · ');
}
