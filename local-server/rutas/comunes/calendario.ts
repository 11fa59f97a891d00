/*
 * Keeps the school calendar over the array of events in the store: lists by range of days, shows
 * one event, and creates, changes or deletes it. Whatever is written passes through leerCuerpo,
 * which checks the fields and asks leerAlcance whom the event concerns, before the store is
 * touched. Besides its dates, an event carries Registrado, the moments at which it was entered or
 * came to keep people at home on the current day.
 */
import { esInhabil } from '../../../src/runtime/datos/dia-sin-clases';
import type { Area } from '../../area';
import { type Evento, TIPOS_DE_EVENTO, type TipoDeEvento } from '../../modelo/horarios';
import { momento } from '../../reloj';
import { datos, exito, Rechazo } from '../../respuestas';
import { vistaEnCuadricula, vistaEvento, vistaResumen, vistaTipos } from '../../vistas/calendario';
import { codigoEn, diaDe, exigir, idDe, textoDe } from '../leer';

/**
 * Own keys alone count, so an inherited name such as "toString" is no type of event.
 */
const esTipo = (clave: string): clave is TipoDeEvento => Object.hasOwn(TIPOS_DE_EVENTO, clave);

/** The school calendar: everybody reads it, some of the staff keep it. */
export const calendario: Area = ({ ruta, tienda }) => {
  // This is the store's own array, so push and splice below change the calendar itself. The
  // listing sorts the copy that filter makes and leaves the stored order alone. It compares days
  // as text and takes overlaps: an event from 2026-10-05 to 2026-10-08 is found when asking from
  // 2026-10-08T00:00 on.
  const { eventosCalendario: eventos } = tienda;

  /** Lists what happens between two days, which may come with a time and a zone. */
  const entre = (desde = '', hasta = '9999') =>
    eventos
      .filter(({ Fecha_Inicio, Fecha_Fin }) => Fecha_Inicio <= hasta.slice(0, 10) && Fecha_Fin >= desde.slice(0, 10))
      .sort((uno, otro) => uno.Fecha_Inicio.localeCompare(otro.Fecha_Inicio));

  const dejaEnCasaHoy = (evento: Evento) => {
    const hoy = tienda.reloj.hoy();
    return esInhabil(evento) && evento.Fecha_Inicio <= hoy && hoy <= evento.Fecha_Fin;
  };

  // Returns the stored object, not a copy: the change route writes into it, and the delete route
  // looks it up by identity.
  function leerEvento(id: string): Evento {
    const evento = eventos.find(({ Id_Evento }) => Id_Evento === idDe(id));
    if (!evento) throw new Rechazo('NO_ENCONTRADO', 'Este evento ya no está en el calendario.');
    return evento;
  }

  function leerAlcance({ Alcance, Id_Turno, Id_Grado }: Record<string, unknown>) {
    const [turno, grado] = [codigoEn(tienda.turnos, Id_Turno), codigoEn(tienda.grados, Id_Grado)];
    if (Alcance === 'TURNO') {
      exigir(turno, 'Elige el turno del evento.');
      return { Alcance, Id_Turno: turno, Id_Grado: null } as const;
    }
    if (Alcance === 'GRADO') {
      exigir(grado, 'Elige el grado del evento.');
      return { Alcance, Id_Turno: null, Id_Grado: grado } as const;
    }
    return { Alcance: 'TODOS', Id_Turno: null, Id_Grado: null } as const;
  }

  function leerCuerpo(cuerpo: Record<string, unknown>): Omit<Evento, 'Id_Evento'> {
    const [Id_Ciclo, Titulo, Tipo_Evento] = [cuerpo.Id_Ciclo, cuerpo.Titulo, cuerpo.Tipo_Evento].map((uno) =>
      textoDe(uno),
    ) as [string, string, string];
    const Fecha_Inicio = diaDe(cuerpo.Fecha_Inicio);
    exigir(
      tienda.ciclos.some((uno) => uno.Id_Ciclo === Id_Ciclo),
      'Este ciclo escolar ya no existe.',
    );
    exigir(Titulo && Fecha_Inicio, 'Faltan el título o la fecha del evento.');
    // Without an end date the event lasts one day.
    const Fecha_Fin = diaDe(cuerpo.Fecha_Fin) ?? Fecha_Inicio;
    // This has to come before the default colour is looked up below, as an unknown type has no
    // entry in TIPOS_DE_EVENTO.
    exigir(esTipo(Tipo_Evento), 'Este tipo de evento no existe.');
    exigir(Fecha_Inicio <= Fecha_Fin, 'El evento termina antes de empezar.');
    return {
      Id_Ciclo,
      Titulo,
      Tipo_Evento,
      Fecha_Inicio,
      Fecha_Fin,
      Color: textoDe(cuerpo.Color, TIPOS_DE_EVENTO[Tipo_Evento][1]),
      Descripcion: textoDe(cuerpo.Descripcion),
      Afecta_Asistencia: cuerpo.Afecta_Asistencia === true,
      Afecta_Clases: cuerpo.Afecta_Clases === true,
      ...leerAlcance(cuerpo),
    };
  }

  ruta('GET', '/api/calendario-escolar/eventos', ['personal', 'profesor'], ({ consulta: { desde, hasta } }) =>
    datos(entre(desde, hasta).map(vistaEvento)),
  );
  ruta('GET', '/api/calendario-escolar/eventos-calendario', 'personal', ({ consulta: { inicio, fin } }) =>
    datos(entre(inicio, fin).map(vistaEnCuadricula)),
  );
  ruta('GET', '/api/calendario-escolar/tipos-evento', 'personal', () => datos(vistaTipos()));
  ruta('GET', '/api/calendario-escolar/dashboard/stats', 'personal', () => datos(vistaResumen(tienda)));
  ruta('GET', '/api/calendario-escolar/eventos/:id', 'personal', ({ params }) =>
    datos(vistaEvento(leerEvento(params.id))),
  );

  ruta('POST', '/api/calendario-escolar/eventos', 'personal:calendario', ({ cuerpo }) => {
    const Registrado = [momento(tienda.reloj.ahora())];
    eventos.push({ Id_Evento: tienda.nuevoId(), ...leerCuerpo(cuerpo), Registrado });
    return exito('Evento creado');
  });
  ruta('PUT', '/api/calendario-escolar/eventos/:id', 'personal:calendario', ({ params, cuerpo }) => {
    const evento = leerEvento(params.id);
    // Taken before the change, because Object.assign overwrites this very object and the old dates
    // would be lost.
    const descansabanHoy = dejaEnCasaHoy(evento);
    // A refused body throws inside leerCuerpo, before anything is assigned. The result has neither
    // Id_Evento nor Registrado, so both survive the change.
    Object.assign(evento, leerCuerpo(cuerpo));
    // A moment is added just when the change turns today into a day off. With today the 13th,
    // moving a holiday from the 14th to the 13th adds one; correcting the title of a holiday
    // already running does not.
    if (!descansabanHoy && dejaEnCasaHoy(evento))
      evento.Registrado = [...(evento.Registrado ?? []), momento(tienda.reloj.ahora())];
    return exito('Evento actualizado');
  });
  ruta('DELETE', '/api/calendario-escolar/eventos/:id', 'personal:calendario', ({ params }) => {
    // leerEvento throws for an unknown id, so indexOf finds its event and splice is not called
    // with -1, which would remove the last one.
    eventos.splice(eventos.indexOf(leerEvento(params.id)), 1);
    return exito('Evento eliminado');
  });
};
