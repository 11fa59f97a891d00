import { origenDe } from '../../src/profesor/notificaciones/origen';
import type { Aviso } from '../modelo/avisos';
import { paginaDeAviso } from '../tienda/avisos/paginas';

function vistaAviso(completo: Aviso) {
  const { portal: _, destinatario: __, lectores: ___, interno: ____, ...aviso } = completo;
  return { ...aviso, Url: paginaDeAviso(completo) };
}

/** Gives a page of an inbox, as `limit`, `offset` and `categoria` ask for it. */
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

/** Categories under which students and guardians find notices: the first that fits. */
const CATEGORIAS: [categoria: string, esDeElla: (aviso: Aviso) => boolean][] = [
  ['justificaciones', ({ Tipo }) => /JUSTIFICA/.test(Tipo)],
  ['asistencias', ({ Tipo }) => /ASISTENCIA|FALTA|RETARDO|ENTRADA|SALIDA/.test(Tipo)],
  ['pagos', ({ Tipo }) => /PAGO|COBRANZA/.test(Tipo)],
  ['materias', ({ Origen_Rol, Tipo }) => Origen_Rol === 'PROFESOR' || Tipo.startsWith('CALIFICACION')],
  ['direccion', ({ Origen_Rol }) => Origen_Rol === 'DIRECTIVO'],
];

const categoriaDeFamilia = (aviso: Aviso) => CATEGORIAS.find(([, esDeElla]) => esDeElla(aviso))?.[0] ?? 'otras';

export function vistaBuzonAlumno(todos: Aviso[], consulta: Record<string, string | undefined>) {
  const { avisos, cuentas } = paginaDe(todos, consulta, categoriaDeFamilia);
  return { success: true, notificaciones: avisos, ...cuentas };
}

/** Gives the notices about a child, or about all of them. Without an id it gives every one. */
export const avisosDelHijo = (avisos: Aviso[], idAlumnado?: string): Aviso[] =>
  avisos.filter(({ Id_Alumnado }) => !idAlumnado || [null, Number(idAlumnado)].includes(Id_Alumnado));

export function vistaBuzonTutor(todos: Aviso[], consulta: Record<string, string | undefined>) {
  const suyos = avisosDelHijo(todos, consulta.idAlumnado);
  const pedidos = consulta.unreadOnly === 'true' ? suyos.filter(({ Leida }) => !Leida) : suyos;
  const { avisos, cuentas } = paginaDe(pedidos, consulta, categoriaDeFamilia);
  return { success: true, notifications: avisos, ...cuentas };
}

export const sinLeer = (avisos: Aviso[]) => avisos.filter(({ Leida }) => !Leida).length;
