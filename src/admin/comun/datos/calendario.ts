import { dia } from '../../../runtime/datos/dia';
import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto, unoDe } from '../../../runtime/registro';
import { guardarUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { alCargar } from './leer';

const RAIZ = '/api/calendario-escolar';
const COLOR = '#3B82F6';

/** Reads a colour, written `#RRGGBB`. Anything else that the server stores is none. */
const colorDe = (crudo: Registro, campo: string): string => /^#[\da-f]{6}$/i.exec(texto(crudo, campo))?.[0] ?? '';

const leerEvento = (crudo: Registro) => ({
  id: idDe(crudo.Id_Evento),
  ciclo: idDe(crudo.Id_Ciclo),
  titulo: texto(crudo, 'Titulo'),
  /** Code of its kind. */
  tipo: texto(crudo, 'Tipo_Evento'),
  color: colorDe(crudo, 'Color') || COLOR,
  inicio: dia(crudo, 'Fecha_Inicio'),
  fin: dia(crudo, 'Fecha_Fin'),
  descripcion: texto(crudo, 'Descripcion'),
  afectaAsistencia: siNo(crudo, 'Afecta_Asistencia'),
  afectaClases: siNo(crudo, 'Afecta_Clases'),
  /** "TODOS", "TURNO", "GRADO" */
  alcance: texto(crudo, 'Alcance') || 'TODOS',
  turno: idDe(crudo.Id_Turno),
  grado: idDe(crudo.Id_Grado),
});

/** Event of the school calendar. Its days are written `2026-10-09`; one of a single day may have no last one. */
export type EventoEscolar = ReturnType<typeof leerEvento>;

const direccion = (id: string) => `${RAIZ}/eventos/${encodeURIComponent(id)}`;

export const pedirEvento = (id: string) =>
  pedir(direccion(id), { leer: ({ data }) => unoDe(data, leerEvento), siSeNiega: 'Error al cargar el evento' });

const guardar = (datos: Datos, id?: string): Promise<string> =>
  pedir(id ? direccion(id) : `${RAIZ}/eventos`, {
    metodo: id ? 'PUT' : 'POST',
    cuerpo: {
      Id_Ciclo: datos.ciclo,
      Titulo: datos.titulo,
      Tipo_Evento: datos.tipo,
      Color: datos.color,
      Fecha_Inicio: datos.inicio,
      Fecha_Fin: datos.fin || null,
      Descripcion: datos.descripcion,
      Afecta_Asistencia: Boolean(datos.afectaAsistencia),
      Afecta_Clases: Boolean(datos.afectaClases),
      Alcance: datos.alcance,
      Id_Turno: (datos.alcance === 'TURNO' && datos.turno) || null,
      Id_Grado: (datos.alcance === 'GRADO' && datos.grado) || null,
    },
    siSeNiega: 'Error al guardar',
  });

const pedirEventosDe = (desde = '') =>
  pedir(`${RAIZ}/eventos`, { filtros: { desde, hasta: desde }, leer: ({ data }) => listaDe(data, leerEvento) });

export const guardarEvento = (datos: Datos, id?: string): Promise<string> =>
  guardarUnaVez(id, {
    que: ['evento', datos.titulo, datos.inicio],
    iguales: async () =>
      (await pedirEventosDe(datos.inicio)).filter((uno) =>
        tieneLoEscrito(uno, { ...datos, fin: datos.fin || uno.inicio }),
      ),
    hacer: (suyo) => guardar(datos, suyo),
  });

export const eliminarEvento = (id: string) =>
  pedir(direccion(id), { metodo: 'DELETE', siSeNiega: 'Error al eliminar' });

export interface TipoDeEvento {
  clave: string;
  nombre: string;
  /** Empty where the school has set none. */
  color: string;
  afectaAsistencia: boolean;
}

export const pedirTiposDeEvento = () =>
  alCargar(
    pedir(`${RAIZ}/tipos-evento`, {
      leer: ({ data }) =>
        listaDe(
          data,
          (crudo): TipoDeEvento => ({
            clave: texto(crudo, 'Clave'),
            nombre: texto(crudo, 'Nombre'),
            color: colorDe(crudo, 'Color_Default'),
            afectaAsistencia: siNo(crudo, 'Afecta_Asistencia_Default'),
          }),
        ),
    }),
  );

/** Reads how far an active cycle has got. */
const leerAvance = (crudo: Registro) => ({
  nombre: texto(crudo, 'nombre', 'id'),
  inicio: dia(crudo, 'fechaInicio'),
  fin: dia(crudo, 'fechaFin'),
  transcurridos: numero(crudo, 'diasHabilesTranscurridos'),
  restantes: numero(crudo, 'diasHabilesRestantes'),
  eventos: numero(crudo, 'totalEventos') ?? 0,
  porcentaje: numero(crudo, 'porcentajeAvance') ?? 0,
});

const leerResumen = (crudo: Registro) => ({
  /** Active cycles, the school's main one first. */
  ciclosActivos: listaDe(crudo.ciclosActivos, leerAvance),
  transcurridos: numero(crudo, 'diasHabilesTranscurridos') ?? 0,
  restantes: numero(crudo, 'diasHabilesRestantes') ?? 0,
  noLaborables: numero(crudo, 'eventosNoLaborables') ?? 0,
  proximos: listaDe(crudo.proximosEventos, (evento) => ({
    ...leerEvento(evento),
    diasRestantes: numero(evento, 'DiasRestantes') ?? 0,
  })),
});

export type Avance = ReturnType<typeof leerAvance>;
export type Proximo = ReturnType<typeof leerResumen>['proximos'][number];

export const pedirResumenDelCalendario = () =>
  alCargar(pedir(`${RAIZ}/dashboard/stats`, { leer: ({ data }) => leerResumen(registroDe(data)) }));

/** Asks for the calendar view between two days. `end` is the day after an event's last one. */
export const pedirCuadricula = (inicio: string, fin: string) =>
  alCargar(
    pedir(`${RAIZ}/eventos-calendario`, {
      filtros: { inicio, fin },
      leer: ({ data }) =>
        listaDe(data, (crudo) => ({
          id: idDe(crudo.id),
          title: texto(crudo, 'title'),
          start: dia(crudo, 'start'),
          end: dia(crudo, 'end') || undefined,
          color: colorDe(crudo, 'color') || COLOR,
          descripcion: texto(crudo, 'descripcion'),
        })),
    }),
  );
