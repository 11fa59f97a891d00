import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera } from '../../runtime/controles';
import { boton, campo, mostrar } from '../../runtime/elementos';
import { esTelefono } from '../../runtime/formato/telefono';
import { llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { motivoDeNegativa } from '../comun/datos/negativa';
import { type Contacto, guardarContacto } from '../comun/datos/perfil';
import { anotarContacto, avisarFalla, esperarPerfil } from './perfil';

const FORMULARIO = 'edit-contacto';

function alternar(editando: boolean) {
  mostrar(editando, FORMULARIO);
  mostrar(!editando, 'view-contacto', 'btn-editar');
  (editando ? campo('edit-correo') : boton('btn-editar')).focus();
}

export const cerrarEdicion = () => alternar(false);

async function editar() {
  try {
    llenarFormulario(FORMULARIO, { ...(await esperarPerfil()) });
    alternar(true);
  } catch (error) {
    avisarFalla(error);
  }
}

/** The first field that won't do, and why. */
function revisarContacto({ correo, telefono }: Contacto): [campo: string, motivo: string] | undefined {
  if (correo && !correo.includes('@')) return ['edit-correo', 'Correo electrónico inválido'];
  if (telefono && !esTelefono(telefono)) return ['edit-telefono', 'El teléfono debe tener 10 dígitos'];
  return undefined;
}

async function guardar(contacto: Contacto): Promise<boolean> {
  const falla = revisarContacto(contacto);
  if (falla) {
    const [lugar, motivo] = falla;
    mostrarNotificacion(motivo, 'error');
    mostrarMotivo(campo(lugar), motivo);
    campo(lugar).focus();
    return false;
  }
  try {
    await guardarContacto(contacto);
  } catch (error) {
    mostrarNotificacion(motivoDeNegativa(error) || 'Error de conexión', 'error');
    return false;
  }
  mostrarNotificacion('Perfil actualizado correctamente', 'success');
  anotarContacto(contacto);
  cerrarEdicion();
  return true;
}

/** Teachers keep their e-mail, telephone and address up to date. */
export function setupEditMode(): void {
  const editarContacto = boton('btn-editar');
  editarContacto.addEventListener('click', () => void conEspera(editarContacto, 'Cargando...', editar));
  boton('btn-cancelar').addEventListener('click', cerrarEdicion);
  prepararFormulario(FORMULARIO, {
    mientras: 'Guardando...',
    guardar: ({ correo = '', telefono = '', domicilio = '' }) => guardar({ correo, telefono, domicilio }),
  });
}
