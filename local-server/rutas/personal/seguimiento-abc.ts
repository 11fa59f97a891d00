/*
 * Serves the early-warning pages for staff and two routes for the student himself. Reading goes
 * from the store through enOrden or riesgoDe to a view, and debts are cut out of the list and the
 * profile for roles that may not see money. Writing checks the request first and then hands over
 * to the risk store. Saved settings wait for a run of the engine, while interventions show in the
 * next answer. An intervention can be followed up or closed only while it is active.
 */
import { sumar } from '../../agrupar';
import type { Area } from '../../area';
import { veDinero } from '../../modelo/permisos';
import type { AjustesDeRiesgo, Intervencion } from '../../modelo/riesgo';
import type { Alumno, Rol } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { ajustesDe } from '../../tienda/riesgo/ajustes';
import {
  ESTADO_DE_RESULTADO,
  esActiva,
  intervencionesDe,
  intervenir,
  pedirApoyo,
  seguirIntervencion,
} from '../../tienda/riesgo/intervenciones';
import { ejecucionesDe, ejecutarMotor, recalcular } from '../../tienda/riesgo/motor';
import { evaluarRiesgos, type Riesgo, riesgoDe } from '../../tienda/riesgo/riesgo';
import type { Tienda } from '../../tienda/tienda';
import {
  vistaAjustes,
  vistaAlumnoEnRiesgo,
  vistaEjecucion,
  vistaPerfilDeRiesgo,
  vistaRiesgoPropio,
  vistaTablero,
} from '../../vistas/personal/riesgo';
import { deLaClasePedida, diaDe, exigir, exigirRegla, idDe, leerAlumno, leerAlumnos, textoDe } from '../leer';

/** Leaves out how much a family owes for who may not see money. That it adds to the risk, everybody here may know. */
const sinMontos = <Vista extends { Monto_Deuda: number }>(rol: Rol, { Monto_Deuda, ...vista }: Vista) => ({
  ...vista,
  ...(veDinero(rol) && { Monto_Deuda }),
});

/**
 * Taken from the parameter of deLaClasePedida, so that the filters here keep the shape which that
 * function reads.
 */
type Filtros = Parameters<typeof deLaClasePedida>[0];

/** Lists who is in no class while staff see to him, or should. His last class finds him. */
function sinClase(tienda: Tienda, filtros: Filtros): Alumno[] {
  const esPedido = deLaClasePedida(filtros);
  // Goes through the whole store for those with no class and at least one active intervention.
  // enOrden joins them to leerAlumnos without removing duplicates, so a student must not be in
  // both lists.
  return [...tienda.alumnos.values()].filter(
    (uno) => uno.Estado_Alu === 'Huerfano' && esPedido(uno) && intervencionesDe(tienda, uno).some(esActiva),
  );
}

/** Lists students by their risk, the worst first. */
const enOrden = (tienda: Tienda, filtros: Filtros = {}) =>
  evaluarRiesgos(tienda, [...leerAlumnos(tienda, filtros), ...sinClase(tienda, filtros)]).sort(
    (uno, otro) =>
      otro.score - uno.score || uno.alumno.Nombre_Completo.localeCompare(otro.alumno.Nombre_Completo, 'es'),
  );

/** Gives what comes before the score: a call for help, then a follow-up whose day has come. */
const urgencia = ({ pideApoyo, tocaSeguir }: Riesgo): number => (pideApoyo ? 2 : Number(tocaSeguir));

/**
 * Maps a field of the request to the words for its message and its lowest and highest value. Both
 * ends are allowed: 180 days pass, 181 do not.
 */
const LIMITES: Record<string, [campo: string, desde: number, hasta: number]> = {
  diasAnalisis: ['Los días de análisis', 7, 180],
  faltasConsecUmbral: ['Las faltas consecutivas', 1, 30],
  montoDeudaUmbral: ['El monto de deuda', 0, 1_000_000],
  diasAusenteUmbral: ['Los días de inasistencia', 1, 60],
};

