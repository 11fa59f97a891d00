import { guardarArchivo } from '../../../runtime/descargas';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { nombreInstitucion } from '../../../runtime/sesion/institucion';
import { avisar } from '../avisar';
import { escribirDia } from '../textos';
import { hacerAparte } from './aparte';
import { type Informe, SIN_REGISTROS, type TipoDeInforme, ultimosInformes } from './informe';
import { COLUMNAS } from './vista';

export interface InformeEscrito {
  institucion: string;
  /** Day and hour, which only the page knows as the school's. */
  emision: string;
  periodo: string;
  ambito: string;
  sobre: string;
  titulos: string[];
  /** Place of the column of days, which are never broken in two lines. */
  dias: number;
  filas: string[][];
  siNoHay: string;
}

const escritoDe = ({
  tipo,
  titulo,
  dato,
  fechaInicio,
  fechaFin,
  de,
  columnas,
  registros,
}: Informe): InformeEscrito => ({
  institucion: nombreInstitucion(),
  emision: enLaEscuela().toLocaleString('es-MX'),
  periodo: `${escribirDia(fechaInicio)} al ${escribirDia(fechaFin)}`,
  ambito: [tipo.toUpperCase(), de && `- ${de}`].filter(Boolean).join(' '),
  sobre: dato ?? titulo,
  titulos: columnas.map((columna) => columna.titulo),
  dias: columnas.findIndex(({ texto }) => texto === COLUMNAS.fecha.texto),
  filas: registros.map((registro) => columnas.map(({ texto }) => texto(registro))),
  siNoHay: SIN_REGISTROS,
});

/** Exports the last report of this kind, with the records of all pages. */
export async function exportarPDF(tipo: TipoDeInforme): Promise<void> {
  const informe = ultimosInformes[tipo];
  if (!informe) return avisar('Genera el reporte primero', 'warning');
  try {
    const pdf = await hacerAparte<Blob>('/js/admin/informe-en-pdf.js', escritoDe(informe));
    guardarArchivo(pdf, `${['TESMOR_Reporte', tipo, informe.de, Date.now()].filter(Boolean).join('_')}.pdf`);
    avisar('Reporte PDF descargado con éxito', 'success');
  } catch (error) {
    console.error('[Tesmor] PDF sin hacer:', error);
    avisar('Error generando PDF', 'error');
  }
}
