import type { ServidorLocal } from '../../../local-server/arranque';
import type { Alumno } from '../../../local-server/modelo/tipos';
import { diaSemana, minutosDe } from '../../../local-server/reloj';
import { activarClase } from '../../../local-server/tienda/asistencia/clases';
import { emitirCodigo } from '../../../local-server/tienda/codigos-qr/codigos';
import { mismaClase } from '../../../local-server/tienda/tienda';
import { credencialDe, textoDelQr } from '../../../src/alumno/credencial-qr/contenido';

/** Finds a student of the demo school and the lesson that they have at this hour. */
export function alumnoEnClase(escuela: ServidorLocal, usuario = 'alumno') {
  const { tienda, cuenta } = escuela.escuelas.cuenta(usuario, 'orvic318');
  if (cuenta.portal !== 'alumno') throw new Error(`${usuario} is no student`);
  const { persona } = cuenta;
  const minuto = minutosDe(escuela.reloj.ahora().toTimeString());
  const leccion = [...tienda.horariosClase.values()].find(
    (horario) =>
      horario.Dia_Semana === diaSemana(escuela.reloj.hoy()) &&
      minutosDe(horario.Hora_Inicio) <= minuto &&
      minuto < minutosDe(horario.Hora_Fin) &&
      mismaClase(persona, tienda.asignacionDe(horario)),
  );
  if (!leccion) throw new Error(`${usuario} has no lesson now`);
  return { tienda, persona, leccion };
}

/** Has the teacher open the lesson and project its code. Gives the code's text. */
export function proyectarClase(escuela: ServidorLocal): string {
  const { tienda, leccion } = alumnoEnClase(escuela);
  activarClase(tienda, leccion);
  return emitirCodigo(escuela.sesiones.firma, tienda, 'ENTRADA_CLASE', leccion.Id_Horario_Clase);
}

/** Gives the text of the code at the school's gate. */
export const proyectarPuerta = (escuela: ServidorLocal): string =>
  emitirCodigo(escuela.sesiones.firma, escuela.escuelas.principal, 'ENTRADA_PLANTEL', null);

/** Gives the text of the code that the student's phone shows at this moment. */
export const mostrarCredencial = ({ reloj }: ServidorLocal, { Id_Alumnado, CURP }: Alumno): string =>
  textoDelQr(
    credencialDe(
      { id: String(Id_Alumnado), curp: CURP, institucion: 'orvic318' },
      Math.floor(reloj.ahora().getTime() / 1000),
    ),
  );

/** Sends the school a request in somebody's name, without a page. */
export async function pedirComo(
  escuela: ServidorLocal,
  usuario: string,
  direccion: string,
  cuerpo?: object,
): Promise<Record<string, unknown>> {
  const { cuenta } = escuela.escuelas.cuenta(usuario, 'orvic318');
  const { accessToken } = escuela.sesiones.abrir('orvic318', cuenta);
  const respuesta = await fetch(`${escuela.origen}${direccion}`, {
    method: cuerpo ? 'POST' : 'GET',
    headers: { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' },
    body: JSON.stringify(cuerpo),
  });
  return (await respuesta.json()) as Record<string, unknown>;
}

/** Holds a credential before the kiosk at the gate. Gives the school's answer. */
export const mostrarEnLaPuerta = (escuela: ServidorLocal, qrData: string) =>
  pedirComo(escuela, 'prefectura', '/api/qr/validar-credencial-alumno', {
    qrData,
    tipoMovimiento: 'ENTRADA',
    contexto: 'PLANTEL',
  });
