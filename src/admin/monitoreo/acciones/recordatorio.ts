import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { type ClaseVigilada, recordarPaseDeLista } from '../../comun/datos/monitoreo';

const atencion = (texto: string): OpcionesDialogo => ({ icono: 'warning', titulo: 'Atención', texto });

async function recordar(clase: ClaseVigilada): Promise<OpcionesDialogo> {
  const terminar = mostrarEspera('Enviando recordatorio...');
  try {
    const mensaje = await recordarPaseDeLista(clase);
    return { icono: 'success', titulo: '¡Enviado!', texto: mensaje || 'Recordatorio despachado correctamente.' };
  } catch (error) {
    if (error instanceof PeticionRechazada) return atencion(error.message);
    return { icono: 'error', titulo: 'Error', texto: mensajeDe(error) };
  } finally {
    terminar();
  }
}

/** Reminds the teacher of one class, without asking first. */
export async function enviarRecordatorioDocente(clase: ClaseVigilada): Promise<void> {
  const { idProfesor, materia } = clase;
  const sinDocente = `La clase de ${materia || 'esta hora'} no tiene un docente registrado a quien avisar.`;
  await abrirDialogo(idProfesor ? await recordar(clase) : atencion(sinDocente));
}
