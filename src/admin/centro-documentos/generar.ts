import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../runtime/controles';
import { botonPorId, campoPorId } from '../../runtime/elementos';
import { ahoraEscrito } from '../../runtime/formato/en-la-escuela';
import { descargarDocumento } from '../comun/datos/documentos';
import { agregarHistorial } from './historial';
import { ALUMNO, CAJA_DE_ALUMNO, elegido, leerParametros, saberAlumno } from './parametros';

/** Has the server make the chosen document. Refused or not, its parameters stay for the next one. */
export async function generarDocumento(): Promise<void> {
  const documento = elegido();
  if (!documento) return;
  await conEspera(botonPorId('btn-generar'), 'Generando...', async () => {
    await saberAlumno();
    if (elegido() !== documento) return;
    const { valores, falta } = leerParametros(documento);
    if (falta) {
      mostrarNotificacion(`Complete el campo "${falta}"`, 'warning');
      if (falta === ALUMNO) campoPorId(CAJA_DE_ALUMNO).focus();
      return;
    }
    try {
      const filename = await descargarDocumento(documento.id, valores);
      agregarHistorial({ nombre: documento.nombre, filename, fecha: ahoraEscrito() });
      mostrarNotificacion('Documento generado correctamente', 'success');
    } catch (error) {
      console.warn('[Tesmor] Documento sin generar:', error);
      mostrarNotificacion(mensajeDe(error, 'Error al generar el documento'), 'error');
    }
  });
}
