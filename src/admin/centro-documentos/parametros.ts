import { botonPorId, campoPorId, escribir, mostrar, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaInput, hoy } from '../../runtime/formato/fecha';
import { cederAlEscribir } from '../../runtime/formulario/ceder-al-escribir';
import { desplazarHasta } from '../../runtime/movimiento';
import { prepararBuscadorDeAlumnos } from '../comun/buscador-alumno';
import { ofrecerCatalogos } from '../comun/catalogos';
import { type Alumno, buscarEnElPadron } from '../comun/datos/alumnos';
import type { Documento } from '../comun/datos/documentos';

export const ALUMNO = 'Alumno';
export const CAJA_DE_ALUMNO = 'param-idAlumnado-search';

/** Fields of each parameter. A group needs its grade and its shift: every grade has its A. */
const CAMPOS = {
  idAlumnado: { idAlumnado: ALUMNO },
  idGrupo: { idGrado: 'Grado', idGrupo: 'Grupo', idTurno: 'Turno' },
  fechaInicio: { fechaInicio: 'Fecha de inicio' },
  fechaFin: { fechaFin: 'Fecha de fin' },
};

const camposDe = (parametro: string): [id: string, nombre: string][] =>
  Object.entries(Object.hasOwn(CAMPOS, parametro) ? CAMPOS[parametro as keyof typeof CAMPOS] : {});

const valorDe = (id: string) => porId(`param-${id}`) as HTMLInputElement | HTMLSelectElement;

let documento: Documento | undefined;

export const elegido = () => documento;

const TREINTA_DIAS = 30 * 24 * 60 * 60 * 1000;

function ponerValoresIniciales() {
  campoPorId(CAJA_DE_ALUMNO).value = '';
  for (const id of ['idAlumnado', 'idGrado', 'idGrupo', 'idTurno']) valorDe(id).value = '';
  valorDe('fechaInicio').value = formatearFechaInput(enLaEscuela(Date.now() - TREINTA_DIAS));
  valorDe('fechaFin').value = hoy();
}

/** Shows the fields of a document, in its own order. */
function mostrarCampos({ parametros }: Documento) {
  for (const lugar of porId('params-fields').children) lugar.classList.add('hidden');
  for (const { nombre, opcional } of parametros) {
    const lugar = porId('params-fields').querySelector(`[data-parametro="${nombre}"]`);
    if (!lugar) continue;
    lugar.classList.remove('hidden');
    lugar.parentElement?.append(lugar);
    const etiquetas = lugar.querySelectorAll('label');
    for (const [orden, [id, suyo]] of camposDe(nombre).entries()) {
      if (etiquetas[orden]) etiquetas[orden].textContent = `${suyo}${opcional ? ' (opcional)' : ''}`;
      const control = valorDe(id);
      const ninguno = control instanceof HTMLSelectElement && control.options[0];
      const cual = suyo.toLowerCase();
      if (ninguno) ninguno.text = opcional ? `Todos los ${cual}s` : `Seleccione un ${cual}`;
    }
  }
}

/** Opens the parameters of a document, or closes them. */
export function elegir(nuevo: Documento | undefined): void {
  documento = nuevo;
  mostrar(nuevo !== undefined, 'params-section');
  if (!nuevo) return;
  escribir('doc-selected-name', nuevo.nombre);
  ponerValoresIniciales();
  mostrarCampos(nuevo);
  void ofrecerCatalogos();
  desplazarHasta(porId('params-section'), 'nearest');
  porId('params-fields')
    .querySelector<HTMLElement>(':scope > :not(.hidden) :is(input:not([type="hidden"]), select)')
    ?.focus({ preventScroll: true });
}

/** Reads the fields, and names the first one that still has to be filled in. */
export function leerParametros({ parametros }: Documento) {
  const campos = parametros.flatMap(({ nombre }) => camposDe(nombre));
  const valores: Record<string, string> = Object.fromEntries(campos.map(([id]) => [id, valorDe(id).value]));
  const exigidos = parametros.flatMap(({ nombre, opcional }) => {
    const suyos = camposDe(nombre);
    return opcional ? [] : suyos.length ? suyos : [[nombre, nombre]];
  });
  // Whoever typed a name means one student: without a choice an optional one would stand for all of them.
  const sinElegir = valores.idAlumnado === '' && campoPorId(CAJA_DE_ALUMNO).value.trim() !== '';
  const [, falta] = exigidos.find(([id = '']) => !valores[id]) ?? [];
  return { valores, falta: sinElegir ? ALUMNO : falta };
}

export function seleccionarAlumno(id: string, nombre: string, control: string): void {
  valorDe('idAlumnado').value = id;
  campoPorId(CAJA_DE_ALUMNO).value = `${nombre} (${control})`;
}

let buscador: ReturnType<typeof prepararBuscadorDeAlumnos> | undefined;

/** Waits until it is known whether the number that was typed is somebody's. */
export const saberAlumno = () => buscador?.terminar();

export function prepararParametros(): void {
  cederAlEscribir(campoPorId(CAJA_DE_ALUMNO), () => valorDe('idAlumnado').value !== ''); // papers are made one after the other
  buscador = prepararBuscadorDeAlumnos({
    caja: CAJA_DE_ALUMNO,
    hallados: 'alumno-results',
    buscar: buscarEnElPadron,
    detalle: ({ control }: Alumno) => control || 'Sin No. Control',
    siNoHayNadie: 'Sin resultados',
    alElegir: ({ id, nombre, control }) => seleccionarAlumno(id, nombre, control),
    seguir: () => botonPorId('btn-generar').focus(),
    alOlvidar() {
      valorDe('idAlumnado').value = '';
    },
  });
}
