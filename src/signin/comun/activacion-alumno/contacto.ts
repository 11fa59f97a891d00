import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarFallo } from '../../../runtime/controles';
import { campoPorId, porId } from '../../../runtime/elementos';
import { esCorreo } from '../../../runtime/formato/correo';
import { esTelefono, leerTelefono, motivoDeTelefono } from '../../../runtime/formato/telefono';

export const leerContacto = () => ({
  email: campoPorId('activacion-email').value.trim().toLowerCase(),
  telefono: leerTelefono(campoPorId('activacion-telefono').value),
  telefonoTutor: leerTelefono(campoPorId('activacion-telefono-tutor').value),
});

/** Ids of the student's own fields: each has a line that says what is wrong with it. */
export const PROPIOS = ['activacion-email', 'activacion-telefono'];

export const mostrarFalloEn = (id: string, texto: string) => mostrarFallo(`${id}-error`, texto, campoPorId(id));

/** Checks the student's own data, and says of each field what is wrong with it. */
export function revisarAlumno(): boolean {
  const { email, telefono } = leerContacto();
  const correoBien = esCorreo(email);
  const telefonoBien = esTelefono(telefono);
  // The last field comes first, so that the focus stays in the first wrong one.
  mostrarFalloEn(
    'activacion-telefono',
    telefonoBien ? '' : motivoDeTelefono(telefono, 'Tu número de celular personal debe tener exactamente 10 dígitos.'),
  );
  mostrarFalloEn(
    'activacion-email',
    correoBien ? '' : 'Ingresa un correo electrónico válido (ejemplo: nombre@ejemplo.com).',
  );
  return correoBien && telefonoBien;
}

/**
 * Tells whether the family's number is complete, and not the student's own. Where none is written, the school may have
 * one, of which only the end is known.
 */
export function hayTelefonoDelTutor(enLista = ''): boolean {
  const { telefono, telefonoTutor } = leerContacto();
  if (!telefonoTutor) return enLista !== '' && !telefono.endsWith(enLista);
  return esTelefono(telefonoTutor) && telefonoTutor !== telefono;
}

/** Says under the family's number, while it is being typed, whether it will do. */
export function avisarDelTelefonoDelTutor(): void {
  const { telefonoTutor } = leerContacto();
  const estado = !esTelefono(telefonoTutor) ? 'hint' : hayTelefonoDelTutor() ? 'success' : 'duperror';
  for (const nota of ['hint', 'duperror', 'success'])
    porId(`activacion-tutor-${nota}`).classList.toggle('hidden', nota !== estado);
  const lugar = campoPorId('activacion-telefono-tutor');
  lugar.setAttribute('aria-invalid', String(estado === 'duperror'));
  lugar.classList.toggle('border-ok!', estado === 'success');
}

/** Checks the family's number, or the one on the school's list, and says why it should be a true one. */
export function revisarTutor(enLista?: string): boolean {
  const { telefonoTutor } = leerContacto();
  const lugar = campoPorId('activacion-telefono-tutor');
  mostrarFallo('activacion-tutor-error', '', lugar);
  if (hayTelefonoDelTutor(enLista)) return true;
  if (!esTelefono(telefonoTutor)) {
    const incompleto = 'El número celular de tu padre, madre o tutor debe tener exactamente 10 dígitos.';
    mostrarFallo('activacion-tutor-error', motivoDeTelefono(telefonoTutor, incompleto), lugar);
    return false;
  }
  mostrarFallo(
    'activacion-tutor-error',
    'El número de teléfono del tutor debe ser diferente a tu número celular.',
    lugar,
  );
  void abrirDialogo({
    icono: 'warning',
    titulo: 'Número telefónico duplicado',
    contenido: html`<p>Por tu propia seguridad, el teléfono del tutor <strong>no puede ser el mismo</strong> que tu celular personal.</p>
      <p class="tesmor-notice is-warn mt-4">Recuerda: La dirección escolar validará este contacto para avisos de asistencia y emergencias. Si registras un número erróneo o inventado, se te llamará la atención y se citará a tus padres.</p>`,
    confirmar: 'Entendido, corregir',
  });
  return false;
}
