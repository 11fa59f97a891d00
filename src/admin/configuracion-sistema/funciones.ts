import type { Usuario } from '../comun/datos/usuarios';
import { confirmarEliminarDocIA } from './conocimiento/documentos';
import { irAPortalUsuario } from './usuarios/ir-a-portal';
import { eliminarUsuario } from './usuarios/lista';

interface Partes {
  usuarios: () => readonly Usuario[];
  editar: (usuario: Usuario) => unknown;
  recargar: () => unknown;
}

type Id = string | number;

function funciones({ usuarios, editar, recargar }: Partes) {
  const con = (id: Id, hacer: (usuario: Usuario) => unknown) => {
    const usuario = usuarios().find((uno) => uno.id === String(id));
    if (usuario) void hacer(usuario);
  };
  return {
    confirmarEliminarDocIA,
    irAPortalUsuario,
    editarUsuario: (id: Id) => con(id, editar),
    eliminarUsuario: (id: Id) => con(id, (usuario) => eliminarUsuario(usuario, recargar)),
  };
}

export type FuncionesDeConfiguracion = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
