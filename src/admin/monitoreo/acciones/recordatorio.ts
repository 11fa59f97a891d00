import { type ClaseVigilada, recordarPaseDeLista } from '../../comun/datos/monitoreo';
import { despachar } from './despacho';

/** Reminds the teacher of one class, without asking first. */
export const enviarRecordatorioDocente = (clase: ClaseVigilada): Promise<void> =>
  despachar({
    mientras: 'Enviando recordatorio...',
    enviar: () => recordarPaseDeLista(clase),
    hecho: { titulo: '¡Enviado!', texto: 'Recordatorio despachado correctamente.' },
    siSeNiega: 'No se pudo despachar el recordatorio.',
    leve: true,
    sinRed: 'Error de red al despachar el recordatorio.',
  });
