import type { Prestador } from '../comun/datos/servicio-social';

type Id = string | number;

interface Partes {
  conId: (id: string) => Prestador | undefined;
  acreditar: (prestador: Prestador) => unknown;
  liberar: (prestador: Prestador) => unknown;
  verConstancia: (prestador: Prestador) => unknown;
  expedir: (idAlumnado: string, nombre: string) => unknown;
  marcar: (id: string) => unknown;
}

function funciones({ conId, acreditar, liberar, verConstancia, expedir, marcar }: Partes) {
  const conPrestador = (hacer: (prestador: Prestador) => unknown) => (id: Id) => {
    const prestador = conId(String(id));
    if (prestador) void hacer(prestador);
  };
  return {
    abrirModalAcreditar: conPrestador(acreditar),
    liberarServicio: conPrestador(liberar),
    descargarConstancia: conPrestador(verConstancia),
    expedirConstanciaOficial: (idAlumnado: Id, nombre: string) => void expedir(String(idAlumnado ?? ''), nombre),
    marcarAlertaSSLeida: (id: Id) => void marcar(String(id)),
  };
}

/** Functions that this page offers to others under plain names. */
export type FuncionesDeServicioSocial = ReturnType<typeof funciones>;

export const publicarFunciones = (partes: Partes): void => void Object.assign(window, funciones(partes));
