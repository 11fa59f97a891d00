import { esIcono, type Icono } from '../../../estilos/iconos';
import type { Opcion } from '../../../runtime/formulario/opciones';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, texto } from '../../../runtime/registro';

const RAIZ = '/api/caja-notificaciones';
export const POR_PAGINA = 50;

/** Reads a colour. It becomes part of a style: anything else that comes with the data is none. */
const leerColor = (escrito: string): `#${string}` | undefined =>
  /^#[\da-f]{6}$/i.test(escrito) ? (escrito as `#${string}`) : undefined;

const GRIS = '#6b7280';

const leerIcono = (nombre: string): Icono => (esIcono(nombre) ? nombre : 'info');

/** Reads what happened with a student at the gate: he came, left, was refused, or never came. */
const leerEntrada = (cruda: Registro) => {
  const categoria = registroDe(cruda.categoria);
  const tipo = texto(cruda, 'Tipo_Movimiento');
  return {
    alumno: texto(cruda, 'Nombre_Alumno') || 'Alumno',
    control: texto(cruda, 'Nro_de_Control'),
    grado: texto(cruda, 'Grado'),
    grupo: texto(cruda, 'Grupo'),
    turno: texto(cruda, 'Turno'),
    tipo,
    detalle: texto(cruda, 'Detalle_Movimiento'),
    /** To the second; empty where nobody noted it. */
    hora: texto(cruda, 'Hora'),
    aviso: texto(cruda, 'Estado_Notificacion'),
    clase: texto(categoria, 'label') || tipo,
    severidad: texto(categoria, 'severidad') || 'info',
    icono: leerIcono(texto(categoria, 'icono')),
    color: leerColor(texto(categoria, 'color')) ?? GRIS,
  };
};

export type Entrada = ReturnType<typeof leerEntrada>;

export interface PaginaDeEntradas {
  /** The newest first. */
  entradas: Entrada[];
  /** Number of all that the filters let through. */
  total: number;
}

/** Asks for a page of today's events at the gate, from the newest on. */
export const pedirEntradas = (
  filtros: Record<string, string>,
  offset: number,
  limite = POR_PAGINA,
): Promise<PaginaDeEntradas> =>
  pedir(`${RAIZ}/feed`, {
    filtros: { ...filtros, limite, offset },
    leer: (respuesta) => ({
      entradas: listaDe(respuesta.data, leerEntrada),
      total: numero(respuesta, 'total') ?? 0,
    }),
  }).catch((cause) => {
    throw new Error('Error al cargar alertas', { cause });
  });

/** More absences than a large school has on a day. */
const TODAS_LAS_FALTAS = 500;

export const pedirFaltas = (): Promise<PaginaDeEntradas> => pedirEntradas({ tipo: 'FALTA' }, 0, TODAS_LAS_FALTAS);

/** Asks for today's events after a time of day. */
export const pedirEntradasDesde = (since: string): Promise<Entrada[]> =>
  pedir(`${RAIZ}/new-alerts`, { filtros: { since }, leer: ({ data }) => listaDe(data, leerEntrada) });

export const pedirTurnosDeEntrada = (): Promise<Opcion[]> =>
  pedir(`${RAIZ}/turnos`, {
    leer: ({ data }) => listaDe(data, (uno) => ({ id: idDe(uno.Id_Turno), nombre: texto(uno, 'Turno') })),
  });

export const pedirTiposDeEntrada = (): Promise<Opcion[]> =>
  pedir(`${RAIZ}/categorias`, {
    leer: ({ data }) =>
      Object.entries(registroDe(data)).map(([id, una]) => ({ id, nombre: texto(registroDe(una), 'label') || id })),
  });

const leerCifras = ({ alertas, plantel }: Registro) => {
  const [deAlertas, delPlantel] = [registroDe(alertas), registroDe(plantel)];
  return {
    total: numero(deAlertas, 'total'),
    criticas: numero(deAlertas, 'criticas'),
    advertencias: numero(deAlertas, 'advertencia'),
    porEnviar: numero(deAlertas, 'pendientesEnvio'),
    enPlantel: numero(delPlantel, 'sinSalida') ?? 0,
    conRetraso: numero(delPlantel, 'conRetraso') ?? 0,
  };
};

export type CifrasDeAcceso = ReturnType<typeof leerCifras>;

export const pedirCifrasDeAcceso = (): Promise<CifrasDeAcceso> =>
  pedir(`${RAIZ}/kpis`, { leer: ({ data }) => leerCifras(registroDe(data)) });

export const pedirEntradasPorTipo = () =>
  pedir(`${RAIZ}/resumen-tipo`, {
    leer: ({ data }) =>
      listaDe(data, (una) => ({
        nombre: texto(una, 'label'),
        valor: numero(una, 'total') ?? 0,
        color: leerColor(texto(una, 'color')),
      })),
  });

/** Asks for the figures of the last seven days. */
export const pedirTendenciaDeAcceso = () =>
  pedir(`${RAIZ}/tendencia`, {
    leer: ({ data }) =>
      listaDe(data, (uno) => ({
        dia: texto(uno, 'DiaSemana'),
        criticas: numero(uno, 'Criticas'),
        advertencias: numero(uno, 'Advertencias'),
        total: numero(uno, 'Total'),
      })),
  });
