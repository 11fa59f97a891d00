import { campoPorId, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaInput, hoy } from '../../runtime/formato/fecha';
import { prepararCalendario } from '../../runtime/formulario/calendario';
import { leerFormulario } from '../../runtime/formulario/campos';
import { escucharSegmentos } from '../../runtime/segmentos';
import { enConsulta } from '../comun/datos/reportes';
import { filtrosElegidos } from '../comun/filtros-elegidos';
import { escribirDia } from './textos';

const DIA_MS = 86_400_000;

const haceDias = (dias: number) => enLaEscuela(Date.now() - dias * DIA_MS);

function primeroDelMes(): Date {
  const hoy = enLaEscuela();
  return new Date(hoy.getFullYear(), hoy.getMonth(), 1);
}

/** First days of the periods, all of which end today. */
const INICIOS: Record<string, () => Date> = {
  hoy: () => haceDias(0),
  '7d': () => haceDias(7),
  '30d': () => haceDias(30),
  mes: primeroDelMes,
};

/** Prepares the dates, and the periods that set both. Only a period asks for the figures by itself. */
export function prepararPeriodo(alElegir: () => unknown): void {
  const fin = prepararCalendario('fecha-fin', { dia: hoy() });
  const inicio = prepararCalendario('fecha-inicio', {
    dia: formatearFechaInput(haceDias(30)),
    alElegir: (dia) => {
      if (dia > fin.dia()) fin.poner(dia);
    },
  });
  escucharSegmentos('periodos', (periodo) => {
    inicio.poner(formatearFechaInput(INICIOS[periodo]?.() ?? enLaEscuela()));
    fin.poner(hoy());
    alElegir();
  });
  const inicial = porId('periodos').querySelector<HTMLElement>('[aria-pressed="true"]');
  porId('filtros').addEventListener('reset', () => setTimeout(() => inicial?.click()));
}

export const leerFechas = () => ({
  fechaInicio: campoPorId('fecha-inicio').value,
  fechaFin: campoPorId('fecha-fin').value,
});

/** Reads the class among the filters; a part that isn't chosen is empty. */
export function leerClase() {
  const { idGrado = '', idGrupo = '', idTurno = '' } = leerFormulario('filtros');
  return { idGrado, idGrupo, idTurno };
}

/** Gives all filters of figures and files, as an address has them. */
export const leerConsulta = (): string =>
  enConsulta({
    ...leerFechas(),
    ...Object.fromEntries(Object.entries(leerClase()).filter(([, codigo]) => codigo)),
  });

/** Says on paper, where there are no filters, what the figures are of. */
export function describirConsulta(): string {
  const { fechaInicio, fechaFin } = leerFechas();
  return [`Del ${escribirDia(fechaInicio)} al ${escribirDia(fechaFin)}`, filtrosElegidos()].filter(Boolean).join(' · ');
}
