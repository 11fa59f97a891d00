/*
 * Manages the school cycles: listing them with their periods, and creating, editing, deleting and
 * switching them. Creating and editing share `leerCuerpo` for the fields and `exigirNombrePropio`
 * for the name, and both finish checking before the store changes. Deleting first asks
 * `loQueTiene` whether other records still point to the cycle. The three switching routes end in
 * `activar`. Cycles are changed in place within `tienda.ciclos`, so whoever holds one sees the
 * change.
 */
import { mismoTexto } from '../../../src/runtime/formato/busqueda';
import { formatearFecha } from '../../../src/runtime/formato/fecha';
import type { Area } from '../../area';
import type { Ciclo } from '../../modelo/horarios';
import { datos, exito, Rechazo } from '../../respuestas';
import { libroDe } from '../../tienda/cobranza/libro';
import type { Tienda } from '../../tienda/tienda';
import { bajo } from '../../vistas/nombres';
import { vistaCiclo } from '../../vistas/personal/ciclos';
import { diaDe, exigir, textoDe } from '../leer';

/**
 * Reads the complete set of editable fields, for editing as well as creating. An optional field
 * left out of an edit therefore goes back to its default: without `cantidad_periodos`, or with 0,
 * a cycle gets 3.
 */
function leerCuerpo(cuerpo: Record<string, unknown>) {
  const [Fecha_Inicio, Fecha_Fin] = [diaDe(cuerpo.fecha_inicio), diaDe(cuerpo.fecha_fin)];
  const Nombre_Ciclo = textoDe(cuerpo.nombre_ciclo);
  exigir(Nombre_Ciclo && Fecha_Inicio && Fecha_Fin, 'Faltan el nombre o las fechas del ciclo.');
  // Days are compared as text, which works for year-month-day. A cycle that starts and ends on the
  // same day is refused too.
  exigir(Fecha_Inicio < Fecha_Fin, 'El ciclo termina antes de empezar.');
  return {
    Nombre_Ciclo,
    Fecha_Inicio,
    Fecha_Fin,
    Fecha_Inicio_Inscripciones: diaDe(cuerpo.fecha_inicio_inscripciones),
    Fecha_Fin_Inscripciones: diaDe(cuerpo.fecha_fin_inscripciones),
    Descripcion: textoDe(cuerpo.descripcion),
    Cantidad_Periodos: Number(cuerpo.cantidad_periodos) || 3,
    Nivel_Educativo: textoDe(cuerpo.nivel_educativo, 'AMBOS'),
  };
}

/** Refuses a new name that another cycle has: people choose a cycle by it. */
function exigirNombrePropio({ ciclos }: Tienda, { Nombre_Ciclo }: Pick<Ciclo, 'Nombre_Ciclo'>, suyo?: Ciclo) {
  const otro = ciclos.find((uno) => uno !== suyo && mismoTexto(uno.Nombre_Ciclo, Nombre_Ciclo));
  // A cycle that keeps its name exactly passes even if a twin exists, so its other fields can
  // still be corrected. `suyo` is absent when creating, and then every match is refused.
  if (!otro || suyo?.Nombre_Ciclo === Nombre_Ciclo) return;
  const fechas = `del ${formatearFecha(otro.Fecha_Inicio)} al ${formatearFecha(otro.Fecha_Fin)}`;
  throw new Rechazo('CONFLICTO', `Ya hay un ciclo con ese nombre, ${fechas}.`);
}

/** Names the records that would be left without their cycle. */
function loQueTiene(tienda: Tienda, { Id_Ciclo }: Ciclo): string | undefined {
  const esSuyo = (uno: { Id_Ciclo: string }) => uno.Id_Ciclo === Id_Ciclo;
  const { cargos, conceptosCiclo } = libroDe(tienda);
  // The keys go into the refusal as they stand, and their order decides which is named: a cycle
  // with both periods and charges is said to have `períodos`.
  const cosas = {
    períodos: tienda.periodos.some(esSuyo),
    asignaciones: [...tienda.asignaciones.values()].some(({ Periodo_Escolar }) => Periodo_Escolar === Id_Ciclo),
    cargos: cargos.some(esSuyo),
    'conceptos asignados': [...conceptosCiclo.values()].some(esSuyo),
    eventos: tienda.eventosCalendario.some(esSuyo),
  };
  return Object.entries(cosas).find(([, hay]) => hay)?.[0];
}

