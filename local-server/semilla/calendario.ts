import { type Evento, type Periodo, TIPOS_DE_EVENTO, type TipoDeEvento } from '../modelo/horarios';
import type { Dia } from '../modelo/tipos';
import { fechaDe, sumarDias } from '../reloj';
import type { Tienda } from '../tienda/tienda';
import type { Plan } from './planes';

const SEMANA = 7;
const SABADO = 5;

/** Name, code, number in a cycle, months, and whether there is a final average. The first one is the school's own. */
const TIPOS = [
  ['Parcial', 'PAR', 3, 2, true],
  ['Semestral', 'SEM', 2, 6, true],
  ['Extraordinario', 'EXT', 1, 1, false],
] as const;

/** Lays the school year around today, so that today is always a school day of the active period. */
export function sembrarCalendario(tienda: Tienda, { semanas: [delCiclo, delPeriodo] }: Plan) {
  const hoy = tienda.reloj.hoy();
  const lunes = lunesDe(hoy);
  const inicios = [-delCiclo, -delPeriodo, 4].map((semanas) => sumarDias(lunes, semanas * SEMANA)) as [Dia, Dia, Dia];
  const fines = [-delPeriodo - 1, 3, 13].map((semanas) => sumarDias(lunes, semanas * SEMANA + SABADO)) as [
    Dia,
    Dia,
    Dia,
  ];

  const nombre = (desde: Dia, hasta: Dia) =>
    desde.slice(0, 4) === hasta.slice(0, 4) ? `${desde.slice(0, 4)}-A` : `${desde.slice(0, 4)}-${hasta.slice(0, 4)}`;
  const Id_Ciclo = `C${tienda.nuevoId()}`;
  tienda.cicloDeSiembra = { Id_Ciclo, Fecha_Inicio: inicios[0] };
  const comun = { Descripcion: '', Cantidad_Periodos: 3, Nivel_Educativo: 'BACHILLERATO' };
  const anterior = { Fecha_Inicio: sumarDias(inicios[0], -31 * SEMANA), Fecha_Fin: sumarDias(inicios[0], -3 * SEMANA) };
  tienda.ciclos.push(
    {
      Id_Ciclo: `C${tienda.nuevoId()}`,
      Nombre_Ciclo: `Ciclo ${nombre(anterior.Fecha_Inicio, anterior.Fecha_Fin)}`,
      ...anterior,
      Fecha_Inicio_Inscripciones: null,
      Fecha_Fin_Inscripciones: null,
      ...comun,
      Es_Activo: false,
      Cerrado: true,
    },
    {
      Id_Ciclo,
      Nombre_Ciclo: `Ciclo ${nombre(inicios[0], fines[2])}`,
      Fecha_Inicio: inicios[0],
      Fecha_Fin: fines[2],
      Fecha_Inicio_Inscripciones: sumarDias(inicios[0], -3 * SEMANA),
      Fecha_Fin_Inscripciones: sumarDias(inicios[0], -SEMANA),
      ...comun,
      Es_Activo: true,
      Cerrado: false,
    },
  );
  for (const [lugar, tipo] of TIPOS.entries()) {
    const [Nombre, Codigo, Cantidad_Por_Ciclo, Duracion_Meses, Permite_Promedio_Final] = tipo;
    const Id_Tipo_Periodo = lugar + 1;
    tienda.tiposPeriodo.set(Id_Tipo_Periodo, {
      Id_Tipo_Periodo,
      Nombre,
      Codigo,
      Cantidad_Por_Ciclo,
      Duracion_Meses,
      Permite_Promedio_Final,
      Descripcion: '',
      Es_Predeterminado: lugar === 0,
      Estado: 'ACTIVO',
    });
  }
  const estados: Periodo['Estado'][] = ['CERRADO', 'ACTIVO', 'PLANIFICADO'];
  estados.forEach((Estado, lugar) => {
    tienda.periodos.push({
      Id_Periodo: tienda.nuevoId(),
      Id_Ciclo,
      Id_Tipo_Periodo: 1,
      Numero_Periodo: lugar + 1,
      Nombre: `${['Primer', 'Segundo', 'Tercer'][lugar]} parcial`,
      Fecha_Inicio: inicios[lugar] as Dia,
      Fecha_Fin: fines[lugar] as Dia,
      Fecha_Limite_Captura: fines[lugar] as Dia,
      Peso_Promedio: [30, 30, 40][lugar] ?? 0,
      Estado,
    });
  });

  // The week's holiday lies away from today, so that there is always something to teach.
  const festivo = sumarDias(lunes, hoy < sumarDias(lunes, 3) ? 4 : 1);
  const evento = (Titulo: string, Tipo_Evento: TipoDeEvento, desde: Dia, hasta = desde) => {
    const [, Color, sinClases] = TIPOS_DE_EVENTO[Tipo_Evento];
    tienda.eventosCalendario.push({
      Id_Evento: tienda.nuevoId(),
      Id_Ciclo,
      Titulo,
      Tipo_Evento,
      Color,
      Fecha_Inicio: desde,
      Fecha_Fin: hasta,
      Descripcion: sinClases ? 'Sin clases en todo el plantel' : 'Las clases siguen en su horario',
      Afecta_Asistencia: sinClases,
      Afecta_Clases: sinClases,
      Alcance: 'TODOS',
      Id_Turno: null,
      Id_Grado: null,
    } satisfies Evento);
  };
  evento('Aniversario del plantel', 'FESTIVO', festivo);
  evento('Feria de ciencias', 'EVENTO', hoy);
  evento('Consejo técnico', 'SUSPENSION', sumarDias(lunes, -3 * SEMANA + 4));
  evento('Receso escolar', 'VACACIONES', sumarDias(fines[0], -SABADO), fines[0]);
  evento('Evaluaciones parciales', 'EXAMEN', sumarDias(lunes, 3 * SEMANA), fines[1]);
}

const lunesDe = (fecha: Dia) => sumarDias(fecha, -((fechaDe(fecha, '12:00').getDay() + 6) % 7));
