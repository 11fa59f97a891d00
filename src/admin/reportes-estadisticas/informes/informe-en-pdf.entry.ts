// Writes a report's PDF beside the page: a month of a large school takes its time.
import { jsPDF } from 'jspdf';
import { autoTable } from 'jspdf-autotable';
import type { InformeEscrito } from './pdf';

type Color = [number, number, number];

const TINTA: Color = [15, 23, 42];
const GRIS: Color = [100, 100, 100];
const AZUL: Color = [81, 155, 233];

const MARGEN_MM = 20;
const ANCHO_MM = 170;
const ALTO_MM = 297;
/** Least distance between two lines. */
const PASO_MM = 7;

const renglonesDe = ({
  emision,
  ambito,
  sobre,
  periodo,
}: InformeEscrito): [y: number, tamano: number, Color, texto: string][] => [
  [20, 18, TINTA, 'Tesmor - Reporte de Asistencia'],
  [28, 11, GRIS, `Fecha de emisión: ${emision}`],
  [35, 11, GRIS, `Periodo evaluado: ${periodo}`],
  [48, 14, AZUL, `Ámbito: ${ambito}`],
  [56, 11, GRIS, sobre],
];

/** Letters that the PDF's typeface lacks. A single one would garble all of its line. */
const SIN_DIBUJO = /[^\0-\xff–—‘’“”•…€]/gu;

/** Gives the plain letter instead: "Ngātoro" is "Ngatoro". What has none is a question mark. */
const letraLlana = (letra: string): string => /^[a-z\s]/i.exec(letra.normalize('NFKD'))?.[0] ?? '?';

const conDibujo = (texto: string): string => texto.normalize().replace(SIN_DIBUJO, letraLlana);

function escribir(informe: InformeEscrito): jsPDF {
  const hoja = new jsPDF({ compress: true });
  let debajo = 0;
  for (const [y, tamano, color, texto] of renglonesDe(informe)) {
    hoja.setFontSize(tamano).setTextColor(...color);
    const lineas: string[] = hoja.splitTextToSize(conDibujo(texto), ANCHO_MM);
    const alto = Math.max(y, debajo);
    hoja.text(lineas, MARGEN_MM, alto);
    debajo = alto + lineas.length * PASO_MM;
  }
  const { institucion, titulos, dias, filas, siNoHay } = informe;
  autoTable(hoja, {
    startY: debajo,
    margin: MARGEN_MM,
    rowPageBreak: 'avoid',
    columnStyles: { [dias]: { cellWidth: 'wrap' } },
    head: [titulos],
    headStyles: { fillColor: TINTA },
    body: filas.length ? filas.map((fila) => fila.map(conDibujo)) : [[{ content: siNoHay, colSpan: titulos.length }]],
  });
  const paginas = hoja.getNumberOfPages();
  hoja.setFontSize(9).setTextColor(...GRIS);
  for (let pagina = 1; pagina <= paginas; pagina++)
    hoja
      .setPage(pagina)
      .text(conDibujo(institucion), MARGEN_MM, 10)
      .text(`Página ${pagina} de ${paginas}`, MARGEN_MM + ANCHO_MM, ALTO_MM - 10, { align: 'right' });
  return hoja;
}

addEventListener('message', ({ data }: MessageEvent<InformeEscrito>) => postMessage(escribir(data).output('blob')));
