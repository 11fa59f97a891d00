import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { type Envio, enviarUnaVez, quiereRepetir } from '../../../runtime/una-vez/enviar';
import { fueRechazado } from '../../../runtime/una-vez/noticia';
import { type ClaseVigilada, recordarPaseDeLista } from '../../comun/datos/monitoreo';

const atencion = (texto: string): OpcionesDialogo => ({ icono: 'warning', titulo: 'Atención', texto });

async function mandar(recordatorio: Envio): Promise<OpcionesDialogo> {
  const terminar = mostrarEspera('Enviando recordatorio...');
  try {
    const mensaje = await enviarUnaVez(recordatorio);
    return { icono: 'success', titulo: '¡Enviado!', texto: mensaje || 'Recordatorio despachado correctamente.' };
  } catch (error) {
    if (fueRechazado(error)) return atencion(error.message);
    return { icono: 'error', titulo: 'Error', texto: mensajeDe(error) };
  } finally {
    terminar();
  }
}

/** Reminds the teacher of one class. Asks only where he may have been reminded of it already. */
export async function enviarRecordatorioDocente(clase: ClaseVigilada): Promise<void> {
  const { idProfesor, materia, idHorarioClase } = clase;
  if (!idProfesor) {
    await abrirDialogo(
      atencion(`La clase de ${materia || 'esta hora'} no tiene un docente registrado a quien avisar.`),
    );
    return;
  }
  const que = ['recordatorio', idProfesor, idHorarioClase, enLaEscuela().toDateString()];
  const recordatorio = { que, enviar: () => recordarPaseDeLista(clase) };
  if (await quiereRepetir(recordatorio)) await abrirDialogo(await mandar(recordatorio));
}
