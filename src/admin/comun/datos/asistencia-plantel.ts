// Attendance at the school's gates.
import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';

const RAIZ = '/api/asistencia-plantel';

const cuenta = (crudo: Registro, campo: string) => numero(crudo, campo) ?? 0;

export const pedirIngreso = () =>
  pedir(`${RAIZ}/ingresaron`, {
    leer: ({ data }) => {
      const crudo = registroDe(data);
      return { porcentaje: cuenta(crudo, 'PorcentajeIngreso'), mensaje: texto(crudo, 'Mensaje') };
    },
    siSeNiega: 'No se pudo cargar el ingreso del día.',
  });

const leerCifras = (crudo: Registro) => ({
  puntuales: cuenta(crudo, 'Puntuales'),
  conRetraso: cuenta(crudo, 'ConRetraso'),
  faltaron: cuenta(crudo, 'Faltaron'),
});

export type CifrasDePlantel = ReturnType<typeof leerCifras>;

/** Asks for the day's figures. Once somebody has filtered, every filter goes along, also those that are empty. */
export function pedirCifras(filtros: Datos): Promise<CifrasDePlantel> {
  const consulta = String(new URLSearchParams(filtros));
  return pedir(`${RAIZ}/kpi${consulta && `?${consulta}`}`, { leer: ({ data }) => leerCifras(registroDe(data)) });
}

export const pedirTurnos = () =>
  pedir(`${RAIZ}/asistencia-turno`, {
    leer: ({ data }) =>
      listaDe(data, (crudo) => ({ nombre: texto(crudo, 'Turno'), valor: cuenta(crudo, 'TotalAsistencias') })),
    siSeNiega: 'No se pudo cargar la asistencia por turno.',
  });

export const pedirTendencia = () =>
  pedir(`${RAIZ}/tendencia-7dias`, {
    leer: ({ data }) =>
      listaDe(data, (crudo) => ({
        dia: texto(crudo, 'FechaG').slice(0, 5),
        presentes: cuenta(crudo, 'Presentes'),
        faltas: cuenta(crudo, 'Faltas'),
      })),
    siSeNiega: 'No se pudo cargar la tendencia semanal.',
  });

export type Periodo = 'Semana' | 'Mes';

export const pedirGrupos = (periodo: Periodo) =>
  pedir(`${RAIZ}/grupos`, {
    filtros: { periodo },
    leer: ({ data }) =>
      listaDe(data, (crudo) => ({
        nombre: texto(crudo, 'GrupoCompleto', 'Grupo') || 'Grupo',
        asistio: cuenta(crudo, 'TotalAsistio'),
        falto: cuenta(crudo, 'TotalFalto'),
      })),
    siSeNiega: 'No se pudo cargar la asistencia por grupo.',
  });
