import { boton, campo, escribir, mostrar, porId } from '../../runtime/elementos';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { prepararBuscadorDeAlumnos } from '../comun/buscador-alumno';
import { ofrecerCatalogos } from '../comun/catalogos';
import { type Alumno, buscarEnElPadron } from '../comun/datos/alumnos';
import type { Documento } from '../comun/datos/documentos';

const NOMBRES = { idAlumnado: 'Alumno', idGrupo: 'Grupo', fechaInicio: 'Fecha de inicio', fechaFin: 'Fecha de fin' };

type Parametro = keyof typeof NOMBRES;

const tieneCampo = (nombre: string): nombre is Parametro => Object.hasOwn(NOMBRES, nombre);
const lugarDe = (nombre: Parametro) => porId('params-fields').querySelector(`[data-parametro="${nombre}"]`);
const valorDe = (nombre: Parametro) => porId(`param-${nombre}`) as HTMLInputElement | HTMLSelectElement;

let documento: Documento | undefined;

/** The document whose parameters show. */
export const elegido = () => documento;

const TREINTA_DIAS = 30 * 24 * 60 * 60 * 1000;

function ponerValoresIniciales() {
  campo('param-idAlumnado-search').value = '';
  for (const nombre of ['idAlumnado', 'idGrupo'] as const) valorDe(nombre).value = '';
  valorDe('fechaInicio').value = formatearFechaInput(new Date(Date.now() - TREINTA_DIAS));
  valorDe('fechaFin').value = formatearFechaInput(new Date());
}

/** Shows the fields of a document, in its own order. */
function mostrarCampos({ parametros }: Documento) {
  for (const lugar of porId('params-fields').children) lugar.classList.add('hidden');
  for (const { nombre, opcional } of parametros) {
    const lugar = tieneCampo(nombre) && lugarDe(nombre);
    if (!lugar) continue;
    lugar.classList.remove('hidden');
    lugar.parentElement?.append(lugar);
    const etiqueta = lugar.querySelector('label');
    if (etiqueta) etiqueta.textContent = `${NOMBRES[nombre]}${opcional ? ' (opcional)' : ''}`;
    const [ninguno] = porId('param-idGrupo', HTMLSelectElement).options;
    if (nombre === 'idGrupo' && ninguno) ninguno.text = opcional ? 'Todos los grupos' : 'Seleccione un grupo';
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
  porId('params-section').scrollIntoView({ behavior: 'smooth', block: 'nearest' });
}

/** What the fields hold, and the name of the first one that still has to be filled in. */
export function leerParametros({ parametros }: Documento) {
  const valores = Object.fromEntries(
    parametros.flatMap(({ nombre }) => (tieneCampo(nombre) ? [[nombre, valorDe(nombre).value]] : [])),
  );
  const falta = parametros.find(({ nombre, opcional }) => !opcional && !valores[nombre])?.nombre;
  return { valores, falta: falta && tieneCampo(falta) ? NOMBRES[falta] : falta };
}

export function seleccionarAlumno(id: string, nombre: string, control: string): void {
  valorDe('idAlumnado').value = id;
  campo('param-idAlumnado-search').value = `${nombre} (${control})`;
}

export function prepararParametros(): void {
  prepararBuscadorDeAlumnos({
    caja: 'param-idAlumnado-search',
    hallados: 'alumno-results',
    buscar: buscarEnElPadron,
    detalle: ({ control }: Alumno) => control || 'Sin No. Control',
    siNoHayNadie: 'Sin resultados',
    alElegir: ({ id, nombre, control }) => {
      seleccionarAlumno(id, nombre, control);
      boton('btn-generar').focus();
    },
    alOlvidar() {
      valorDe('idAlumnado').value = '';
    },
  });
}
