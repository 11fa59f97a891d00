import { html, render } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { porId } from '../../../runtime/elementos';
import { conservarFoco } from '../../../runtime/listas/foco';
import { type Columna, tabla } from '../../../runtime/listas/tabla';

interface Lista<Fila> {
  /** Id of the element that it fills. */
  id: string;
  columnas: Columna<Fila>[];
  clave: (fila: Fila) => string;
  vacia: string;
}

export const ponerEn = (id: string, contenido: unknown): void => {
  const lugar = porId(id);
  conservarFoco(lugar, () => render(contenido, lugar));
};

export const sinNada = (texto: string) => html`<p class="p-4 text-center text-ink-2">${texto}</p>`;

export const ponerFilas = <Fila>({ id, columnas, clave, vacia }: Lista<Fila>, filas: Fila[]): void =>
  ponerEn(id, filas.length ? tabla({ columnas, filas, clave }) : sinNada(vacia));

/** Texts in the lists until their first answer. */
const MIENTRAS = {
  'semaforo-aulas': 'Cargando aulas...',
  'lista-directivo-clases': 'Cargando clases...',
  'lista-directivo-riesgo': 'Cargando alumnos en riesgo...',
  'lista-jefe-docentes': 'Cargando supervisión docente...',
  'lista-control-escolar': 'Consultando expedientes escolares...',
  'lista-finanzas': 'Consultando movimientos financieros...',
  'lista-servicio-social': 'Consultando expedientes de servicio social...',
  'lista-apoyo': 'Consultando torniquetes...',
};

export function anunciarListas(): void {
  for (const [id, texto] of Object.entries(MIENTRAS)) ponerEn(id, cargando(3, texto));
}

/** Ends the waiting of lists whose answer did not come. */
export function callarListas(): void {
  for (const id of Object.keys(MIENTRAS))
    if (porId(id).querySelector('.tesmor-loading')) ponerEn(id, sinNada('Error de conexión.'));
}
