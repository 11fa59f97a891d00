import { contar, enumerar } from '../../../../src/runtime/formato/texto';
import { tienePermiso } from '../../../modelo/permisos';
import type { Alumno, Cuenta } from '../../../modelo/tipos';
import { evaluarRiesgos } from '../../../tienda/riesgo/riesgo';
import { mismaClase, type Tienda } from '../../../tienda/tienda';
import { leerAlumnos } from '../../leer';

const DONDE: Record<string, string> = {
  personal: '/admin/Seguimiento_ABC/index.html',
  profesor: '/profesor/tutorados.html',
  tutor: '/tutor/dashboard.html',
};

function losSuyos(tienda: Tienda, { portal, persona }: Cuenta): Alumno[] {
  if (portal === 'tutor') return tienda.hijosDe(persona.Id);
  if (portal === 'personal') return tienePermiso(persona.Id_ROL, 'dash_alumnos_riesgo') ? leerAlumnos(tienda) : [];
  if (portal === 'alumno') return [];
  const clases = tienda.asignacionesDe(persona.Id_Profesor);
  return leerAlumnos(tienda).filter((alumno) => clases.some((clase) => mismaClase(alumno, clase)));
}

/** The students at risk whom somebody looks after: one alert for each level. */
export function alertasDe(tienda: Tienda, quien: Cuenta) {
  const riesgos = evaluarRiesgos(tienda, losSuyos(tienda, quien));
  return Object.entries({ CRITICO: 'crítico', ALTO: 'alto' }).flatMap(([Nivel_Riesgo, palabra]) => {
    const nombres = riesgos.filter(({ nivel }) => nivel === Nivel_Riesgo).map(({ alumno }) => alumno.Nombre_Completo);
    if (!nombres.length) return [];
    const cuantos = contar(nombres.length, 'alumno está', 'alumnos están');
    return {
      Nivel_Riesgo,
      Mensaje_Alerta: `**${cuantos} en riesgo ${palabra}** de abandonar la escuela: ${enumerar(nombres)}. [Ver seguimiento](${DONDE[quien.portal]})`,
    };
  });
}
