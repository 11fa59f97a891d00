import { dia } from '../../../runtime/datos/dia';
import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';
import { guardarUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { alCargar } from './leer';

const RAIZ = '/api/ciclos-escolares';
const EN_CALENDARIO = '/api/calendario-escolar/ciclos';

const leerCiclo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Ciclo),
  nombre: texto(crudo, 'Nombre_Ciclo', 'nombre_ciclo'),
  inicio: dia(crudo, 'Fecha_Inicio', 'fecha_inicio'),
  fin: dia(crudo, 'Fecha_Fin', 'fecha_fin'),
  inicioInscripciones: dia(crudo, 'Fecha_Inicio_Inscripciones'),
  finInscripciones: dia(crudo, 'Fecha_Fin_Inscripciones'),
  descripcion: texto(crudo, 'Descripcion'),
  /** Number of evaluation periods that are planned. */
  periodosPlaneados: numero(crudo, 'Cantidad_Periodos'),
  /** Number of those that there are. */
  periodos: numero(crudo, 'Total_Periodos') ?? 0,
  /** "AMBOS", "BACHILLERATO", "TECNICO" */
  nivel: texto(crudo, 'Nivel_Educativo'),
  activo: siNo(crudo, 'Es_Activo', 'activo', 'Activo'),
  cerrado: siNo(crudo, 'Cerrado'),
  /** Name of the evaluation period that is on; empty where none is. */
  periodoActual: texto(crudo, 'Periodo_Activo_Nombre'),
  eventos: numero(crudo, 'TotalEventos') ?? 0,
});

/** School year. Its days are written `2026-10-09`; one that is missing is empty. */
export type Ciclo = ReturnType<typeof leerCiclo>;

/** Asks for all cycles, in the server's order. Where several are active, `cicloDeHoy` tells which one counts. */
export const pedirCiclos = () => alCargar(pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerCiclo) }));

/** Asks for the cycles as the school calendar lists them. */
export const pedirCiclosDelCalendario = () =>
  alCargar(pedir(EN_CALENDARIO, { leer: ({ data }) => listaDe(data, leerCiclo) }));

export const pedirCiclosActivos = () =>
  pedir(EN_CALENDARIO, { filtros: { activo: 'true' }, leer: ({ data }) => listaDe(data, leerCiclo) });

const guardar = (datos: Datos, id?: string): Promise<string> =>
  pedir(id ? `${RAIZ}/${encodeURIComponent(id)}` : RAIZ, {
    metodo: id ? 'PUT' : 'POST',
    cuerpo: {
      nombre_ciclo: datos.nombre,
      fecha_inicio: datos.inicio,
      fecha_fin: datos.fin,
      fecha_inicio_inscripciones: datos.inicioInscripciones || null,
      fecha_fin_inscripciones: datos.finInscripciones || null,
      descripcion: datos.descripcion,
      cantidad_periodos: Number(datos.periodosPlaneados) || 3,
      nivel_educativo: datos.nivel,
    },
    siSeNiega: 'Error al guardar ciclo',
  });

export const guardarCiclo = (datos: Datos, id?: string): Promise<string> =>
  guardarUnaVez(id, {
    que: ['ciclo', datos.nombre],
    iguales: async () => (await pedirCiclos()).filter((uno) => tieneLoEscrito(uno, datos)),
    hacer: (suyo) => guardar(datos, suyo),
  });

const cambiar = (metodo: 'PUT' | 'DELETE', { id }: Pick<Ciclo, 'id'>, que: string, siSeNiega: string) =>
  pedir(`${RAIZ}/${encodeURIComponent(id)}${que}`, { metodo, siSeNiega });

export const activarCiclo = (ciclo: Ciclo) => cambiar('PUT', ciclo, '/activar', 'No se pudo activar el ciclo');
export const desactivarCiclo = (ciclo: Ciclo) => cambiar('PUT', ciclo, '/desactivar', 'No se pudo desactivar el ciclo');
export const eliminarCiclo = (ciclo: Ciclo) => cambiar('DELETE', ciclo, '', 'No se pudo eliminar el ciclo');

/** Switches a cycle on or off from the calendar. */
export const cambiarActividad = ({ id }: Ciclo, activo: boolean) =>
  pedir(`${EN_CALENDARIO}/${encodeURIComponent(id)}/activar`, {
    metodo: 'PUT',
    cuerpo: { Es_Activo: activo },
    siSeNiega: 'Error al cambiar estado',
  });
