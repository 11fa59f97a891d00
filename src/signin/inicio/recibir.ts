import { nombreDePersona } from '../../runtime/sesion/persona';
import { darBienvenida } from '../comun/bienvenida';
import { ofrecerClave } from '../comun/clave/recordada';
import { paginaDeInicio } from '../comun/destino';
import { guardarSesion } from '../comun/registro-sesion';
import { rolDe, tipoDePersona } from '../comun/respuesta';
import type { Entrada } from './enviar';

/** Tells whether somebody must show a key: staff and teachers who have one do so at every sign-in. */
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

/** Receives somebody whom the server has let in. Who must show a key does so before anything of the session is kept. */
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
