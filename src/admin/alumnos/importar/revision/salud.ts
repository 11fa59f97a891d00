import { html, render } from 'lit-html';
import { tiraDeCifras } from '../../../../runtime/cifras';
import { botonPorId, campoPorId, escribir, mostrar, porId } from '../../../../runtime/elementos';
import { enumerar, pluralizar } from '../../../../runtime/formato/texto';
import { icono } from '../../../../runtime/icono';
import { insignia } from '../../../../runtime/insignia';
import type { Fila, Informe } from '../../../comun/datos/importacion';
import type { SinLeer } from '../lectura/columnas';
import { enConflicto, fallaDelTutor, nombreDelTutor, porEnviar, porInscribir } from './revision';

const seRepara = (fila: Fila) => enConflicto(fila) || fila.conflictos.some(({ sugerencia }) => sugerencia);

export const aviso = (texto: string) =>
  html`<p class="tesmor-notice is-mute mt-3">${icono('info')}<span class="wrap-anywhere">${texto}</span></p>`;

/** Students of the file who are still to be imported, and what opens another of its sheets. */
export interface OtrosAlumnos extends Pick<SinLeer, 'hojas' | 'claves'> {
  abrirHoja: (hoja: string) => unknown;
}

export const nombrarOtros = ({ hojas, claves, abrirHoja }: OtrosAlumnos) => [
  claves.length
    ? html`<p class="tesmor-notice is-warn mt-3">${icono('warning')}<span>Quizá falten alumnos: hay CURP o números de control que no se leyeron, ${enumerar(claves)}. Si son de otra lista, ponla en una hoja aparte y vuelve a elegir el archivo.</span></p>`
    : '',
  hojas.length
    ? html`<div class="tesmor-notice is-warn mt-3">${icono('warning')}<div class="flex flex-wrap items-center gap-2">
        <span>Cada hoja se importa por separado. También hay alumnos en:</span>
        ${hojas.map((hoja) => html`<button type="button" class="tesmor-btn" @click=${() => abrirHoja(hoja)}>${hoja}</button>`)}</div></div>`
    : '',
];

type Fuera = SinLeer & OtrosAlumnos & Record<'alumnos' | 'lineas', string[]>;

/** Names what the file holds and stays out: columns, sheets, students in rows that nobody sees, and who seems to be none. */
export function mostrarSinLeer({ columnas, alumnos, lineas, ...otros }: Fuera): void {
  const deColumnas = `${columnas.length === 1 ? 'No se importa la columna' : 'No se importan las columnas'} ${columnas.join(', ')}.`;
  const deAlumnos = `No se importan los ocultos, de baja o en espera: ${enumerar(alumnos, 30)}.`;
  const deLineas = `No se importa lo que no parece un alumno: ${enumerar(lineas, 10)}. Si alguien lo es, ponle su CURP en el archivo y vuelve a elegirlo.`;
  render(
    [
      nombrarOtros(otros),
      columnas.length ? aviso(deColumnas) : '',
      alumnos.length ? aviso(deAlumnos) : '',
      lineas.length ? aviso(deLineas) : '',
    ],
    porId('import-sin-leer'),
  );
}

/** Says what to do where a list has no control numbers at all: nobody writes hundreds of them here, one by one. */
function sinNumeros(filas: readonly Fila[]) {
  const nuevos = filas.filter(({ inscrito }) => !inscrito);
  if (nuevos.length < 2 || nuevos.some(({ datos }) => datos.Nro_de_Control)) return '';
  const queHacer = nuevos.some(({ datos }) => datos.curp)
    ? `La lista no trae el número de control de los ${nuevos.length} alumnos nuevos. Súbela en Excel con una columna "Matrícula", o escríbelo abajo: cada uno necesita un número que nadie más tenga en el plantel, y que ya no se cambia. La CURP no sirve, porque es su primera contraseña.`
    : 'La lista no trae CURP ni número de control, y solo por el nombre no se sabe quién es cada alumno. Súbela en Excel con una columna "CURP": la de quienes ya están inscritos viene en "Exportar Excel".';
  return html`<p class="tesmor-notice is-warn mt-3">${icono('warning')}<span>${queHacer}</span></p>`;
}

