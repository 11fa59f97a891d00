import type { FastifyRequest } from 'fastify';
import { portadorDe } from '../../acceso/identidad';
import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';
import { datosDe } from '../../tienda/curso';
import { textoDe } from '../leer';
import { puntajeDe } from './puntaje';

/** This cookie serves for signing out alone. */
const GALLETA = 'curso_sesion';

/** Accounts and progress of the online course, which knows no schools. */
export const cuentaDelCurso: Area = ({ ruta, curso, clave }) => {
  function exigirParticipante(peticion: FastifyRequest) {
    const participante = curso.quien(portadorDe(peticion) ?? '');
    if (!participante) throw new Rechazo('SESION_INVALIDA', 'Tu sesión del curso expiró. Inicia sesión nuevamente.');
    return participante;
  }

  ruta('POST', '/api/curso/auth/login', 'publico', ({ cuerpo, respuesta }) => {
    const participante = curso.participantes.get(textoDe(cuerpo.email).toLowerCase());
    if (!participante || cuerpo.password !== clave)
      throw new Rechazo('CREDENCIALES_INVALIDAS', 'El correo o la contraseña no son correctos.');
    const token = curso.abrir(participante);
    respuesta.setCookie(GALLETA, token, { path: '/api/curso', httpOnly: true, sameSite: 'lax', secure: 'auto' });
    return { success: true, token, user: datosDe(participante) };
  });

  ruta('GET', '/api/curso/auth/progreso', 'publico', ({ peticion }) => {
    const participante = exigirParticipante(peticion);
    return { success: true, user: datosDe(participante), progreso: curso.progreso(participante) };
  });

  ruta('POST', '/api/curso/auth/progreso', 'publico', ({ peticion, cuerpo }) => {
    const participante = exigirParticipante(peticion);
    const modulo = Number(cuerpo.modulo);
    return curso.acreditar(participante, modulo, puntajeDe(modulo, cuerpo.respuestasDetalle));
  });

  ruta('POST', '/api/curso/auth/logout', 'publico', ({ peticion, respuesta }) => {
    curso.cerrar(peticion.cookies[GALLETA] ?? '');
    respuesta.clearCookie(GALLETA, { path: '/api/curso' });
    return exito('Sesión cerrada.');
  });
};
