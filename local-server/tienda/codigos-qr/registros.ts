/*
 * Merges two sources of check-ins by code: the records that the store keeps, and those worked out
 * day by day from the simulated past of its students. What is worked out goes into the result and
 * not into the store, so a later call works it out again.
 */
import type { RegistroQr } from '../../modelo/codigos-qr';
import type { Dia } from '../../modelo/tipos';
import { sumarDias } from '../../reloj';
import { ultimaPalabra } from '../asistencia/hechos';
import { accesoPasado } from '../asistencia/pasado-simulado';
import type { Tienda } from '../tienda';

/** Works out the day's check-ins by code from the school's past, where nobody has changed the day. */
const supuestos = (tienda: Tienda, fecha: Dia): RegistroQr[] =>
  [...tienda.alumnos.values()].flatMap((alumno) => {
    const { Id_Alumnado } = alumno;
    const acceso = accesoPasado(tienda, alumno, fecha);
    if (acceso?.Metodo_Verificacion !== 'QR') return [];
    const comun = { Id_Alumnado, Contexto: 'PLANTEL', Modo: 'ONLINE' } as const;
    const { Hora_ingreso, Hora_salida, Edo_de_asistencia } = acceso;
    const salioAqui = ultimaPalabra(tienda, alumno, fecha);
    const registros: RegistroQr[] = [];
    if (Hora_ingreso)
      registros.push({
        ...comun,
        Fecha_Registro: `${fecha}T${Hora_ingreso}:00`,
        TipoMovimiento: 'ENTRADA',
        EstadoHorario: Edo_de_asistencia === 'RETARDO' ? 'RETARDO' : 'A_TIEMPO',
      });
    if (Hora_salida && !salioAqui)
      registros.push({
        ...comun,
        Fecha_Registro: `${fecha}T${Hora_salida}:00`,
        TipoMovimiento: 'SALIDA',
        EstadoHorario: null,
      });
    return registros;
  });

/** Lists these days' check-ins by code, the newest first. They go back to the beginning of the first cycle. */
export function registrosQrEntre(tienda: Tienda, desde: Dia, hasta: Dia): RegistroQr[] {
  // filter gives a new array, so the push and the sort below leave the store's own list in its
  // order.
  const registros = tienda.registrosQr.filter(({ Fecha_Registro }) => {
    const fecha = Fecha_Registro.slice(0, 10);
    return desde <= fecha && fecha <= hasta;
  });
  const hoy = tienda.reloj.hoy();
  // Runs from the later of the two starts up to the earlier of `hasta` and today, so a range that
  // lies in the future adds nothing. Days are compared as text, which works because year, month
  // and day stand in this order.
  for (
    let fecha = desde < tienda.cicloDeSiembra.Fecha_Inicio ? tienda.cicloDeSiembra.Fecha_Inicio : desde;
    fecha <= hasta && fecha <= hoy;
    fecha = sumarDias(fecha, 1)
  )
    registros.push(...supuestos(tienda, fecha));
  return registros.sort((uno, otro) => otro.Fecha_Registro.localeCompare(uno.Fecha_Registro));
}
