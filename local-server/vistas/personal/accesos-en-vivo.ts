import type { Alumno } from '../../modelo/tipos';
import { diaSemana } from '../../reloj';
import { TODO_HOY } from '../../tienda/ambito';
import { loQueSaben, seEnteran } from '../../tienda/asistencia/avisos-del-dia';
import { type Paso, pasosDelDia, type TipoDePaso } from '../../tienda/asistencia/puerta';
import { familiaConCuenta } from '../../tienda/avisos/mensajes';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { gradoYGrupo } from '../recuentos';
import { vistaApoyo } from './monitoreo-puerta';

interface Categoria {
  label: string;
  severidad: 'critical' | 'warning' | 'info';
  icono: string;
  color: string;
}

/** Categories of events. What a teacher notes in place of the gate has none. */
export const CATEGORIAS: Partial<Record<TipoDePaso, Categoria>> = {
  FALTA: { label: 'Falta', severidad: 'critical', icono: 'error', color: '#b91c1c' },
  ACCESO_DENEGADO: { label: 'Acceso denegado', severidad: 'critical', icono: 'block', color: '#7e22ce' },
  RETARDO: { label: 'Retardo', severidad: 'warning', icono: 'schedule', color: '#b45309' },
  SALIDA_ANTICIPADA: { label: 'Salida anticipada', severidad: 'warning', icono: 'timer', color: '#a16207' },
  ENTRADA: { label: 'Entrada', severidad: 'info', icono: 'login', color: '#15803d' },
  SALIDA: { label: 'Salida', severidad: 'info', icono: 'logout', color: '#1d4ed8' },
};

export const severidadDe = ({ tipo }: Paso) => CATEGORIAS[tipo]?.severidad ?? 'info';

/** Tells whether the guardians know of it. Nobody is told that a code was not read. */
function avisoDe(tienda: Tienda, { tipo, alumno }: Paso, sabido: ReturnType<typeof loQueSaben>) {
  if (tipo === 'ACCESO_DENEGADO' || !tienda.tutoresDe(alumno.Id_Alumnado).length) return null;
  if (tipo !== 'FALTA') return familiaConCuenta(tienda, alumno) ? 'Enviada' : null;
  return sabido.get(alumno.Id_Alumnado) === 'FALTA' && seEnteran(tienda, alumno) ? 'Enviada' : 'Pendiente';
}

export function vistaPasos(tienda: Tienda, pasos: Paso[]) {
  const sabido = loQueSaben(tienda, tienda.reloj.hoy());
  return pasos.map((paso) => ({
    Nombre_Alumno: paso.alumno.Nombre_Completo,
    Nro_de_Control: paso.alumno.Nro_de_Control,
    ...gradoYGrupo(tienda, paso.alumno),
    Turno: nombresDeClase(tienda, paso.alumno).Turno,
    Tipo_Movimiento: paso.tipo,
    Detalle_Movimiento: paso.detalle,
    Hora: paso.hora,
    Estado_Notificacion: avisoDe(tienda, paso, sabido),
    categoria: CATEGORIAS[paso.tipo],
  }));
}

const contar = (pasos: Paso[]) => ({
  total: pasos.length,
  criticas: pasos.filter((paso) => severidadDe(paso) === 'critical').length,
  advertencia: pasos.filter((paso) => severidadDe(paso) === 'warning').length,
});

/** Counts the gate's events. Who is at school is counted as monitoring does. */
export function vistaCifras(tienda: Tienda, pasos: Paso[]) {
  const sabido = loQueSaben(tienda, tienda.reloj.hoy());
  const { Alumnos_En_Plantel, Retardos_Puerta } = vistaApoyo(tienda, TODO_HOY).resumen;
  return {
    alertas: {
      ...contar(pasos),
      pendientesEnvio: pasos.filter((paso) => paso.tipo === 'FALTA' && avisoDe(tienda, paso, sabido) === 'Pendiente')
        .length,
    },
    plantel: { sinSalida: Alumnos_En_Plantel, conRetraso: Retardos_Puerta },
  };
}

const GRIS = '#6b7280';

/** Counts the events of each type, the most frequent first. */
export const vistaPorTipo = (pasos: Paso[]) =>
  [...new Set(pasos.map(({ tipo }) => tipo))]
    .map((tipo) => ({
      label: CATEGORIAS[tipo]?.label ?? tipo,
      total: pasos.filter((paso) => paso.tipo === tipo).length,
      color: CATEGORIAS[tipo]?.color ?? GRIS,
    }))
    .sort((uno, otro) => otro.total - uno.total);

const SEMANA = 7;

export const vistaTendencia = (tienda: Tienda, alumnos: Alumno[]) =>
  tienda.reloj.ultimosDias(SEMANA).map((fecha) => {
    const { total, criticas, advertencia } = contar(pasosDelDia(tienda, alumnos, fecha));
    return { DiaSemana: diaSemana(fecha), Criticas: criticas, Advertencias: advertencia, Total: total };
  });