function leerAjustes(cuerpo: Record<string, unknown>): AjustesDeRiesgo {
  // A missing or null field becomes NaN instead of 0. NaN fails each comparison below, so a
  // forgotten field is refused and not stored as zero.
  const cifra = (nombre: string) => Number(cuerpo[nombre] ?? Number.NaN);
  const pesos = {
    plantel: cifra('pesoAsisPlantel'),
    clases: cifra('pesoAsisClases'),
    calificaciones: cifra('pesoCal'),
    reprobadas: cifra('pesoMatRep'),
    deuda: cifra('pesoDeuda'),
    conducta: cifra('pesoInc'),
  };
  // The comparison is exact: 40, 30, 20, 10, 0 and 0 pass, while a sum of 99 or 101 does not. One
  // missing weight makes the sum NaN, which is refused too.
  exigir(sumar(Object.values(pesos), (peso) => peso) === 100, 'Los pesos deben sumar 100%.');
  for (const [nombre, [campo, desde, hasta]] of Object.entries(LIMITES))
    exigir(cifra(nombre) >= desde && cifra(nombre) <= hasta, `${campo} deben estar entre ${desde} y ${hasta}.`);
  return {
    pesos,
    diasAnalisis: cifra('diasAnalisis'),
    faltasSeguidas: cifra('faltasConsecUmbral'),
    deuda: cifra('montoDeudaUmbral'),
    diasSinAsistir: cifra('diasAusenteUmbral'),
  };
}

/**
 * Finds an intervention that may still be changed. Following up and closing both come through
 * here, so a closed one is refused before anything is written to it.
 */
function leerIntervencion(tienda: Tienda, id: string): Intervencion {
  const intervencion = tienda.intervenciones.find(({ Id }) => Id === idDe(id));
  if (!intervencion) throw new Rechazo('NO_ENCONTRADO', 'La intervención no existe.');
  exigirRegla(esActiva(intervencion), 'La intervención ya está cerrada.');
  return intervencion;
}

