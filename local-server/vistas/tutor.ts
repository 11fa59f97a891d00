import type { Acceso } from '../modelo/asistencia';
import { type Alumno, type Dia, nombreDeTutor, type Tutor } from '../modelo/tipos';
import { hora } from '../reloj';
import { fechasDe, TODO_HOY } from '../tienda/ambito';
import { accesoDe } from '../tienda/asistencia/asistencia';
import { type DiaEnPuerta, diasEnPuerta, jornadaDe } from '../tienda/asistencia/jornada';
import { marcasEnClase } from '../tienda/asistencia/marcas-en-clase';
import type { Tienda } from '../tienda/tienda';
import { sinClasesHoy } from './calendario';
import { nombresDeClase } from './clase';
import { bajo } from './nombres';
import { contar, desde, enClases, enPuerta } from './personal/tablero';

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

/** Tells whether more than the gate misses a child today: one of its classes does, or its school day is over. */
function loEchanDeMenos(tienda: Tienda, hijo: Alumno): boolean {
  const hoy = tienda.reloj.hoy();
  if (hora(tienda.reloj.ahora()) >= (tienda.plantelDelDia(hijo, hoy)?.Hra_Salida ?? '')) return true;
  return marcasEnClase(tienda, [hijo], [hoy]).some(({ estado }) => estado === 'AUSENTE');
}

/** Days that the longest month has. */
const MES = 31;

const comienzoDelMes = ({ reloj }: Tienda): Dia => `${reloj.hoy().slice(0, 8)}01`;

/** Lists the last days, without today while the child is missed by the gate alone, and may sit in class. */
function diasQueSeSaben(tienda: Tienda, hijo: Alumno): Dia[] {
  const dias = tienda.reloj.ultimosDias(MES);
  const { estado, acceso } = jornadaDe(tienda, hijo, tienda.reloj.hoy()) ?? {};
  const loDiceLaPuerta = estado === 'FALTA' && !acceso;
  return loDiceLaPuerta && !loEchanDeMenos(tienda, hijo) ? dias.slice(0, -1) : dias;
}

/**
 * Gives today's passage at the gate, or nothing while there is none. Who comes on a day without school has one, too.
 */
function vistaHoy(tienda: Tienda, hijo: Alumno, dias: Dia[]) {
  const hoy = tienda.reloj.hoy();
  if (!dias.includes(hoy)) return null;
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

/** Gives attendance since the 1st and since Monday. Who had no school yet has no share of it. */
function vistaAsistencia(tienda: Tienda, dias: ReturnType<typeof enPuerta>) {
  const [lunes = ''] = fechasDe(tienda, { ...TODO_HOY, rango: 'semana' });
  const desdeEl = (primero: Dia) => {
    const suyos = desde(dias, primero);
    return { porcentaje: suyos.length ? contar(suyos).asistencia : null };
  };
  return { mes: desdeEl(comienzoDelMes(tienda)), semana: desdeEl(lunes) };
}

const MOVIMIENTOS = 10;

export function vistaPanel(tienda: Tienda, hijo: Alumno, tutor: Tutor) {
  const dias = diasQueSeSaben(tienda, hijo);
  const clases = enClases(tienda, [hijo], tienda.reloj.ultimosDias(MES));
  const deHoy = contar(desde(clases, tienda.reloj.hoy()));
  return {
    success: true,
    sinClases: sinClasesHoy(tienda, hijo),
    alumno: { ...vistaHijo(tienda, hijo), tutor: nombreDeTutor(tutor) },
    asistencia: {
      plantel: { ...vistaAsistencia(tienda, enPuerta(tienda, [hijo], dias)), hoy: vistaHoy(tienda, hijo, dias) },
      clases: {
        ...vistaAsistencia(tienda, clases),
        hoy: { clasesAsistidas: deHoy.asistencias, totalClases: deHoy.total },
      },
    },
    ultimosMovimientos: diasEnPuerta(tienda, [hijo], dias).slice(-MOVIMIENTOS).reverse().map(vistaMovimiento),
  };
}

/** Counts how often a child came late to school this month, or not at all. */
export function vistaFaltas(tienda: Tienda, hijo: Alumno) {
  const delMes = diasQueSeSaben(tienda, hijo).filter((fecha) => fecha >= comienzoDelMes(tienda));
  const dias = diasEnPuerta(tienda, [hijo], delMes);
  const con = (buscado: string) => dias.filter(({ estado }) => estado === buscado).length;
  return { Retardos_Mes: con('RETARDO'), Faltas_Mes: con('FALTA') };
}
