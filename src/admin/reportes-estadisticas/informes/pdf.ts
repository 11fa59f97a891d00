import { avisar } from '../avisar';
import { formatDate } from '../textos';
import { datosCache, type Informe, type TipoDeInforme } from './informe';

type Renglon = [y: number, tamano: number, color: [number, number, number], texto: string];

const TINTA: Renglon[2] = [15, 23, 42];
const GRIS: Renglon[2] = [100, 100, 100];
const AZUL: Renglon[2] = [81, 155, 233];

const MARGEN_MM = 20;
const ANCHO_MM = 170;

const renglonesDe = ({ tipo, fechaInicio, fechaFin, de }: Informe): Renglon[] => [
  [20, 18, TINTA, 'Tesmor - Reporte de Asistencia'],
  [28, 11, GRIS, `Fecha de emisión: ${new Date().toLocaleString('es-MX')}`],
  [35, 11, GRIS, `Periodo evaluado: ${formatDate(fechaInicio)} al ${formatDate(fechaFin)}`],
  [48, 14, AZUL, ['Ámbito:', tipo.toUpperCase(), de && `- ${de}`].filter(Boolean).join(' ')],
];

/** The cover of the last report of this kind. */
export async function exportarPDF(tipo: TipoDeInforme): Promise<void> {
  const informe = datosCache[tipo];
  if (!informe) return avisar('Genera el reporte primero', 'warning');
  try {
    const { jsPDF } = await import('jspdf');
    const hoja = new jsPDF();
    for (const [y, tamano, color, texto] of renglonesDe(informe))
      hoja
        .setFontSize(tamano)
        .setTextColor(...color)
        .text(texto, MARGEN_MM, y, { maxWidth: ANCHO_MM });
    hoja.save(`TESMOR_Reporte_${tipo}_${Date.now()}.pdf`);
    avisar('Reporte PDF descargado con éxito', 'success');
  } catch (error) {
    console.error('[Tesmor] PDF sin hacer:', error);
    avisar('Error generando PDF', 'error');
  }
}
