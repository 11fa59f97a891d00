import type { TermsAcceptance, TermsStatus } from '../../../src/velmar-app/engine/planning-records';
import type { Escuela, Peticion } from '../../area';
import { momento } from '../../reloj';
import { datos } from '../../respuestas';
import type { Persona } from '../../tienda/velmar/persona';
import { exigir, textoDe } from '../leer';
import { personaDe } from './ruta';

const VERSION = '1.0';

/** Notes that somebody has accepted the terms, with their address and the time. */
export function anotarAceptacion(
  { velmar }: Escuela,
  { cuerpo, peticion }: Pick<Peticion, 'cuerpo' | 'peticion'>,
  persona: Persona | undefined,
  metodo: string,
): TermsAcceptance {
  const correo = persona?.perfil.email ?? textoDe(cuerpo.email);
  const [fechaAceptacion = '', horaAceptacion = ''] = momento(velmar.reloj.ahora()).split('T');
  const aceptacion = {
    idAceptacion: velmar.nuevoId(),
    idUsuario: persona?.perfil.idUsuario ?? null,
    correo,
    email: correo,
    nombre: textoDe(cuerpo.nombre, persona?.perfil.nombre),
    fechaAceptacion,
    horaAceptacion,
    direccionIp: peticion.ip,
    versionTerminos: textoDe(cuerpo.versionTerminos, VERSION),
    aceptoTerminos: true,
    aceptoAvisoPrivacidad: cuerpo.aceptoAvisoPrivacidad !== false,
    metodoAceptacion: textoDe(cuerpo.metodoAceptacion, metodo),
  };
  if (persona) {
    persona.aceptaciones.unshift(aceptacion);
    Object.assign(persona.perfil, { aceptoTerminos: true, aceptacionTerminos: aceptacion });
  }
  return aceptacion;
}

/** Answers for the terms. Records go to their owner only: an e-mail in the request proves nothing. */
export function terminosVelmar(escuela: Escuela) {
  const { ruta, velmar } = escuela;

  ruta('GET', '/api/velmar/terminos/estado', 'publico', ({ peticion }) => {
    const historial = personaDe(velmar, peticion)?.aceptaciones ?? [];
    return datos<TermsStatus>({
      aceptoTerminos: historial.length > 0,
      ultimaAceptacion: historial[0] ?? null,
      totalRegistros: historial.length,
      historial,
      versionVigente: VERSION,
      versionActual: VERSION,
      ipActual: peticion.ip,
      baseDatos: 'TesmorLeads',
    });
  });

  ruta('POST', '/api/velmar/terminos/aceptar', 'publico', (pedido) => {
    const persona = personaDe(velmar, pedido.peticion);
    exigir(pedido.cuerpo.aceptoTerminos === true, 'Falta tu aceptación de los términos.');
    exigir(persona || textoDe(pedido.cuerpo.email), 'Indica tu correo electrónico.');
    return datos(anotarAceptacion(escuela, pedido, persona, 'CENTRO_LEGAL_VELMAR'));
  });
}
