/*
 * Lets those with the configuration permission list roles and manage the accounts of staff and
 * teachers. A body passes through leerDatos, which checks its form, and then goes to the store
 * functions for workers, which make the change. Answers with accounts go through vistaUsuario, so
 * what it leaves out isn't sent.
 */
import { sesionDe } from '../../acceso/identidad';
import type { Area } from '../../area';
import { esRol, ROLES } from '../../modelo/permisos';
import { datos, exito } from '../../respuestas';
import {
  corregirTrabajador,
  type DatosTrabajador,
  type DeTrabajador,
  desactivarTrabajador,
  estaActivo,
  idDeTrabajador,
  leerTrabajador,
  registrarTrabajador,
  rolDe,
  trabajadoresDe,
} from '../../tienda/personas/trabajadores';
import { esCorreo, exigir, textoDe } from '../leer';

function leerDatos(cuerpo: Record<string, unknown>): DatosTrabajador {
  const rol = textoDe(cuerpo.idRol);
  // The password is kept exactly as typed, while the other fields go through textoDe. An absent
  // one becomes '' and isn't refused here, so an edit can come without it.
  const leidos = {
    nombre: textoDe(cuerpo.nombreCompleto),
    usuario: textoDe(cuerpo.nombreUsuario),
    correo: textoDe(cuerpo.correo),
    contrasena: String(cuerpo.password ?? ''),
  };
  exigir(leidos.nombre && leidos.usuario, 'Faltan el nombre completo o el nombre de usuario.');
  exigir(!leidos.correo || esCorreo(leidos.correo), 'El correo no es válido.');
  // Proves that the text is a known role, which also narrows its type for the result below.
  exigir(esRol(rol), 'Este rol no existe.');
  return { ...leidos, rol };
}

/**
 * An empty e-mail is sent as null. The password isn't part of the view.
 */
const vistaUsuario = (cuenta: DeTrabajador) => ({
  Id_Usuario: idDeTrabajador(cuenta),
  Nombre_Completo: cuenta.persona.Nombre_Completo,
  Nom_Usuario: cuenta.usuario,
  Correo: cuenta.persona.Correo || null,
  ...rolDe(cuenta),
  Activo: estaActivo(cuenta),
});

export const usuarios: Area = ({ ruta, tienda, sesiones }) => {
  ruta('GET', '/api/config/roles', 'personal:configuracion', () =>
    datos(Object.entries(ROLES).map(([Id_ROL, ROL]) => ({ Id_ROL, ROL }))),
  );

  ruta('GET', '/api/config/usuarios', 'personal:configuracion', () => datos(trabajadoresDe(tienda).map(vistaUsuario)));

  ruta('POST', '/api/config/usuarios', 'personal:configuracion', ({ cuerpo }) => {
    registrarTrabajador(tienda, leerDatos(cuerpo));
    return exito('Usuario creado');
  });

  ruta('PUT', '/api/config/usuarios/:id', 'personal:configuracion', ({ params, cuerpo, peticion }) => {
    const cuenta = leerTrabajador(tienda, params.id);
    // The account is looked up before the body is read, so an unknown id is reported first. The
    // session that makes the request goes along with the change.
    corregirTrabajador(tienda, cuenta, leerDatos(cuerpo), sesionDe(sesiones, peticion));
    return exito('Usuario actualizado');
  });

  ruta('DELETE', '/api/config/usuarios/:id', 'personal:configuracion', ({ params, quien }) => {
    desactivarTrabajador(tienda, leerTrabajador(tienda, params.id), quien);
    return exito('Usuario desactivado');
  });
};
