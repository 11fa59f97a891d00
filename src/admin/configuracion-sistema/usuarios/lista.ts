import { html } from 'lit-html';
import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conMotivo } from '../../../runtime/controles';
import { dosLineas } from '../../../runtime/dos-lineas';
import { escribir, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { ofrecer } from '../../../runtime/formulario/opciones';
import { insignia } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import { desactivarUsuario, pedirRoles, pedirUsuarios, type Usuario } from '../../comun/datos/usuarios';
import { irAPortalUsuario } from './ir-a-portal';

export async function cargarRoles(): Promise<void> {
  try {
    const roles = await pedirRoles();
    for (const id of ['filtro-rol', 'cuenta-rol']) ofrecer(porId(id, HTMLSelectElement), roles);
  } catch (error) {
    console.warn('[Tesmor] Sin roles:', error);
    mostrarNotificacion('Error al cargar roles', 'error');
  }
}

/** Names the account's owner in its question: it can't be given back here. */
export function eliminarUsuario({ id, nombreCompleto, rol }: Usuario, alTerminar: () => unknown): Promise<boolean> {
  return preguntarYHacer({
    titulo: '¿Estás seguro de que deseas desactivar este usuario?',
    texto: `${nombreCompleto} (${rol.nombre || 'Sin rol'}) ya no podrá entrar. Desde aquí no se puede reactivar.`,
    confirmar: 'Sí, desactivar',
    tono: 'peligro',
    async hacer() {
      try {
        await desactivarUsuario(id);
      } catch (error) {
        throw conMotivo('Error al desactivar usuario', error, '');
      }
    },
    hecho: 'Usuario desactivado correctamente',
    alTerminar,
  });
}

interface Acciones {
  editar: (usuario: Usuario) => unknown;
  desactivar: (usuario: Usuario) => unknown;
}

const columnas = ({ editar, desactivar }: Acciones): Columna<Usuario>[] => [
  {
    papel: 'nombre',
    titulo: 'Nombre completo y usuario',
    celda: ({ nombreCompleto, nombreUsuario }) =>
      dosLineas(nombreCompleto, html`<span class="font-mono wrap-anywhere">${nombreUsuario}</span>`),
  },
  {
    titulo: 'Correo electrónico',
    enTarjeta: 'Correo',
    celda: ({ correo }) => html`<span class="wrap-anywhere">${correo || 'No asignado'}</span>`,
  },
  { titulo: 'Rol', celda: ({ rol }) => rol.nombre || 'Sin rol' },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: ({ activo }) => (activo ? insignia('Activo', 'ok') : insignia('Inactivo', 'bad')),
  },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: (usuario) => [
      accion({
        icono: 'login',
        texto: `Ir a portal de ${usuario.nombreCompleto}`,
        leyenda: `Ir a portal de ${usuario.nombreCompleto}`,
        alPulsar: () => irAPortalUsuario(usuario.id, usuario.nombreCompleto, usuario.rol.nombre),
      }),
      accion({
        icono: 'edit',
        texto: 'Editar usuario',
        leyenda: `Editar usuario: ${usuario.nombreCompleto}`,
        alPulsar: () => editar(usuario),
      }),
      accion({
        icono: 'block',
        texto: 'Eliminar usuario',
        leyenda: `Eliminar usuario: ${usuario.nombreCompleto}`,
        inactiva: usuario.activo === false,
        alPulsar: () => desactivar(usuario),
      }),
    ],
  },
];

export const prepararUsuarios = (acciones: Acciones) =>
  prepararLista<Usuario>('usuarios', {
    filtros: 'filtros-usuarios',
    pedir: pedirUsuarios,
    aqui: {
      estado: ({ activo }, estado) => activo === (estado === 'activos'),
      rol: ({ rol }, elegido) => rol.id === elegido,
      buscar: ({ nombreCompleto, nombreUsuario, correo, rol }, buscado) =>
        coincide(buscado, nombreCompleto, nombreUsuario, correo, rol.nombre),
    },
    alRecibir: (recibidos, quedan) => escribir('cuantos-usuarios', `${quedan.length} de ${recibidos.length} usuarios`),
    clave: ({ id }) => id,
    columnas: columnas(acciones),
    cosas: 'usuarios',
    vacio: { title: 'No hay usuarios registrados', description: 'Aquí estarán las cuentas del personal.' },
    sinCoincidencias: { title: 'No se encontraron usuarios que coincidan con los filtros aplicados' },
  });
