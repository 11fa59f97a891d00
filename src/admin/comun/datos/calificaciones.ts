import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';
import { alCargar } from './leer';

const leerEstadisticas = ({ resumen, mejoresPromedios, masReprobados }: Registro) => {
  const totales = registroDe(resumen);
  const porMateria = (lista: unknown, campo: string) =>
    listaDe(lista, (una) => ({ materia: texto(una, 'Materia') || 'N/A', valor: numero(una, campo) }));
  return {
    /** The period whose grades these are, where the server names it. */
    periodo: texto(totales, 'Periodo'),
    calificados: numero(totales, 'Alumnos_Calificados'),
    alumnos: numero(totales, 'Total_Alumnos'),
    /** From 0 to 10; missing, or a zero, where no grade has been given. */
    promedio: numero(totales, 'Promedio_General'),
    reprobados: numero(totales, 'Total_Reprobados'),
    /** Per cent. */
    asistencia: numero(totales, 'Promedio_Asistencia'),
    mejoresPromedios: porMateria(mejoresPromedios, 'Promedio'),
    masReprobados: porMateria(masReprobados, 'Reprobados'),
  };
};

export type EstadisticasDeCalificaciones = ReturnType<typeof leerEstadisticas>;

/** Asks how the school's students do in the last period that has grades. */
export const pedirEstadisticasDeCalificaciones = () =>
  alCargar(pedir('/api/calificaciones/dashboard/stats', { leer: ({ data }) => leerEstadisticas(registroDe(data)) }));
