import { html } from 'lit-html';
import { dosLineas } from '../../../runtime/dos-lineas';
import { escribir, mostrar } from '../../../runtime/elementos';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { llenar } from './llenar';

interface Listado<Fila> {
  id: string;
  pedir: () => Promise<Fila[]>;
  columnas: Columna<Fila>[];
  clave: (fila: Fila) => string;
  siFalla: string;
  siNoHay: string;
  /** Id of the badge that counts the rows. */
  cuenta?: string;
}

/** Fills a card that lists records. */
export const llenarListado = <Fila>({ columnas, clave, siNoHay, cuenta, ...tarjeta }: Listado<Fila>): Promise<void> =>
  llenar({
    ...tarjeta,
    dibujar(filas) {
      if (cuenta) {
        escribir(cuenta, filas.length);
        mostrar(filas.length > 0, cuenta);
      }
      return filas.length ? tabla({ columnas, filas, clave }) : html`<p class="tesmor-chart-empty">${siNoHay}</p>`;
    },
  });

interface Alumno {
  nombre: string;
  control: string;
  grado: string;
  grupo: string;
  turno: string;
}

/** Columns that name a student and their class. */
export const DEL_ALUMNO: Columna<Alumno>[] = [
  { titulo: 'Alumno', papel: 'nombre', celda: ({ nombre, control }) => dosLineas(nombre, control) },
  {
    titulo: 'Grupo',
    celda: (alumno) => [nombrarGrupo(alumno), alumno.turno].filter(Boolean).join(' • '),
  },
];
