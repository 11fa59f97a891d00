import { html } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { dosLineas } from '../../runtime/dos-lineas';
import { porId } from '../../runtime/elementos';
import { formatearFecha } from '../../runtime/formato/fecha';
import { accion } from '../../runtime/listas/accion';
import { recargar } from '../../runtime/listas/cargar-en';
import { prepararLista } from '../../runtime/listas/lista';
import type { Columna } from '../../runtime/listas/tabla';
import { activarGenerador, type Generador, pedirGeneradores, quitarGenerador } from '../comun/datos/sistema-qr';
import { situacion } from './celdas';
import { quitarDe } from './quitar';
import { TIPOS } from './tipos';

export const LISTA = 'lista-generadores';

/** Asks no question: it is undone with the same button. */
export async function toggleGenerador(id: number, estadoActual: boolean): Promise<void> {
  try {
    await activarGenerador(id, !estadoActual);
    mostrarNotificacion(estadoActual ? 'Generador desactivado' : 'Generador activado', 'success');
    await recargar(porId(LISTA));
  } catch (error) {
    mostrarNotificacion('Error al cambiar estado del generador', 'error', { texto: mensajeDe(error) });
  }
}

export const eliminarGenerador = (id: number) =>
  quitarDe(LISTA, {
    titulo: 'Eliminar generador',
    texto: '¿Está seguro de eliminar este generador? Esta acción no se puede deshacer.',
    confirmar: 'Eliminar',
    hacer: () => quitarGenerador(id),
    hecho: 'Generador eliminado correctamente',
  });

const derecho = (tiene: boolean, nombre: string) =>
  html`<span class="block ${tiene ? 'text-ok-ink' : 'text-ink-2'}">${tiene ? '✓' : '✗'} ${nombre}</span>`;

const columnas: Columna<Generador>[] = [
  { papel: 'nombre', titulo: 'Usuario', celda: ({ nombre, idUsuario }) => dosLineas(nombre, idUsuario) },
  { titulo: 'Tipo', celda: ({ tipo }) => TIPOS.find(([codigo]) => codigo === tipo)?.[1] ?? tipo },
  {
    titulo: 'Permisos',
    celda: ({ paraPlantel, paraClases, sinConexion }) =>
      html`<span>${derecho(paraPlantel, 'Plantel')}${derecho(paraClases, 'Clases')}${derecho(sinConexion, 'Offline')}</span>`,
  },
  { papel: 'estado', titulo: 'Estado', celda: ({ activo }) => situacion(activo) },
  { titulo: 'Fecha registro', celda: ({ desde }) => formatearFecha(desde) },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: ({ id, nombre, activo }) => [
      accion({
        icono: activo ? 'block' : 'check_circle',
        texto: activo ? 'Desactivar' : 'Activar',
        leyenda: `${activo ? 'Desactivar' : 'Activar'} a ${nombre}`,
        alPulsar: () => toggleGenerador(id, activo),
      }),
      accion({
        icono: 'delete',
        texto: 'Eliminar',
        leyenda: `Eliminar a ${nombre}`,
        alPulsar: () => eliminarGenerador(id),
      }),
    ],
  },
];

export const prepararGeneradores = (abrirModal: () => unknown) =>
  prepararLista<Generador>(LISTA, {
    pedir: pedirGeneradores,
    clave: ({ id }) => String(id),
    columnas,
    cosas: 'generadores',
    vacio: {
      title: 'No hay generadores autorizados',
      description: 'Agregue un generador autorizado para comenzar a proyectar códigos QR.',
      actionText: 'Agregar generador',
      onAction: () => void abrirModal(),
    },
  });