/** Says how a list of contacts, or of who is in the wrong group, reaches students who are all enrolled. */
const siSeOmiten = (inscritos: number) =>
  inscritos
    ? aviso(
        `${pluralizar(inscritos, 'alumno ya está inscrito', 'alumnos ya están inscritos')}. Para darles lo que trae esta lista, como su tutor o su grupo, quita la marca de "Omitir alumnos ya en BD".`,
      )
    : '';

/** Names the guardians who get no account, as the list knows them. */
function tutoresSinCuenta(filas: readonly Fila[]) {
  const suyos = filas.filter(fallaDelTutor);
  if (!suyos.length) return '';
  const nombres = suyos.map(
    (fila) => `${nombreDelTutor(fila) || `quien responde por ${fila.datos.Nombre_Completo}`} (fila ${fila.fila})`,
  );
  return html`<p class="tesmor-notice is-warn mt-3">${icono('warning')}<span class="wrap-anywhere"><strong>${pluralizar(suyos.length, 'tutor no se registra', 'tutores no se registran')}</strong>, por falta de nombre o de un teléfono propio de 10 dígitos: ${enumerar(nombres, 30)}.</span></p>`;
}

/** What people write where there is none: "5555555555", "sincorreo@gmail.com". */
const DE_NADIE = / ((\d)\2+$|(sin|no)[^@]?(correo|e?mail|tiene))/;

/** Names the telephones and e-mails that nobody gets, as several families have them: one of these may be right. */
function contactosComunes(filas: readonly Fila[]) {
  const todos = filas.flatMap(({ contactosComunes }) => contactosComunes);
  const comunes = [...new Set(todos)].filter((uno) => !DE_NADIE.test(uno));
  return comunes.length
    ? aviso(
        `No se toma ${enumerar(comunes, 30)}: la lista lo da a varias familias. Si es de una, corrígelo en el archivo y vuelve a elegirlo.`,
      )
    : '';
}

/** Says on the main button what it would do now. Without a report there is nothing to enrol. */
export function mostrarEnvio(informe?: Informe): void {
  const enviar = botonPorId('import-submit-btn');
  if (!informe) {
    enviar.disabled = true;
    render('Importar alumnos desde Excel', enviar);
    render('', porId('import-sin-cuenta'));
    return;
  }
  const omiteInscritos = campoPorId('import-skip-existing-check').checked;
  const listos = porInscribir(informe, omiteInscritos);
  const faltan = listos.length < porEnviar(informe, omiteInscritos).length;
  enviar.disabled = faltan && !listos.length;
  const cuantos =
    faltan && !listos.some(enConflicto)
      ? pluralizar(listos.length, 'alumno válido', 'alumnos válidos')
      : pluralizar(listos.length, 'alumno', 'alumnos');
  render(html`${icono(faltan ? 'check' : 'upload_file')}Importar ${cuantos}`, enviar);
  const omitidos = listos.length ? 0 : informe.filas.length - porEnviar(informe, omiteInscritos).length;
  render(
    [sinNumeros(informe.filas), tutoresSinCuenta(listos), contactosComunes(listos), siSeOmiten(omitidos)],
    porId('import-sin-cuenta'),
  );
}

/** Shows how the list stands, after its analysis and after each correction. */
export function mostrarSalud(informe: Informe): void {
  const { total, filas, cuentas } = informe;
  const { validos, autoreparados, existentes, discrepancias, tutores, aprobacion } = cuentas;
  render(
    tiraDeCifras([
      { leyenda: 'Total Filas', valor: total },
      { leyenda: 'Listos', valor: validos },
      { leyenda: 'Auto-reparados', valor: autoreparados },
      { leyenda: 'En Base de Datos', valor: existentes },
      { leyenda: 'Tutores IA', valor: tutores, icono: 'family_restroom' },
      { leyenda: 'Con Discrepancias', valor: discrepancias },
    ]),
    porId('import-cifras'),
  );
  const tono = discrepancias ? 'bad' : autoreparados ? 'warn' : 'ok';
  render(insignia(`${aprobacion} Salubre`, tono), porId('import-health-rate-badge'));
  for (const [cuenta, valor] of Object.entries({ total, discrepancias, autoreparados, existentes }))
    escribir(`import-cuenta-${cuenta}`, valor);
  mostrar(filas.some(seRepara), 'import-ai-autorepair-btn');
  mostrarEnvio(informe);
}
