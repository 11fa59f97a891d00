import { mostrarEspera } from '../../runtime/avisos/carga';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { leerFormulario } from '../../runtime/formulario/campos';
import { descargarPadron } from '../comun/datos/alumnos';

/** Saves the register as the server's workbook. The class and the search above the list count, not the state. */
export async function exportarReporteExcel(): Promise<void> {
  const { grado = '', grupo = '', turno = '', buscar = '' } = leerFormulario('filtros');
  const terminar = mostrarEspera(
    'Generando reporte institucional',
    'Construyendo libro Excel con estilos corporativos, tabla con todos los bordes y diagnóstico analítico con IA...',
  );
  try {
    await descargarPadron({ grado, grupo, turno, buscar: buscar.trim() });
    mostrarNotificacion('Reporte generado', 'success', {
      texto:
        'El reporte de alumnos se descargó con éxito en formato Excel (.xlsx) con todos los bordes y bloque analítico IA.',
    });
  } catch (error) {
    console.warn('[Tesmor] Padrón sin exportar:', error);
    const texto = mensajeDe(error, 'No se pudo generar el reporte en Excel.');
    void abrirDialogo({ icono: 'error', titulo: 'Error al exportar', texto });
  } finally {
    terminar();
  }
}
