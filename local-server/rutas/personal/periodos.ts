/*
 * Creates evaluation periods, changes their state and shows how students do in them. A new period
 * is first built whole from the body, with blanks where something is missing, and its state is
 * worked out from its dates and today. Then it is checked by itself and against its cycle, and
 * only after that does it enter the store.
 */
import type { Area } from '../../area';
import { ESTADOS_DE_PERIODO, type Periodo } from '../../modelo/horarios';
import { datos, exito, Rechazo } from '../../respuestas';
import { estadoInicial } from '../../tienda/periodos';
import { vistaRendimiento } from '../../vistas/rendimiento';
import { diaDe, exigir, idDe, leerAlumnos, textoDe } from '../leer';

/** Reads a field of a body, which spells it in one of two ways, or in both. */
const leerDe =
  (cuerpo: Record<string, unknown>) =>
  (...nombres: string[]) =>
    textoDe(nombres.map((nombre) => cuerpo[nombre]).find((valor) => textoDe(valor)));

/** The cycles' evaluation periods, and how students do in them, as the staff see it. */
export const periodos: Area = ({ ruta, tienda }) => {
  /** Refuses with the reason behind the message. */
  const negar = (message: string, detail: string) => new Rechazo('CONFLICTO', message, { detail });

  function revisarEnSuCiclo({ Id_Ciclo, Numero_Periodo, Fecha_Inicio, Fecha_Fin }: Periodo) {
    const ciclo = tienda.ciclos.find((uno) => uno.Id_Ciclo === Id_Ciclo);
    if (!ciclo) throw new Rechazo('NO_ENCONTRADO', 'Este ciclo ya no existe.');
    // A number is unique within its cycle only, so period 1 can exist once in every cycle.
    const mismo = tienda.periodos.find((uno) => uno.Id_Ciclo === Id_Ciclo && uno.Numero_Periodo === Numero_Periodo);
    if (mismo) throw negar(`El período ${Numero_Periodo} ya existe`, mismo.Nombre);
    // The cycle's own first and last days are allowed. In a cycle from 2026-08-31 to 2027-07-15, a
    // period may start on 2026-08-31, but one that ends on 2027-07-16 is refused.
    if (Fecha_Inicio < ciclo.Fecha_Inicio || ciclo.Fecha_Fin < Fecha_Fin)
      throw negar('El período queda fuera de su ciclo', `${ciclo.Fecha_Inicio} a ${ciclo.Fecha_Fin}`);
  }

  ruta('POST', '/api/calificaciones/periodos', ['personal:calificaciones', 'personal:ciclos_escolares'], (peticion) => {
    // Of the two spellings, the first that isn't blank counts.
    const leer = leerDe(peticion.cuerpo);
    // The state is left out because it depends on the other fields. A missing start or end becomes
    // an empty text for the checks below to refuse, and a missing weight counts as 100.
    const nuevo: Omit<Periodo, 'Estado'> = {
      Id_Periodo: tienda.nuevoId(),
      Id_Ciclo: leer('idCiclo', 'id_ciclo'),
      Id_Tipo_Periodo: Number(leer('idTipoPeriodo', 'id_tipo_periodo')),
      Numero_Periodo: Number(leer('numeroPeriodo', 'numero_periodo')),
      Nombre: leer('nombre'),
      Fecha_Inicio: diaDe(leer('fechaInicio', 'fecha_inicio')) ?? '',
      Fecha_Fin: diaDe(leer('fechaFin', 'fecha_fin')) ?? '',
      Fecha_Limite_Captura: diaDe(leer('fechaLimiteCaptura', 'fecha_limite_captura')),
      Peso_Promedio: Number(leer('pesoProm', 'peso_promedio') || 100),
    };
    const periodo: Periodo = { ...nuevo, Estado: estadoInicial(nuevo, tienda.reloj.hoy()) };
    // A number that can't be read is NaN, which is not >= 1 and so is refused here too.
    exigir(periodo.Nombre && periodo.Numero_Periodo >= 1, 'Faltan el nombre o el número del período.');
    exigir(tienda.tiposPeriodo.has(periodo.Id_Tipo_Periodo), 'Este tipo de período no existe.');
    // Also catches missing dates: an empty start is falsy, and no start comes before an empty end.
    // A period that starts and ends on the same day is refused as well.
    exigir(periodo.Fecha_Inicio && periodo.Fecha_Inicio < periodo.Fecha_Fin, 'El período termina antes de empezar.');
    revisarEnSuCiclo(periodo);
    // Nothing is stored until every check has passed.
    tienda.periodos.push(periodo);
    return exito('Período creado');
  });

  ruta('PUT', '/api/calificaciones/periodos/:Id_Periodo/estado', 'personal:calificaciones', ({ params, cuerpo }) => {
    const periodo = tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === idDe(params.Id_Periodo));
    if (!periodo) throw new Rechazo('NO_ENCONTRADO', 'Este período ya no existe.');
    // Searching the known states both checks the body's value and gives it its type; anything else
    // finds nothing.
    const estado = ESTADOS_DE_PERIODO.find((uno) => uno === cuerpo.estado);
    exigir(estado, 'Este estado no existe.');
    // Changes the stored period itself, in place of the state that its dates gave it when it was
    // created.
    periodo.Estado = estado;
    return exito(`Estado de ${periodo.Nombre} actualizado`);
  });

  ruta('GET', '/api/calificaciones/dashboard/stats', ['personal:calificaciones', 'personal:dash_calificaciones'], () =>
    datos(vistaRendimiento(tienda, leerAlumnos(tienda))),
  );
};