/** Early warning: who may drop out, and what is done about it. */
export const seguimientoAbc: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/ews/dashboard', 'personal:seguimiento_abc_dashboard', () =>
    datos(vistaTablero(tienda, enOrden(tienda))),
  );
  // With top=5 the first five runs are given. Without top the number is NaN, which turns into
  // undefined, and slice then gives the whole list.
  ruta('GET', '/api/ews/ejecuciones', 'personal:seguimiento_abc_dashboard', ({ consulta }) =>
    datos(
      ejecucionesDe(tienda)
        .slice(0, Number(consulta.top) || undefined)
        .map(vistaEjecucion),
    ),
  );
  ruta('POST', '/api/ews/motor/ejecutar', 'personal:seguimiento_abc_dashboard', async ({ quien }) => {
    const { procesados, altos, criticos } = await ejecutarMotor(tienda, quien.persona.Nombre_Completo);
    return datos({ resumen: { alumnos_procesados: procesados, riesgo_alto: altos, riesgo_critico: criticos } });
  });

  ruta('GET', '/api/ews/config', 'personal:seguimiento_abc_config', () =>
    datos(vistaAjustes(ajustesDe(tienda).guardados)),
  );
  ruta('PUT', '/api/ews/config', 'personal:seguimiento_abc_config', ({ cuerpo }) => {
    // Replaces the saved settings as a whole, and only after leerAjustes has accepted them; a
    // refused request leaves the earlier ones standing.
    ajustesDe(tienda).guardados = leerAjustes(cuerpo);
    return exito('Configuración guardada.');
  });

  ruta('GET', '/api/ews/alumnos', 'personal:seguimiento_abc_alumnos', ({ quien, consulta }) => {
    const { idGrado: grado, idGrupo: grupo, idTurno: turno, nivel, soloSinAtencion } = consulta;
    // An empty level lets all levels through, and only the text "1" restricts the list to those
    // without attention.
    const hallados = enOrden(tienda, { grado, grupo, turno }).filter(
      (riesgo) => (!nivel || riesgo.nivel === nivel) && (soloSinAtencion !== '1' || riesgo.sinAtencion),
    );
    // The sort is stable, so students of equal urgency keep the order by score from enOrden.
    // Someone who asks for help with a score of 20 comes before someone with 90 who does not.
    if (soloSinAtencion === '1') hallados.sort((uno, otro) => urgencia(otro) - urgencia(uno));
    // Pages count from 1: page 2 of 25 takes positions 25 to 49. The total is that of the filtered
    // list, not of the page.
    const [pagina, registros] = [Number(consulta.pagina) || 1, Number(consulta.registrosPag) || 25];
    return datos({
      totalRegistros: hallados.length,
      alumnos: hallados
        .slice((pagina - 1) * registros, pagina * registros)
        .map((riesgo) => sinMontos(quien.persona.Id_ROL, vistaAlumnoEnRiesgo(tienda, riesgo))),
    });
  });

  ruta('GET', '/api/ews/alumno/:id/perfil', 'personal:seguimiento_abc_alumnos', ({ quien, params }) => {
    // Looks in the same map as sinClase, so the profile of a listed student without a class opens
    // as well.
    const alumno = tienda.alumnos.get(idDe(params.id));
    if (!alumno) throw new Rechazo('NO_ENCONTRADO', 'El alumno no existe en el plantel.');
    // Only perfil carries the amount owed, so it is taken apart for sinMontos and the rest goes
    // out unchanged.
    const { perfil, ...seguimiento } = vistaPerfilDeRiesgo(tienda, riesgoDe(tienda, alumno));
    return datos({ perfil: sinMontos(quien.persona.Id_ROL, perfil), ...seguimiento });
  });
  ruta('POST', '/api/ews/alumno/:id/recalcular', 'personal:seguimiento_abc_alumnos', ({ params }) => {
    recalcular(tienda, leerAlumno(tienda, params.id));
    return exito('Score recalculado.');
  });

  ruta('POST', '/api/ews/intervencion', 'personal:seguimiento_abc_alumnos', ({ cuerpo }) => {
    exigir(cuerpo.motivoIntervencion, 'El motivo es obligatorio.');
    intervenir(tienda, leerAlumno(tienda, cuerpo.idAlumnado), {
      Tipo_Intervencion: textoDe(cuerpo.tipoIntervencion, 'OTRO'),
      Motivo_Intervencion: String(cuerpo.motivoIntervencion),
      Descripcion_Accion: textoDe(cuerpo.descripcionAccion) || null,
      proximaFecha: diaDe(cuerpo.fechaSeguimientoProg),
    });
    return exito('Intervención registrada.');
  });
  ruta('POST', '/api/ews/intervencion/:Id/seguimiento', 'personal:seguimiento_abc_alumnos', ({ params, cuerpo }) => {
    exigir(cuerpo.descripcion, 'La descripción es obligatoria.');
    seguirIntervencion(tienda, leerIntervencion(tienda, params.Id), {
      descripcion: String(cuerpo.descripcion),
      avance: textoDe(cuerpo.avanceObservado),
      proximaFecha: diaDe(cuerpo.proximaFecha),
    });
    return exito('Seguimiento registrado.');
  });
  ruta('PUT', '/api/ews/intervencion/:Id/cerrar', 'personal:seguimiento_abc_alumnos', ({ params, cuerpo }) => {
    const Resultado_Final = textoDe(cuerpo.resultadoFinal);
    // An unknown or empty result finds no state and is refused below, before the intervention is
    // even looked up. DESERTO, for instance, gives ABANDONADA.
    const Estado = ESTADO_DE_RESULTADO[Resultado_Final];
    exigir(Estado, 'Indica qué resultado tuvo la intervención.');
    const observacionesCierre = textoDe(cuerpo.observacionesCierre) || null;
    // State, result and remark are set together. The new state is what makes a second closing
    // fail.
    Object.assign(leerIntervencion(tienda, params.Id), { Estado, Resultado_Final, observacionesCierre });
    return exito('Intervención cerrada.');
  });

  // The student comes from the session and not from the request, so he reads only his own risk.
  // The view goes out bare, without the wrapping by datos.
  ruta('GET', '/api/asistencia-movil/ews-status', 'alumno', ({ quien }) =>
    vistaRiesgoPropio(riesgoDe(tienda, quien.persona)),
  );
  ruta('POST', '/api/alumno/ews/solicitar-intervencion', 'alumno', ({ quien, cuerpo }) => {
    exigir(textoDe(cuerpo.motivo), 'Describe qué apoyo necesitas.');
    pedirApoyo(tienda, quien.persona, textoDe(cuerpo.motivo));
    return exito('Tu solicitud fue registrada.');
  });
};
