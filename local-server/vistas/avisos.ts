import { origenDe } from '../../src/profesor/notificaciones/origen';
import type { Aviso } from '../modelo/avisos';

const vistaAviso = ({ portal: _, destinatario: __, lectores: ___, ...aviso }: Aviso) => aviso;

/** A page of an inbox, as `limit`, `offset` and `categoria` ask for it. */
function paginaDe(
  avisos: Aviso[],
  { categoria = 'all', offset = '0', limit = '20' }: Record<string, string | undefined>,
  categoriaDe: (aviso: Aviso) => string,
) {
  const deCategoria = categoria === 'all' ? avisos : avisos.filter((aviso) => categoriaDe(aviso) === categoria);
  return {
    avisos: deCategoria.slice(Number(offset), Number(offset) + Number(limit)).map(vistaAviso),
    cuentas: { total: deCategoria.length, unreadCount: sinLeer(avisos) },
  };
}

export function vistaBuzonDocente(todos: Aviso[], consulta: Record<string, string | undefined>) {
  const { avisos, cuentas } = paginaDe(todos, consulta, ({ Origen_Rol, Tipo }) => origenDe(Origen_Rol, Tipo));
  return { success: true, notificaciones: avisos, ...cuentas };
}

/** What students and guardians find notices under: the first that fits. */
const CATEGORIAS: [categoria: string, esDeElla: (aviso: Aviso) => boolean][] = [
  ['justificaciones', ({ Tipo }) => /JUSTIFICA/.test(Tipo)],
  ['asistencias', ({ Tipo }) => /ASISTENCIA|FALTA|RETARDO|ENTRADA_|SALIDA_/.test(Tipo)],
  ['pagos', ({ Tipo }) => /PAGO|COBRANZA/.test(Tipo)],
  ['materias', ({ Origen_Rol, Tipo }) => Origen_Rol === 'PROFESOR' || Tipo.startsWith('CALIFICACION')],
  ['direccion', ({ Origen_Rol }) => Origen_Rol === 'DIRECTIVO'],
];

const categoriaDeFamilia = (aviso: Aviso) => CATEGORIAS.find(([, esDeElla]) => esDeElla(aviso))?.[0] ?? 'otras';

/** Where a student reads more, by what the notice is about. */
const PAGINAS_DEL_ALUMNO: [tipo: RegExp, pagina: string][] = [
  [/JUSTIFICA|CLASE_FALTA/, '/alumnos/justificaciones.html'],
  [/INCIDENCIA/, '/alumnos/incidencias.html'],
  [/^EWS_/, '/alumnos/ews-soporte.html'],
  [/CALIFICACION|ASISTENCIA|RETARDO/, '/alumnos/dashboard.html'],
];

export function vistaBuzonAlumno(todos: Aviso[], consulta: Record<string, string | undefined>) {
  const { avisos, cuentas } = paginaDe(todos, consulta, categoriaDeFamilia);
  const conPagina = avisos.map((aviso) => ({
    ...aviso,
    Url: aviso.Url ?? PAGINAS_DEL_ALUMNO.find(([tipo]) => tipo.test(aviso.Tipo))?.[1] ?? null,
  }));
  return { success: true, notificaciones: conPagina, ...cuentas };
}

export const sinLeer = (avisos: Aviso[]) => avisos.filter(({ Leida }) => !Leida).length;
