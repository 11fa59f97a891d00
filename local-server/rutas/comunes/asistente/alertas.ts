import { enumerar, pluralizar } from '../../../../src/runtime/formato/texto';
import { tienePermiso } from '../../../modelo/permisos';
import type { Alumno, Cuenta } from '../../../modelo/tipos';
import { evaluarRiesgos } from '../../../tienda/riesgo/riesgo';
import { mismaClase, type Tienda } from '../../../tienda/tienda';
import { leerAlumnos } from '../../leer';

/** Names the students. Staff get one link, to the list of that level; others get one to each student. */
function nombrar({ portal }: Cuenta, nivel: string, alumnos: Alumno[]): string {
  const nombres = alumnos.map(({ Nombre_Completo }) => Nombre_Completo);
  if (portal === 'personal')
    return `${enumerar(nombres)}. [Ver seguimiento](/admin/Seguimiento_ABC/alumnos-riesgo.html?nivel=${nivel})`;
  const suya = portal === 'profesor' ? '/profesor/alumnos.html?id=' : '/tutor/dashboard.html?idAlumnado=';
  const enlaces = alumnos.map(({ Nombre_Completo, Id_Alumnado }) => `[${Nombre_Completo}](${suya}${Id_Alumnado})`);
  return `${enumerar(enlaces, Number.POSITIVE_INFINITY)}.`;
}

function losSuyos(tienda: Tienda, { portal, persona }: Cuenta): Alumno[] {
  if (portal === 'tutor') return tienda.hijosDe(persona.Id);
  if (portal === 'personal') return tienePermiso(persona.Id_ROL, 'dash_alumnos_riesgo') ? leerAlumnos(tienda) : [];
  if (portal === 'alumno') return [];
  const clases = tienda.asignacionesDeAhora(persona.Id_Profesor);
  return leerAlumnos(tienda).filter((alumno) => clases.some((clase) => mismaClase(alumno, clase)));
}

/** Gives one alert for each level of risk, with the students whom somebody looks after. */
export function alertasDe(tienda: Tienda, quien: Cuenta) {
  const riesgos = evaluarRiesgos(tienda, losSuyos(tienda, quien));
  return Object.entries({ CRITICO: 'crítico', ALTO: 'alto' }).flatMap(([Nivel_Riesgo, palabra]) => {
    const alumnos = riesgos.filter(({ nivel }) => nivel === Nivel_Riesgo).map(({ alumno }) => alumno);
    if (!alumnos.length) return [];
    const cuantos = pluralizar(alumnos.length, 'alumno está', 'alumnos están');
    return {
      Nivel_Riesgo,
      Mensaje_Alerta: `**${cuantos} en riesgo ${palabra}** de abandonar la escuela: ${nombrar(quien, Nivel_Riesgo, alumnos)}`,
    };
  });
}
