import type { Datos } from '../../../runtime/formulario/campos';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, primero, type Registro, registroDe, siNo, texto } from '../../../runtime/registro';
import { alCargar } from './leer';

/** Grade, group or shift. */
export interface Parte {
  /** Code as the server has it, at times with blanks behind it. */
  codigo: string;
  nombre: string;
}

/** Fields under which the server keeps code and name. */
const CAMPOS = {
  grados: { id: 'Id_Grado', nombre: 'NomGrado' },
  grupos: { id: 'Id_Grupo', nombre: 'Grupo' },
  turnos: { id: 'Id_Turno', nombre: 'Turno' },
};

export type Catalogo = keyof typeof CAMPOS;

/** Choice of a filter. Some schools have groups that belong to one shift. */
export interface OpcionDeCatalogo extends Opcion {
  idTurno?: string;
}

export function pedirOpciones(catalogo: Catalogo): Promise<OpcionDeCatalogo[]> {
  const { id, nombre } = CAMPOS[catalogo];
  return pedir(`/api/filtros/${catalogo}`, {
    leer: ({ data }) =>
      listaDe(data, (una) => ({
        id: idDe(primero(una, id, id.toLowerCase(), id.toUpperCase(), 'id')),
        nombre: texto(
          una,
          nombre,
          nombre.toLowerCase(),
          'Grado',
          'NomGrupo',
          'Nombre_Grupo',
          'nombre_grupo',
          'Nombre',
          'nombre',
          id,
        ),
        idTurno: idDe(una.Id_Turno),
      })),
    siSeNiega: 'No se pudieron cargar los filtros.',
  });
}

const RAIZ = '/api/gestion-academica';

const leerParte =
  (catalogo: Catalogo) =>
  (cruda: Registro): Parte => ({
    codigo: String(cruda[CAMPOS[catalogo].id] ?? ''),
    nombre: texto(cruda, CAMPOS[catalogo].nombre),
  });

const leerGrado = (crudo: Registro) => ({
  ...leerParte('grados')(crudo),
  nivel: texto(crudo, 'Nivel_Educativo'),
  /** Division of its year: "SEMESTRE". */
  regimen: texto(crudo, 'Tipo_Periodo'),
  orden: numero(crudo, 'Numero_Orden') || undefined,
  meses: numero(crudo, 'Duracion_Meses') || undefined,
  ultimo: siNo(crudo, 'Es_Ultimo_Nivel'),
  activo: siNo(crudo, 'Activo'),
  reinscripcion: siNo(crudo, 'Permite_Reinscripcion'),
});

export type Grado = ReturnType<typeof leerGrado>;

const pedirLista = <Uno>(catalogo: Catalogo, leer: (crudo: Registro) => Uno) =>
  alCargar(pedir(`${RAIZ}/${catalogo}`, { leer: ({ data }) => listaDe(data, leer) }));

export const pedirGrados = () => pedirLista('grados', leerGrado);
export const pedirGrupos = () => pedirLista('grupos', leerParte('grupos'));
export const pedirTurnos = () => pedirLista('turnos', leerParte('turnos'));

/** Asks for the groups to filter by; they come from the school's own catalogue where the filters have none. */
export async function pedirGruposParaFiltrar(): Promise<Opcion[]> {
  const grupos = await pedirOpciones('grupos').catch(() => []);
  return grupos.length ? grupos : (await pedirGrupos()).map(({ codigo, nombre }) => ({ id: codigo, nombre }));
}

const enteroDe = (escrito = '') => Number.parseInt(escrito, 10) || null;

const cuerpoDeGrado = (datos: Datos) => ({
  Nivel_Educativo: datos.nivel || null,
  Tipo_Periodo: datos.regimen || null,
  Numero_Orden: enteroDe(datos.orden),
  Duracion_Meses: enteroDe(datos.meses),
  Es_Ultimo_Nivel: Boolean(datos.ultimo),
  Activo: Boolean(datos.activo),
  Permite_Reinscripcion: Boolean(datos.reinscripcion),
});

const direccion = (catalogo: Catalogo, codigo: string) => `${RAIZ}/${catalogo}/${encodeURIComponent(codigo)}`;

const SIN_RAZON = 'Error en la petición';

/** Saves a grade, group or shift. Its code is given once, with the new record; afterwards it only names it. */
export function guardarParte(catalogo: Catalogo, datos: Datos, esNueva: boolean): Promise<string> {
  const { id, nombre } = CAMPOS[catalogo];
  const codigo = (datos.codigo ?? '').trim();
  return pedir(esNueva ? `${RAIZ}/${catalogo}` : direccion(catalogo, codigo), {
    metodo: esNueva ? 'POST' : 'PUT',
    cuerpo: { [id]: codigo, [nombre]: datos.nombre, ...(catalogo === 'grados' && cuerpoDeGrado(datos)) },
    siSeNiega: SIN_RAZON,
  });
}

export const eliminarParte = (catalogo: Catalogo, { codigo }: Parte) =>
  pedir(direccion(catalogo, codigo), { metodo: 'DELETE', siSeNiega: SIN_RAZON });

const leerEstadisticas = ({ resumen, gradosPorNivel }: Registro) => {
  const totales = registroDe(resumen);
  return {
    grados: numero(totales, 'totalGrados') ?? 0,
    grupos: numero(totales, 'totalGrupos') ?? 0,
    turnos: numero(totales, 'totalTurnos') ?? 0,
    niveles: numero(totales, 'nivelesEducativos') ?? 0,
    porNivel: listaDe(gradosPorNivel, (nivel) => ({
      nivel: texto(nivel, 'Nivel_Educativo'),
      grados: numero(nivel, 'Total') ?? 0,
      regimen: texto(nivel, 'Tipo_Periodo'),
    })),
  };
};

export type Estadisticas = ReturnType<typeof leerEstadisticas>;

export const pedirEstadisticas = () =>
  alCargar(pedir(`${RAIZ}/estadisticas`, { leer: ({ data }) => leerEstadisticas(registroDe(data)) }));
