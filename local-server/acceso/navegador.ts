import { CLAVE, type Clave } from '../../src/runtime/sesion/claves';
import { leerZona } from '../../src/runtime/sesion/hora-de-la-escuela';
import type { Servicio } from '../area';
import type { Cuenta, Portal } from '../modelo/tipos';
import { zonaDeAqui } from '../reloj';
import type { Tienda } from '../tienda/tienda';
import { responderEntrada } from './entrada';
import { GALLETAS } from './identidad';

const PROPIAS: Record<Portal, { token: Clave; perfil?: Clave; identificador?: Clave }> = {
  personal: { token: CLAVE.tokenPersonal },
  profesor: { token: CLAVE.tokenProfesor, perfil: CLAVE.profesor, identificador: CLAVE.ultimoProfesor },
  alumno: { token: CLAVE.tokenAlumno, perfil: CLAVE.alumno, identificador: CLAVE.ultimoAlumno },
  tutor: { token: CLAVE.tokenTutor, perfil: CLAVE.tutor, identificador: CLAVE.ultimoTutor },
};

/** Gives what a browser holds after a sign-in, for journeys that are not about signing in. */
export function estadoDelNavegador(servicio: Servicio, tienda: Tienda, cuenta: Cuenta) {
  const { accessToken, refreshToken, role, user } = responderEntrada(servicio, tienda, cuenta);
  const { token, perfil, identificador } = PROPIAS[cuenta.portal];
  const claves: Partial<Record<Clave, string>> = {
    [CLAVE.token]: accessToken,
    [CLAVE.tokenAcceso]: accessToken,
    [CLAVE.tokenRenovacion]: refreshToken,
    [token]: accessToken,
    [CLAVE.rol]: role,
    [CLAVE.ultimoRol]: role,
    [CLAVE.institucion]: tienda.escuela.id,
    [CLAVE.reloj]: JSON.stringify({
      escuela: tienda.escuela.id,
      ...leerZona(zonaDeAqui(), servicio.reloj.ahora().getTime()),
    }),
    ...(perfil && { [perfil]: servicio.escritura.texto(user) }),
    ...(identificador && { [identificador]: cuenta.usuario }),
  };
  return {
    almacen: Object.entries(claves).map(([name, value]) => ({ name, value })),
    galletas: GALLETAS[cuenta.portal].map((name) => ({ name, value: accessToken })),
  };
}
