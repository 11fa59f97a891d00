import type { jsPDF } from 'jspdf';
import { avisar } from '../avisar';
import { formatDate } from '../textos';
import { datosCache, type Informe, SIN_REGISTROS, type TipoDeInforme } from './informe';

type Renglon = [y: number, tamano: number, color: [number, number, number], texto: string];

const TINTA: Renglon[2] = [15, 23, 42];
const GRIS: Renglon[2] = [100, 100, 100];
const AZUL: Renglon[2] = [81, 155, 233];

const MARGEN_MM = 20;
const ANCHO_MM = 170;
const ALTO_MM = 297;
/** At least so much lies between two lines. */
const PASO_MM = 7;

const renglonesDe = ({ tipo, titulo, dato, fechaInicio, fechaFin, de }: Informe): Renglon[] => [
  [20, 18, TINTA, 'Tesmor - Reporte de Asistencia'],
  [28, 11, GRIS, `Fecha de emisión: ${new Date().toLocaleString('es-MX')}`],
  [35, 11, GRIS, `Periodo evaluado: ${formatDate(fechaInicio)} al ${formatDate(fechaFin)}`],
  [48, 14, AZUL, ['Ámbito:', tipo.toUpperCase(), de && `- ${de}`].filter(Boolean).join(' ')],
  [56, 11, GRIS, dato ?? titulo],
];

async function escribir(informe: Informe): Promise<jsPDF> {
  const [{ jsPDF }, { autoTable }] = await Promise.all([import('jspdf'), import('jspdf-autotable')]);
  const { columnas, registros } = informe;
  const hoja = new jsPDF({ compress: true });
  let debajo = 0;
  for (const [y, tamano, color, texto] of renglonesDe(informe)) {
    hoja.setFontSize(tamano).setTextColor(...color);
    const lineas: string[] = hoja.splitTextToSize(texto, ANCHO_MM);
    const alto = Math.max(y, debajo);
    hoja.text(lineas, MARGEN_MM, alto);
    debajo = alto + lineas.length * PASO_MM;
  }
  autoTable(hoja, {
    startY: debajo,
    margin: MARGEN_MM,
    head: [columnas.map(({ titulo }) => titulo)],
    headStyles: { fillColor: TINTA },
    body: registros.length
      ? registros.map((registro) => columnas.map(({ texto }) => texto(registro)))
      : [[{ content: SIN_REGISTROS, colSpan: columnas.length }]],
  });
  const paginas = hoja.getNumberOfPages();
  hoja.setFontSize(9).setTextColor(...GRIS);
  for (let pagina = 1; pagina <= paginas; pagina++)
    hoja.setPage(pagina).text(`Página ${pagina} de ${paginas}`, MARGEN_MM + ANCHO_MM, ALTO_MM - 10, { align: 'right' });
  return hoja;
}

/** The last report of this kind with all its records, also those on the list's other pages. */
export async function exportarPDF(tipo: TipoDeInforme): Promise<void> {
  const informe = datosCache[tipo];
  if (!informe) return avisar('Genera el reporte primero', 'warning');
  try {
    const hoja = await escribir(informe);
    hoja.save(`TESMOR_Reporte_${tipo}_${Date.now()}.pdf`);
    avisar('Reporte PDF descargado con éxito', 'success');
  } catch (error) {
    console.error('[Tesmor] PDF sin hacer:', error);
    avisar('Error generando PDF', 'error');
  }
}
