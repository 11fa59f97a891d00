import type { FastifyReply } from 'fastify';
import { todayIsoDate, toIsoDateText } from '../../../src/velmar-app/engine/clock';
import type { UserProfile } from '../../../src/velmar-app/engine/planning-records';
import { esSuContrasena, guardarContrasena } from '../../acceso/contrasenas';
import type { Escuela } from '../../area';
import { sumarDias } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { type Persona, tableroDe } from '../../tienda/velmar/persona';
import { esCorreo, exigir, textoDe } from '../leer';
import { GALLETA_VELMAR, rutasPropias, tokenDeVelmar } from './ruta';
import { anotarAceptacion } from './terminos';

/** Fields that people may change in their profile, each with a check of its value. */
const EDITABLES: Partial<Record<keyof UserProfile, (valor: unknown) => boolean>> = {
  nombre: (valor) => textoDe(valor).length > 1,
  edad: (valor) => Number(valor) >= 5 && Number(valor) <= 120,
  ocupacion: (valor) => textoDe(valor) !== '',
  sexo: (valor) => textoDe(valor) !== '',
  avatarColor: (valor) => /^#[0-9a-f]{6}$/i.test(textoDe(valor)),
  metaMinutosDiarios: (valor) => Number(valor) > 0,
  intervaloRecordatorioMin: (valor) => Number(valor) > 0,
};

function leerPerfil(cuerpo: Record<string, unknown>): Partial<UserProfile> {
  const dados = Object.entries(EDITABLES).filter(([campo]) => cuerpo[campo] !== undefined);
  for (const [campo, sirve] of dados) exigir(sirve(cuerpo[campo]), `Revisa este dato de tu perfil: ${campo}.`);
  return Object.fromEntries(dados.map(([campo]) => [campo, cuerpo[campo]]));
}

/** Counts the days in a row on which somebody has come back. */
function anotarVisita({ perfil }: Persona, ahora: Date) {
  const ultima = toIsoDateText(perfil.ultimaActividad);
  const hoy = todayIsoDate(ahora);
  if (ultima !== hoy) perfil.rachaDias = sumarDias(ultima, 1) === hoy ? perfil.rachaDias + 1 : 1;
  perfil.ultimaActividad = ahora.toISOString();
}

export function cuentaVelmar(escuela: Escuela) {
  const { ruta, velmar, clave, reloj } = escuela;
  const propia = rutasPropias(escuela);

  function entrar(respuesta: FastifyReply, persona: Persona, message: string) {
    const token = velmar.abrir(persona);
    respuesta.setCookie(GALLETA_VELMAR, token, { path: '/', httpOnly: true, sameSite: 'lax', secure: 'auto' });
    anotarVisita(persona, reloj.ahora());
    return { success: true, message, token, data: persona.perfil };
  }

  ruta('POST', '/api/velmar/auth/registro', 'publico', (pedido) => {
    const { cuerpo, respuesta } = pedido;
    const email = textoDe(cuerpo.email);
    const nombre = textoDe(cuerpo.nombre);
    const contrasena = String(cuerpo.password ?? '');
    exigir(nombre.length > 1, 'Escribe tu nombre.');
    exigir(esCorreo(email), 'Ingresa un correo electrónico válido.');
    exigir(contrasena.length >= 4, 'Tu contraseña debe tener al menos 4 caracteres.');
    exigir(cuerpo.aceptoTerminos === true, 'Debes aceptar los términos y condiciones.');
    if (velmar.conCorreo(email))
      throw new Rechazo('CONFLICTO', 'Ya existe una cuenta con este correo. Inicia sesión con ella.');
    const persona = velmar.agregar({ ...leerPerfil(cuerpo), nombre, email });
    guardarContrasena(persona, contrasena);
    anotarAceptacion(escuela, pedido, persona, 'REGISTRO_VELMAR');
    return entrar(respuesta, persona, `Te damos la bienvenida, ${persona.perfil.nombre}`);
  });

  ruta('POST', '/api/velmar/auth/login', 'publico', ({ cuerpo, respuesta }) => {
    const correo = textoDe(cuerpo.email).toLowerCase();
    velmar.intentos.exigirPaciencia(correo);
    const persona = velmar.conCorreo(correo);
    if (!persona || !esSuContrasena(persona, String(cuerpo.password ?? ''), clave)) {
      velmar.intentos.anotarFallido(correo);
      throw new Rechazo('CREDENCIALES_INVALIDAS', 'El correo o la contraseña no son correctos.');
    }
    velmar.intentos.olvidar(correo);
    return entrar(respuesta, persona, `Hola de nuevo, ${persona.perfil.nombre}`);
  });

  ruta('POST', '/api/velmar/auth/logout', 'publico', ({ peticion, respuesta }) => {
    velmar.cerrar(tokenDeVelmar(peticion));
    respuesta.clearCookie(GALLETA_VELMAR, { path: '/' });
    return exito('Sesión cerrada.');
  });

  propia('GET', '/perfil', ({ persona }) => {
    anotarVisita(persona, reloj.ahora());
    return datos(persona.perfil);
  });
  propia('PUT', '/perfil', ({ persona, cuerpo }) => datos(Object.assign(persona.perfil, leerPerfil(cuerpo))));
  propia('DELETE', '/perfil', ({ persona, respuesta }) => {
    velmar.borrar(persona);
    respuesta.clearCookie(GALLETA_VELMAR, { path: '/' });
    return exito('Tu cuenta y todos tus datos fueron eliminados.');
  });

  propia('GET', '/dashboard', ({ persona }) => datos(tableroDe(persona, reloj.ahora())));
}
