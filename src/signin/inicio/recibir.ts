import { nombreDePersona } from '../../runtime/sesion/persona';
import { darBienvenida } from '../comun/bienvenida';
import { ofrecerClave } from '../comun/clave/recordada';
import { paginaDeInicio } from '../comun/destino';
import { guardarSesion } from '../comun/registro-sesion';
import { rolDe, tipoDePersona } from '../comun/respuesta';
import type { Entrada } from './enviar';

/** Whoever works at the school and has a key shows it at every sign-in. */
function debeMostrarLlave({ respuesta, tipoEnviado }: Entrada): boolean {
  const tipo = tipoDePersona(respuesta, tipoEnviado);
  const trabajaAqui =
    tipo === 'profesor' ||
    (tipo === 'personal' && (respuesta.userType?.toLowerCase() === 'personal' || rolDe(respuesta) === 'administrador'));
  return trabajaAqui && respuesta.hasWebAuthn === true;
}

function nombreDe({ respuesta, identificador }: Entrada): string {
  const { data, user } = respuesta;
  return data?.alumno?.nombre || nombreDePersona(user) || data?.tutor?.nombre || data?.tutorName || identificador;
}

interface Llaves {
  confirmarConLlave: (entrada: Entrada) => void;
  ofrecerLlave: (entrada: Entrada) => Promise<void>;
}

/** The server has let somebody in. Nothing is kept of their session before they have shown the key that they owe. */
export async function recibir(entrada: Entrada, { confirmarConLlave, ofrecerLlave }: Llaves): Promise<void> {
  const { respuesta, identificador, contrasena, tipoEnviado } = entrada;
  await darBienvenida(respuesta, '¡Identidad confirmada!');
  if (debeMostrarLlave(entrada)) {
    confirmarConLlave(entrada);
    return;
  }
  await guardarSesion({ respuesta, tipoEnviado, identificador });
  const tipo = tipoDePersona(respuesta, tipoEnviado);
  if (tipo === 'alumno' || tipo === 'tutor')
    void ofrecerClave({ id: identificador, password: contrasena, name: nombreDe(entrada) });
  if (respuesta.hasWebAuthn === false && tipo !== 'tutor') await ofrecerLlave(entrada);
  else location.href = paginaDeInicio(respuesta, tipoEnviado);
}
