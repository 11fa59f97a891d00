import { cambiarCorreoConContrasena } from '../../runtime/avisos/con-contrasena';
import { salidaDe } from '../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera, volverAlCampo } from '../../runtime/controles';
import { botonPorId, campoPorId, mostrar } from '../../runtime/elementos';
import { esTelefono, leerTelefono, motivoDeTelefono, telefonoGuardado } from '../../runtime/formato/telefono';
import { leerFormulario, llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';
import { respetarLoAjeno } from '../../runtime/formulario/lo-ajeno';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { motivoDeNegativa } from '../comun/datos/negativa';
import { type Contacto, guardarContacto, pedirPerfil } from '../comun/datos/perfil';
import { anotarContacto, avisarFalla, esperarPerfil } from './perfil';

const FORMULARIO = 'edit-contacto';

const loAjeno = respetarLoAjeno(FORMULARIO);

/** Telephone with which the form was opened. The office also takes those of other countries. */
let telefonoDeAntes = '';

function alternar(editando: boolean) {
  mostrar(editando, FORMULARIO);
  mostrar(!editando, 'view-contacto', 'btn-editar');
  (editando ? campoPorId('edit-correo') : botonPorId('btn-editar')).focus();
}

export const cerrarEdicion = () => alternar(false);

async function editar() {
  try {
    const perfil = { ...(await esperarPerfil()) };
    telefonoDeAntes = telefonoGuardado(perfil.telefono ?? '');
    llenarFormulario(FORMULARIO, { ...perfil, telefono: telefonoDeAntes });
    loAjeno.anotar(perfil);
    alternar(true);
  } catch (error) {
    avisarFalla(error);
  }
}

/** Gives the first wrong field and the reason, if there is one. */
function revisarContacto({ correo, telefono }: Contacto): [campo: string, motivo: string] | undefined {
  if (correo && !correo.includes('@')) return ['edit-correo', 'Correo electrónico inválido'];
  if (telefono && telefono !== telefonoDeAntes && !esTelefono(telefono))
    return ['edit-telefono', motivoDeTelefono(telefono, 'El teléfono debe tener 10 dígitos')];
  return undefined;
}

const leerContacto = (): Contacto => {
  const { correo = '', telefono = '', domicilio = '' } = leerFormulario(FORMULARIO);
  return { correo, telefono, domicilio };
};

/**
 * Saves the contact data. Fields that the teacher left alone are sent as the office has them by now. Gives nothing to
 * whoever doesn't give the password for another e-mail.
 */
async function enviar(): Promise<Contacto | undefined> {
  const perfil = await pedirPerfil();
  loAjeno.ponerAlDia(perfil);
  const contacto = leerContacto();
  if (contacto.correo === perfil.correo) await guardarContacto(contacto);
  else if (!(await cambiarCorreoConContrasena((password) => guardarContacto({ ...contacto, password }))))
    return undefined;
  return contacto;
}

async function guardar(): Promise<boolean> {
  const falla = revisarContacto(leerContacto());
  if (falla) {
    const [id, motivo] = falla;
    const lugar = campoPorId(id);
    mostrarNotificacion(motivo, 'error');
    mostrarMotivo(lugar, motivo);
    volverAlCampo(lugar);
    return false;
  }
  try {
    const guardado = await enviar();
    if (!guardado) return false;
    anotarContacto(guardado);
  } catch (error) {
    if (salidaDe(error)) throw error;
    mostrarNotificacion(motivoDeNegativa(error) || 'Error de conexión', 'error');
    return false;
  }
  mostrarNotificacion('Perfil actualizado correctamente', 'success');
  cerrarEdicion();
  return true;
}

export function prepararContacto(): void {
  const editarContacto = botonPorId('btn-editar');
  editarContacto.addEventListener('click', () => void conEspera(editarContacto, 'Cargando...', editar));
  botonPorId('btn-cancelar').addEventListener('click', cerrarEdicion);
  leerAlEscribir(campoPorId('edit-telefono'), leerTelefono);
  prepararFormulario(FORMULARIO, { mientras: 'Guardando...', guardar });
}
