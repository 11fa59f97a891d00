/*
 * Maintains the catalogues that students, subjects and timetables are placed by, along with the
 * kinds of evaluation period. Grades, groups and shifts share one set of four routes, built by
 * abrirCatalogo from a short description of each; period types have their own, since they use
 * numeric ids and can rest instead of being deleted. Handlers write straight into the store's
 * maps. A code from outside must first be resolved to its stored form, because the two may differ
 * in blanks.
 */
import type { Area } from '../../area';
import type { Grado, TipoPeriodo } from '../../modelo/horarios';
import { datos, exito, Rechazo } from '../../respuestas';
import type { Tienda } from '../../tienda/tienda';
import { codigoEn, exigir, idDe, textoDe } from '../leer';

type Cuerpo = Record<string, unknown>;
type Clave = 'Id_Grado' | 'Id_Grupo' | 'Id_Turno';

/**
 * What abrirCatalogo needs to know to serve one kind of record. clave names the field that holds
 * the code, both in the request body and in the records that refer to it.
 */
interface Catalogo<Uno> {
  camino: string;
  /** Its name with the article: "El grado". */
  uno: string;
  clave: Clave;
  /**
   * The store's own map, not a copy: what the routes set or delete here is changed for the whole
   * program.
   */
  registros: Map<string, Uno>;
  leer: (codigo: string, cuerpo: Cuerpo) => Uno;
}

/** Reads a whole number, which may come as text. Nothing, or a zero, is none. */
const enteroDe = (valor: unknown) => Number.parseInt(textoDe(valor), 10) || null;

/**
 * Builds the whole grade from the body, so on an update a field left out is emptied, not kept. The
 * flags need a real true; the text "true" reads as false.
 */
const leerGrado = (Id_Grado: string, cuerpo: Cuerpo): Grado => ({
  Id_Grado,
  NomGrado: textoDe(cuerpo.NomGrado),
  Nivel_Educativo: textoDe(cuerpo.Nivel_Educativo) || null,
  Tipo_Periodo: textoDe(cuerpo.Tipo_Periodo) || null,
  Numero_Orden: enteroDe(cuerpo.Numero_Orden),
  Duracion_Meses: enteroDe(cuerpo.Duracion_Meses),
  Es_Ultimo_Nivel: cuerpo.Es_Ultimo_Nivel === true,
  Activo: cuerpo.Activo === true,
  Permite_Reinscripcion: cuerpo.Permite_Reinscripcion === true,
});

/** Names the records that are placed by this code. */
function loQueTiene(tienda: Tienda, clave: Clave, codigo: string): string | undefined {
  // The lists hold different types, so the field is read by its name. The code must arrive
  // trimmed, as the caller sends it.
  const tiene = (registros: Iterable<object>) =>
    [...registros].some((uno) => textoDe(Reflect.get(uno, clave)) === codigo);
  const cosas = {
    alumnos: tienda.alumnos.values(),
    materias: tienda.materias.values(),
    asignaciones: tienda.asignaciones.values(),
    horarios: tienda.horariosPlantel.values(),
    eventos: tienda.eventosCalendario,
  };
  // Returns the key of the first list with a match, so with both students and subjects it answers
  // "alumnos". The key ends up in the message to the user, so renaming one changes that text.
  return Object.entries(cosas).find(([, registros]) => tiene(registros))?.[0];
}

