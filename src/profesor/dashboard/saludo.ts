// Greets the teacher by title, short name and time of day.
import { escribir } from '../../runtime/elementos';
import { conMayuscula } from '../../runtime/formato/palabras';
import { fechaConDia } from '../comun/horas';

/** Titles, by what the school's lists write before a name. */
const TITULOS: Record<string, string> = {
  ING: 'Ing.',
  INGENIERO: 'Ing.',
  INGENIERA: 'Ing.',
  LIC: 'Lic.',
  LICENCIADO: 'Lic.',
  LICENCIADA: 'Lic.',
  MTRO: 'Mtro.',
  MTRA: 'Mtra.',
  DR: 'Dr.',
  DRA: 'Dra.',
  PROF: 'Prof.',
  PROFA: 'Profa.',
  ARQ: 'Arq.',
  PSIC: 'Psic.',
};

const PARTICULAS = ['DE', 'DEL', 'LA', 'LAS', 'LOS', 'Y', 'E', 'SAN'];

/** Frequent given names. They show whether a list writes the given name or the surname first. */
const NOMBRES = new Set(
  `DANIEL JUAN JOSE JOSÉ MARIA MARÍA CARLOS LUIS MIGUEL FRANCISCO JORGE ANTONIO PEDRO MANUEL ALEJANDRO EDUARDO FERNANDO
  ROBERTO RICARDO JAVIER RAFAEL ENRIQUE SERGIO VICTOR VÍCTOR CESAR CÉSAR MARCO MARCOS ANDRES ANDRÉS ALBERTO GABRIEL
  ANGEL ÁNGEL HECTOR HÉCTOR DAVID ARTURO RAUL RAÚL ARMANDO ALVARO ÁLVARO ISAAC NEWTON ELENA GUADALUPE CARMEN LUZ
  FERNANDA PATRICIA TERESA ROSA`.split(/\s+/),
);

const esNombre = (palabra = '') => NOMBRES.has(palabra.toUpperCase());
const esParticula = (palabra = '') => PARTICULAS.includes(palabra.toUpperCase());

function capitalizar(palabra: string): string {
  const minusculas = palabra.toLowerCase();
  return esParticula(palabra) ? minusculas : conMayuscula(minusculas);
}

/** Gives the first surname of these words, with its particles: "de la Cruz". */
function apellidoDesde(palabras: string[]): string[] {
  const ultima = palabras.findIndex((palabra) => !esParticula(palabra));
  return palabras.slice(0, ultima < 0 ? undefined : ultima + 1);
}

function nombreCorto(palabras: string[], conTitulo: boolean): string[] {
  const [primera, segunda] = palabras;
  const ultima = palabras.at(-1) ?? '';
  const esLargo = palabras.length > 2;
  if (esLargo && !conTitulo && esNombre(ultima) && !esNombre(primera))
    return [ultima, ...apellidoDesde(palabras.slice(0, -1))];
  const nombres = esLargo && esNombre(segunda) && (conTitulo || esNombre(primera)) ? 2 : 1;
  return [...palabras.slice(0, nombres), ...apellidoDesde(palabras.slice(nombres))];
}

/** Shortens a name for the greeting: "MTRA GUADALUPE ORTEGA RUIZ" becomes "Mtra. Guadalupe Ortega". */
export function formatearNombreConTitulo(texto: unknown): string {
  const completo = typeof texto === 'string' ? texto.trim() : '';
  if (!completo || completo.toLowerCase() === 'profesor') return 'Profesor';
  const [, escrito = '', resto = ''] = /^(\p{L}+)\.?\s+(.+)$/su.exec(completo) ?? [];
  const titulo = TITULOS[escrito.toUpperCase()];
  const palabras = (titulo ? resto : completo).split(/\s+/);
  return [titulo ?? 'Lic.', ...nombreCorto(palabras, titulo !== undefined).map(capitalizar)].join(' ');
}

export function saludoDe(hora: number): string {
  if (hora >= 12 && hora < 19) return 'Buenas tardes';
  return hora >= 19 || hora < 5 ? 'Buenas noches' : 'Buenos días';
}

/** Writes greeting and date. Without a name the page keeps its plain title. */
export function actualizarSaludo(nombre: string | undefined, ahora: Date): void {
  escribir('fecha-hoy', fechaConDia(ahora));
  if (nombre !== undefined) escribir('saludo', `¡${saludoDe(ahora.getHours())}, ${formatearNombreConTitulo(nombre)}!`);
}
