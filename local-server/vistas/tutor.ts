import type { Acceso } from '../modelo/asistencia';
import { type Alumno, nombreDeTutor, type Tutor } from '../modelo/tipos';
import { sumarDias } from '../reloj';
import { accesoDe } from '../tienda/asistencia/asistencia';
import { type DiaEnPuerta, diasEnPuerta, jornadaDe } from '../tienda/asistencia/jornada';
import type { Tienda } from '../tienda/tienda';
import { sinClasesHoy } from './calendario';
import { nombresDeClase } from './clase';
import { bajo } from './nombres';
import { contar, desde, enClases, enPuerta, MES, SEMANA } from './personal/tablero';

export function vistaHijo(tienda: Tienda, hijo: Alumno) {
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, hijo);
  return {
    id: hijo.Id_Alumnado,
    nombre: hijo.Nombre_Completo,
    nroControl: hijo.Nro_de_Control,
    curp: hijo.CURP,
    grado: NomGrado,
    grupo: Grupo,
    turno: Turno,
  };
}

const vistaPaso = (estado: string, acceso: Acceso | null) => ({
  ...bajo(estado, 'Edo_de_asistencia', 'Estado'),
  ...bajo(acceso?.Hora_ingreso ?? null, 'Hra_Entrada', 'Hora_ingreso', 'HoraEntrada'),
  ...bajo(acceso?.Hora_salida ?? null, 'Hra_Salida', 'Hora_salida', 'HoraSalida'),
});

/** Gives today's passage at the gate, or nothing while there is none. Who comes on a day without school has one, too. */
function vistaHoy(tienda: Tienda, hijo: Alumno) {
  const hoy = tienda.reloj.hoy();
  const paso = accesoDe(tienda, hijo, hoy);
  const sinEscuela = { estado: paso?.Hora_ingreso && paso.Edo_de_asistencia, acceso: paso };
  const { estado, acceso } = jornadaDe(tienda, hijo, hoy) ?? sinEscuela;
  return estado && estado !== 'PENDIENTE' ? vistaPaso(estado, acceso) : null;
}

const vistaMovimiento = ({ fecha, estado, acceso }: DiaEnPuerta) => ({
  ...vistaPaso(estado, acceso),
  ...bajo(fecha, 'Fecha', 'Fech_Asis'),
  Tipo: 'Plantel',
});

/** Gives attendance of a month and a week. Who had no school yet has no share of it. */
function vistaAsistencia(tienda: Tienda, dias: ReturnType<typeof enPuerta>) {
  const parte = (suyos: typeof dias) => ({ porcentaje: suyos.length ? contar(suyos).asistencia : null });
  return { mes: parte(dias), semana: parte(desde(dias, sumarDias(tienda.reloj.hoy(), 1 - SEMANA))) };
}

const MOVIMIENTOS = 10;

export function vistaPanel(tienda: Tienda, hijo: Alumno, tutor: Tutor) {
  const mes = tienda.reloj.ultimosDias(MES);
  const clases = enClases(tienda, [hijo], mes);
  const deHoy = contar(desde(clases, tienda.reloj.hoy()));
  return {
    success: true,
    sinClases: sinClasesHoy(tienda, hijo),
    alumno: { ...vistaHijo(tienda, hijo), tutor: nombreDeTutor(tutor) },
    asistencia: {
      plantel: { ...vistaAsistencia(tienda, enPuerta(tienda, [hijo], mes)), hoy: vistaHoy(tienda, hijo) },
      clases: {
        ...vistaAsistencia(tienda, clases),
        hoy: { clasesAsistidas: deHoy.asistencias, totalClases: deHoy.total },
      },
    },
    ultimosMovimientos: diasEnPuerta(tienda, [hijo], mes).slice(-MOVIMIENTOS).reverse().map(vistaMovimiento),
  };
}

/** Counts how often a child came late to school this month, or not at all. */
export function vistaFaltas(tienda: Tienda, hijo: Alumno) {
  const dias = diasEnPuerta(tienda, [hijo], tienda.reloj.ultimosDias(MES));
  const con = (buscado: string) => dias.filter(({ estado }) => estado === buscado).length;
  return { Retardos_Mes: con('RETARDO'), Faltas_Mes: con('FALTA') };
}
