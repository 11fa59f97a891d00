import { ORIGEN_CENTRAL } from '../ajustes';
import { esAppMovil, isNativeHost } from '../direcciones/anfitrion';
import { hostActual, origenDelServicio, origenParaEntrar } from '../direcciones/origen';
import { preferencias } from '../plataforma/telefono';
import { CLAVE, type Clave } from './claves';
import { borrarLocal, guardarLocal, leerLocal } from './local';

function cambiar(clave: Clave, valor: string): void {
  if (valor === leerLocal(clave)) return;
  guardarLocal(clave, valor);
  preferencias()
    ?.guardar(clave, valor)
    .catch(() => undefined);
}

/** Brings the server addresses and the school's host, stored by any earlier version, to today's form. */
function migrar(origenActual: (guardado: string) => string): void {
  for (const clave of [CLAVE.servidor, CLAVE.servidorApi]) {
    const guardado = leerLocal(clave);
    const origen = guardado && origenActual(guardado);
    if (origen) cambiar(clave, origen);
    else if (guardado) borrarLocal(clave);
  }
  const dominio = leerLocal(CLAVE.dominioInstitucion);
  if (dominio) cambiar(CLAVE.dominioInstitucion, hostActual(dominio.trim()));
}

export const migrarDirecciones = () => migrar(isNativeHost() ? () => ORIGEN_CENTRAL : origenDelServicio);

/** Brings stored addresses to today's form for sign-in pages, which take the hub for any host that they don't know. */
export const migrarDireccionesDeEntrada = () => migrar(esAppMovil() ? () => ORIGEN_CENTRAL : origenParaEntrar);
