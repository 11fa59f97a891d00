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
  ['asistencias', ({ Tipo }) => /ASISTENCIA|FALTA|RETARDO|ENTRADA|SALIDA/.test(Tipo)],
  ['pagos', ({ Tipo }) => /PAGO|COBRANZA/.test(Tipo)],
  ['materias', ({ Origen_Rol, Tipo }) => Origen_Rol === 'PROFESOR' || Tipo.startsWith('CALIFICACION')],
  ['direccion', ({ Origen_Rol }) => Origen_Rol === 'DIRECTIVO'],
];

const categoriaDeFamilia = (aviso: Aviso) => CATEGORIAS.find(([, esDeElla]) => esDeElla(aviso))?.[0] ?? 'otras';

/** Where people read more, by what the notice is about. */
type Paginas = [tipo: RegExp, pagina: string][];

const PAGINAS_DEL_ALUMNO: Paginas = [
  [/JUSTIFICA|CLASE_FALTA/, '/alumnos/justificaciones.html'],
  [/INCIDENCIA/, '/alumnos/incidencias.html'],
  [/^EWS_/, '/alumnos/ews-soporte.html'],
  [/CALIFICACION|ASISTENCIA|RETARDO/, '/alumnos/dashboard.html'],
];

const PAGINAS_DEL_TUTOR: Paginas = [
  [/PAGO|COBRANZA/, '/tutor/estado-cuenta.html'],
  [/CLASE_|CALIFICACION/, '/tutor/clases.html'],
  [/ASISTENCIA|FALTA|RETARDO|ENTRADA|SALIDA/, '/tutor/dashboard.html'],
];

const paginaDeTipo = (Tipo: string, paginas: Paginas): string | null =>
  paginas.find(([tipo]) => tipo.test(Tipo))?.[1] ?? null;

export function vistaBuzonAlumno(todos: Aviso[], consulta: Record<string, string | undefined>) {
  const { avisos, cuentas } = paginaDe(todos, consulta, categoriaDeFamilia);
  const conPagina = avisos.map((aviso) => ({
    ...aviso,
    Url: aviso.Url ?? paginaDeTipo(aviso.Tipo, PAGINAS_DEL_ALUMNO),
  }));
  return { success: true, notificaciones: conPagina, ...cuentas };
}

/** What is about a child, or about all of them. Without an id it is everything. */
export const avisosDelHijo = (avisos: Aviso[], idAlumnado?: string): Aviso[] =>
  avisos.filter(({ Id_Alumnado }) => !idAlumnado || [null, Number(idAlumnado)].includes(Id_Alumnado));

/** The page is about the notice's child. */
function paginaDelHijo({ Tipo, Id_Alumnado }: Pick<Aviso, 'Tipo' | 'Id_Alumnado'>): string | null {
  const pagina = paginaDeTipo(Tipo, PAGINAS_DEL_TUTOR);
  return pagina && Id_Alumnado ? `${pagina}?idAlumnado=${Id_Alumnado}` : pagina;
}

export function vistaBuzonTutor(todos: Aviso[], consulta: Record<string, string | undefined>) {
  const suyos = avisosDelHijo(todos, consulta.idAlumnado);
  const pedidos = consulta.unreadOnly === 'true' ? suyos.filter(({ Leida }) => !Leida) : suyos;
  const { avisos, cuentas } = paginaDe(pedidos, consulta, categoriaDeFamilia);
  const conPagina = avisos.map((aviso) => ({ ...aviso, Url: aviso.Url ?? paginaDelHijo(aviso) }));
  return { success: true, notifications: conPagina, ...cuentas };
}

export const sinLeer = (avisos: Aviso[]) => avisos.filter(({ Leida }) => !Leida).length;
