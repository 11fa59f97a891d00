/*
 * Prepares the views of the audit log and of the health of the stored class marks. The log views
 * share one base of user and time and differ in which entries they keep. Nothing is cached: each
 * call reads the store again and measures its period from the store's own clock.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { leerAlumnos } from '../../rutas/leer';
import { marcasEnClase } from '../../tienda/asistencia/marcas-en-clase';
import { registroDe, type Suceso } from '../../tienda/auditoria';
import type { Tienda } from '../../tienda/tienda';

const DIA_MS = 24 * 60 * 60_000;
const MES = 30;
/**
 * The audit view keeps this many entries from the start of the log, in the order `registroDe`
 * gives them.
 */
const AUDITADOS = 25;

/**
 * Times go out in ISO form, which is UTC, not local time.
 */
const base = ({ usuario, momento }: Suceso) => ({ Usuario: usuario, FechaHora: momento.toISOString() });

export const vistaAlertas = (tienda: Tienda) =>
  registroDe(tienda)
    .filter(({ severidad }) => severidad !== 'Info')
    .map((suceso) => ({
      ...base(suceso),
      TipoEvento: suceso.tipo,
      Severidad: suceso.severidad,
      Recurso: suceso.recurso,
    }));

export const vistaAuditoria = (tienda: Tienda) =>
  registroDe(tienda)
    .slice(0, AUDITADOS)
    .map((suceso) => ({ ...base(suceso), Accion: `${suceso.tipo}: ${suceso.recurso}`, Exitoso: suceso.exitoso }));

/** Counts the log's entries of the last 24 hours, by kind. */
export function vistaResumenDeSeguridad(tienda: Tienda) {
  const desde = tienda.reloj.ahora().getTime() - DIA_MS;
  // The window slides with the clock instead of starting at midnight, and an entry exactly 24
  // hours old is already out.
  const recientes = registroDe(tienda).filter(({ momento }) => momento.getTime() > desde);
  return agrupar(recientes, ({ tipo }) => tipo).map(([TipoEvento, sucesos]) => {
    // Failures are the rest of the total, so the two figures add up to it.
    const Exitosos = sucesos.filter(({ exitoso }) => exitoso).length;
    return {
      TipoEvento,
      TotalEventos: sucesos.length,
      Exitosos,
      Fallidos: sucesos.length - Exitosos,
      UsuariosUnicos: new Set(sucesos.map(({ usuario }) => usuario)).size,
    };
  });
}

/** Counts the marks of the last month, and those that lack something among all that are stored. */
export function vistaSaludDeDatos(tienda: Tienda) {
  const { marcas, leccionesDadas, alumnos, horariosClase, reloj } = tienda;
  const dias = reloj.ultimosDias(MES);
  const delMes = marcasEnClase(tienda, leerAlumnos(tienda), dias);
  // Marks are stored in one map per lesson given, keyed by the lesson's id. Each mark is paired
  // with that lesson here, because the date and the timetable slot are found only through it.
  const guardadas = [...marcas].flatMap(([id, suyas]) =>
    [...suyas.values()].map((marca) => ({ marca, dada: leccionesDadas.get(id) })),
  );
  // A mark whose lesson is not found has no date. It is counted here and not among those without a
  // timetable slot, which need the lesson to be known. The total adds these marks to those of the
  // month.
  const sinFecha = guardadas.filter(({ dada }) => !dada).length;
  return {
    RegistrosAsistenciaNula: guardadas.filter(({ marca }) => !marca.Estado_Asistencia).length,
    RegistrosFechaNula: sinFecha,
    RegistrosAlumnoNulo: guardadas.filter(({ marca }) => !alumnos.has(marca.Id_Alumnado)).length,
    RegistrosHorarioNulo: guardadas.filter(({ dada }) => dada && !horariosClase.has(dada.Id_Horario_Clase)).length,
    TotalRegistrosAsistencia: delMes.length + sinFecha,
    TotalAlumnosConAsistencia: new Set(delMes.map(({ alumno }) => alumno)).size,
    FechaHoraVerificacion: reloj.ahora().toLocaleString('es-MX'),
  };
}
