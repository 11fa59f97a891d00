import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { type ClaseVigilada, recordarPaseDeLista } from '../../comun/datos/monitoreo';
import { despachar } from './despacho';

/** Reminds the teacher of one class, without asking first. */
export async function enviarRecordatorioDocente(clase: ClaseVigilada): Promise<void> {
  if (clase.idProfesor)
    await despachar({
      mientras: 'Enviando recordatorio...',
      enviar: () => recordarPaseDeLista(clase),
      hecho: { titulo: '¡Enviado!', texto: 'Recordatorio despachado correctamente.' },
      siSeNiega: 'No se pudo despachar el recordatorio.',
      leve: true,
      sinRed: 'Error de red al despachar el recordatorio.',
    });
  else
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Atención',
      texto: `La clase de ${clase.materia || 'esta hora'} no tiene un docente registrado a quien avisar.`,
    });
}