/** The school cycles. Two pages switch them on and off, each at its own address. */
export const ciclos: Area = ({ ruta, tienda }) => {
  function leerCiclo(id: string): Ciclo {
    const ciclo = tienda.ciclos.find(({ Id_Ciclo }) => Id_Ciclo === id.trim());
    if (!ciclo) throw new Rechazo('NO_ENCONTRADO', 'Este ciclo ya no existe.');
    return ciclo;
  }

  // A closed cycle can be switched neither on nor off. Other cycles are left as they are, so
  // several may have `Es_Activo` at once.
  function activar(id: string, Es_Activo: boolean) {
    const ciclo = leerCiclo(id);
    if (ciclo.Cerrado) throw new Rechazo('CONFLICTO', `${ciclo.Nombre_Ciclo} está cerrado.`);
    ciclo.Es_Activo = Es_Activo;
    return exito(Es_Activo ? 'Ciclo activado' : 'Ciclo desactivado');
  }

  ruta('GET', '/api/ciclos-escolares', 'personal', () => datos(tienda.ciclos.map((uno) => vistaCiclo(tienda, uno))));
  // Leaves out inactive cycles just for `activo=true`; any other value, or none, lists them all.
  ruta('GET', '/api/calendario-escolar/ciclos', 'personal', ({ consulta }) =>
    datos(
      tienda.ciclos
        .filter(({ Es_Activo }) => Es_Activo || consulta.activo !== 'true')
        .map((uno) => vistaCiclo(tienda, uno)),
    ),
  );
  ruta('GET', '/api/ciclos-escolares/:id/periodos', 'personal', ({ params }) => {
    const { Id_Ciclo } = leerCiclo(params.id);
    // `filter` makes a new array, so the sorting below does not reorder `tienda.periodos`.
    const suyos = tienda.periodos.filter((uno) => uno.Id_Ciclo === Id_Ciclo);
    return datos(
      suyos
        .sort((uno, otro) => uno.Numero_Periodo - otro.Numero_Periodo)
        .map(({ Nombre, ...periodo }) => ({ ...periodo, ...bajo(Nombre, 'Nombre', 'Nombre_Periodo') })),
    );
  });

  ruta('POST', '/api/ciclos-escolares', 'personal:ciclos_escolares', ({ cuerpo }) => {
    const nuevo = leerCuerpo(cuerpo);
    exigirNombrePropio(tienda, nuevo);
    // A new cycle starts switched off, so creating next year's does not disturb the present one.
    tienda.ciclos.push({ Id_Ciclo: `C${tienda.nuevoId()}`, ...nuevo, Es_Activo: false, Cerrado: false });
    return exito('Ciclo creado');
  });
  ruta('PUT', '/api/ciclos-escolares/:id', 'personal:ciclos_escolares', ({ params, cuerpo }) => {
    const [ciclo, cambiado] = [leerCiclo(params.id), leerCuerpo(cuerpo)];
    exigirNombrePropio(tienda, cambiado, ciclo);
    // `cambiado` has no `Id_Ciclo`, `Es_Activo` or `Cerrado`, so an edit keeps all three, and
    // records that refer to the cycle still find it.
    Object.assign(ciclo, cambiado);
    return exito('Ciclo actualizado');
  });
  ruta('DELETE', '/api/ciclos-escolares/:id', 'personal:ciclos_escolares', ({ params }) => {
    const ciclo = leerCiclo(params.id);
    const tiene = loQueTiene(tienda, ciclo);
    if (tiene) throw new Rechazo('CONFLICTO', `${ciclo.Nombre_Ciclo} tiene ${tiene}: no se puede eliminar.`);
    // The index cannot be -1, since `leerCiclo` took the cycle from this same array.
    tienda.ciclos.splice(tienda.ciclos.indexOf(ciclo), 1);
    return exito('Ciclo eliminado');
  });

  ruta('PUT', '/api/ciclos-escolares/:id/activar', 'personal:ciclos_escolares', ({ params }) =>
    activar(params.id, true),
  );
  ruta('PUT', '/api/ciclos-escolares/:id/desactivar', 'personal:ciclos_escolares', ({ params }) =>
    activar(params.id, false),
  );
  // The body must hold a real `true`; the text `"true"` or a missing field switches the cycle off.
  ruta('PUT', '/api/calendario-escolar/ciclos/:id/activar', 'personal:calendario', ({ params, cuerpo }) =>
    activar(params.id, cuerpo.Es_Activo === true),
  );
};