/** The school's grades, groups and shifts, and its kinds of evaluation period. */
export const estructura: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:gestion_academica';

  /** Serves a catalogue. Codes arrive with the blanks of old databases, or without them. */
  function abrirCatalogo<Uno extends object>({ camino, uno, clave, registros, leer }: Catalogo<Uno>) {
    // Gives back the code as it is stored. With "A " in the map, a request for "A" must yield "A
    // ": otherwise an update would add a second record and a deletion would remove nothing.
    function exigirCodigo(codigo: string): string {
      const suyo = codigoEn(registros, codigo);
      if (suyo === undefined) throw new Rechazo('NO_ENCONTRADO', `${uno} ${codigo.trim()} ya no existe.`);
      return suyo;
    }

    ruta('GET', camino, 'personal', () => datos([...registros.values()]));
    ruta('POST', camino, PERMISO, ({ cuerpo }) => {
      const codigo = textoDe(cuerpo[clave]);
      exigir(codigo, 'Falta el ID.');
      // A plain lookup in the map would miss "A " when "A" is sent, and two records would share
      // one code.
      if (codigoEn(registros, codigo) !== undefined) throw new Rechazo('CONFLICTO', `${uno} ${codigo} ya existe.`);
      registros.set(codigo, leer(codigo, cuerpo));
      return exito(`${uno} ${codigo} fue creado.`);
    });
    ruta('PUT', `${camino}/:code`, PERMISO, ({ params, cuerpo }) => {
      const codigo = exigirCodigo(params.code);
      // The code comes from the path, and one in the body is ignored: a record can be renamed but
      // not recoded.
      registros.set(codigo, leer(codigo, cuerpo));
      return exito(`${uno} ${codigo.trim()} fue actualizado.`);
    });
    ruta('DELETE', `${camino}/:code`, PERMISO, ({ params }) => {
      const codigo = exigirCodigo(params.code);
      // Looks for references before deleting, so no student or timetable is left pointing to a
      // code that is gone.
      const tiene = loQueTiene(tienda, clave, codigo.trim());
      if (tiene) throw new Rechazo('CONFLICTO', `${uno} ${codigo.trim()} tiene ${tiene}: no se puede eliminar.`);
      registros.delete(codigo);
      return exito(`${uno} ${codigo.trim()} fue eliminado.`);
    });
  }

  abrirCatalogo({
    camino: '/api/gestion-academica/grados',
    uno: 'El grado',
    clave: 'Id_Grado',
    registros: tienda.grados,
    leer: leerGrado,
  });
  abrirCatalogo({
    camino: '/api/gestion-academica/grupos',
    uno: 'El grupo',
    clave: 'Id_Grupo',
    registros: tienda.grupos,
    leer: (Id_Grupo, { Grupo }) => ({ Id_Grupo, Grupo: textoDe(Grupo) }),
  });
  abrirCatalogo({
    camino: '/api/gestion-academica/turnos',
    uno: 'El turno',
    clave: 'Id_Turno',
    registros: tienda.turnos,
    leer: (Id_Turno, { Turno }) => ({ Id_Turno, Turno: textoDe(Turno) }),
  });

  ruta('GET', '/api/gestion-academica/estadisticas', 'personal', () => {
    const grados = [...tienda.grados.values()];
    // Grades without a level form a level of their own, null. It gets a row in the breakdown but
    // isn't counted: Primaria, Primaria and null give one level and two rows.
    const niveles = [...new Set(grados.map(({ Nivel_Educativo }) => Nivel_Educativo))];
    return datos({
      resumen: {
        totalGrados: grados.length,
        totalGrupos: tienda.grupos.size,
        totalTurnos: tienda.turnos.size,
        nivelesEducativos: niveles.filter(Boolean).length,
      },
      gradosPorNivel: niveles.map((Nivel_Educativo) => {
        const suyos = grados.filter((uno) => uno.Nivel_Educativo === Nivel_Educativo);
        // The first grade's kind of period stands for the whole level, even if others differ.
        return { Nivel_Educativo, Total: suyos.length, Tipo_Periodo: suyos[0]?.Tipo_Periodo };
      }),
    });
  });

  const tipos = tienda.tiposPeriodo;
  // The map is keyed by number and the path brings text, so the id is converted before the lookup.
  function leerTipo(id: string): TipoPeriodo {
    const tipo = tipos.get(idDe(id));
    if (!tipo) throw new Rechazo('NO_ENCONTRADO', 'Este tipo de período ya no existe.');
    return tipo;
  }
  function guardarTipo(Id_Tipo_Periodo: number, cuerpo: Cuerpo) {
    const Nombre = textoDe(cuerpo.nombre);
    const Cantidad_Por_Ciclo = enteroDe(cuerpo.cantidad_por_ciclo);
    // Comes before the default is moved, so a refused request leaves the other types as they were.
    // A quantity of zero reads as null and is refused too.
    exigir(Nombre && Cantidad_Por_Ciclo, 'Faltan el nombre o la cantidad por ciclo.');
    const Es_Predeterminado = cuerpo.es_predeterminado === true;
    // Keeps at most one default: choosing a new one takes the mark from all the others. Saving
    // without the mark leaves them alone, so there may be none.
    if (Es_Predeterminado) for (const otro of tipos.values()) otro.Es_Predeterminado = false;
    tipos.set(Id_Tipo_Periodo, {
      Id_Tipo_Periodo,
      Nombre,
      Cantidad_Por_Ciclo,
      Es_Predeterminado,
      Codigo: textoDe(cuerpo.codigo),
      Duracion_Meses: enteroDe(cuerpo.duracion_meses),
      Descripcion: textoDe(cuerpo.descripcion),
      Permite_Promedio_Final: cuerpo.permite_promedio_final === true,
      Estado: cuerpo.estado === 'ACTIVO' ? 'ACTIVO' : 'INACTIVO',
    });
  }

  ruta('GET', '/api/gestion-academica/tipos-periodo', 'personal', () => datos([...tipos.values()]));
  ruta('POST', '/api/gestion-academica/tipos-periodo', PERMISO, ({ cuerpo }) => {
    guardarTipo(tienda.nuevoId(), cuerpo);
    return exito('Tipo de período creado');
  });
  ruta('PUT', '/api/gestion-academica/tipos-periodo/:Id_Tipo_Periodo', PERMISO, ({ params, cuerpo }) => {
    // Looking the type up first keeps an update from creating a record under an unknown id.
    guardarTipo(leerTipo(params.Id_Tipo_Periodo).Id_Tipo_Periodo, cuerpo);
    return exito('Tipo de período actualizado');
  });
  ruta('DELETE', '/api/gestion-academica/tipos-periodo/:Id_Tipo_Periodo', PERMISO, ({ params }) => {
    const tipo = leerTipo(params.Id_Tipo_Periodo);
    // Periods refer to their type by id, so one in use stays in the map and is only marked
    // inactive. Saving it as ACTIVO brings it back.
    if (tienda.periodos.some(({ Id_Tipo_Periodo }) => Id_Tipo_Periodo === tipo.Id_Tipo_Periodo)) {
      tipo.Estado = 'INACTIVO';
      return exito('El tipo de período está en uso: quedó inactivo');
    }
    tipos.delete(tipo.Id_Tipo_Periodo);
    return exito('Tipo de período eliminado');
  });
};
