import { origenDe } from '../../src/profesor/notificaciones/origen';
import type { Aviso } from '../modelo/avisos';

const vistaAviso = ({ portal: _, destinatario: __, lectores: ___, ...aviso }: Aviso) => aviso;

/** A page of a teacher's inbox, as `limit`, `offset` and `categoria` ask for it. */
export function vistaBuzon(avisos: Aviso[], consulta: Record<string, string | undefined>) {
  const { categoria = 'all' } = consulta;
  const deCategoria =
    categoria === 'all' ? avisos : avisos.filter(({ Origen_Rol, Tipo }) => origenDe(Origen_Rol, Tipo) === categoria);
  const desde = Number(consulta.offset ?? 0);
  return {
    success: true,
    notificaciones: deCategoria.slice(desde, desde + Number(consulta.limit ?? 20)).map(vistaAviso),
    total: deCategoria.length,
    unreadCount: sinLeer(avisos),
  };
}

export const sinLeer = (avisos: Aviso[]) => avisos.filter(({ Leida }) => !Leida).length;
