import type { ClaseCargada } from '../clases/clase-cargada';
import { apuntesEn, lugarDe, lugaresCon, ponerApuntes } from './en-dispositivo';

/**
 * Takes over what was typed for these students while their class had another name: older pages know it by its group's
 * letter alone, and who changes his group keeps his grades.
 */
export function recogerApuntes({ alumnos, actividades, ...clase }: ClaseCargada): void {
  const [hastaElGrupo = ''] = lugarDe({ ...clase, idGrupo: '*' }).split('*');
  for (const lugar of new Set(lugaresCon(hastaElGrupo))) {
    const [idGrupo, idActividad = ''] = lugar.slice(hastaElGrupo.length).split('/');
    if (idGrupo === clase.idGrupo || (idActividad && !actividades.some(({ id }) => id === idActividad))) continue;
    const apuntes = Object.entries(apuntesEn(lugar));
    const esSuyo = ([idAlumno]: [string, unknown]) => alumnos.some(({ id }) => id === idAlumno);
    const suyos = apuntes.filter(esSuyo);
    if (!suyos.length) continue;
    const propio = lugarDe(clase, idActividad);
    ponerApuntes(propio, { ...Object.fromEntries(suyos), ...apuntesEn(propio) });
    ponerApuntes(lugar, Object.fromEntries(apuntes.filter((uno) => !esSuyo(uno))));
  }
}
