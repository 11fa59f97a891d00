/*
 * Registers the routes that list and change the school's teachers, subjects and assignments. A
 * request's loose body is first turned into typed values and its ids are looked up in the store,
 * where one that is not found throws before anything is written. Store functions then make the
 * change, and view functions shape whatever is read back. Assignment changes hand back the lessons
 * that found no place, which are added to the success message instead of failing the request.
 */
import { enumerar } from '../../../src/runtime/formato/texto';
import type { Area } from '../../area';
import type { HorarioClase } from '../../modelo/horarios';
import type { Profesor } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { contarCiclos } from '../../tienda/horarios/choques';
import { enLaSemana } from '../../tienda/horarios/horario';
import { cambiarAsignacion, darDeNuevo } from '../../tienda/horarios/otro-anio';
import {
  corregirProfesor,
  type DatosAsignacion,
  type DatosProfesor,
  darDeBaja,
  desactivar,
  reactivar,
  registrarProfesor,
} from '../../tienda/personas/plantilla';
import {
  vistaCarga,
  vistaDestinatario,
  vistaHoras,
  vistaMateria,
  vistaProfesor,
} from '../../vistas/personal/plantilla';
import { codigoEn, exigir, textoDe } from '../leer';

/**
 * Values stay unknown on purpose of type: each must be read, checked or looked up before it goes
 * into a record.
 */
type Cuerpo = Record<string, unknown>;

/** Tells which lessons of an assignment have no place where it is given now. */
const contarSinLugar = (clases: HorarioClase[]): string =>
  clases.length ? `. Sin lugar en el horario, porque ya hay otra clase: ${enumerar(clases.map(enLaSemana))}` : '';

/** The school's teachers, its subjects, and the teaching load. */
export const plantillaDocente: Area = ({ ruta, tienda, admite }) => {
  // Returns the table's own key beside the entry, so callers that store a reference take [0] and
  // callers that need the record take [1]. Anything not found ends the request with the caller's
  // message.
  function buscar<Uno>(tabla: ReadonlyMap<string, Uno>, id: unknown, siFalta: string): [string, Uno] {
    const codigo = codigoEn(tabla, id) ?? '';
    const hallado = tabla.get(codigo);
    if (!hallado) throw new Rechazo('NO_ENCONTRADO', siFalta);
    return [codigo, hallado];
  }
  const leerProfesor = (id: unknown) => buscar(tienda.profesores, id, 'Este docente no está en la plantilla.')[1];
  const leerAsignacion = (id: unknown) => buscar(tienda.asignaciones, id, 'Esta asignación ya no existe.')[1];

  // Only the name, the employee number and the telephone are required; the other three may be left
  // blank. The cast is needed because fromEntries forgets the keys, so the compiler will not
  // notice if this list and DatosProfesor drift apart.
  function leerDatosDeProfesor(cuerpo: Cuerpo): DatosProfesor {
    const campos = ['Nombre_Completo', 'Nro_Empleado', 'Telefono', 'Correo', 'CURP', 'RFC'] as const;
    const leidos = Object.fromEntries(campos.map((campo) => [campo, textoDe(cuerpo[campo])])) as DatosProfesor;
    exigir(leidos.Nombre_Completo, 'Falta el nombre del docente.');
    exigir(leidos.Nro_Empleado, 'Falta el número de empleado.');
    exigir(leidos.Telefono, 'Falta el teléfono del docente.');
    return leidos;
  }

  // Shared by the two lists, of teachers and of assignments. The other routes here ask for
  // personal:asignaciones alone.
  const dirigen = ['personal:asignaciones', 'personal:jefe_docentes'] as const;
  /** Whoever only writes to a teacher finds them by name, and reads nothing else of them. */
  const escriben = ['personal:caja_notificaciones', 'personal:monitoreo'] as const;
  ruta('GET', '/api/profesores', [...dirigen, ...escriben], ({ quien }) => {
    // Asks about another route by its method and path, so this text must change together with the
    // route registered below. Whoever may list assignments gets teachers in full with their hours;
    // others get the short view.
    const dirige = admite(quien, 'GET /api/asignaciones');
    const vista = (uno: Profesor) =>
      dirige ? { ...vistaProfesor(uno), ...vistaHoras(tienda, uno) } : vistaDestinatario(uno);
    return datos([...tienda.profesores.values()].map(vista));
  });
  ruta('GET', '/api/profesores/:id', 'personal:asignaciones', ({ params }) =>
    datos(vistaProfesor(leerProfesor(params.id))),
  );
  ruta('POST', '/api/profesores', 'personal:asignaciones', ({ cuerpo }) => {
    const { Id_Profesor } = registrarProfesor(tienda, leerDatosDeProfesor(cuerpo));
    return { ...exito('Profesor registrado'), data: { Id_Profesor } };
  });
  ruta('PUT', '/api/profesores/:id', 'personal:asignaciones', ({ params, cuerpo }) => {
    // Only the exact text INACTIVO counts as leaving. A body without the field, or with another
    // value, keeps the teacher on.
    const sigue = cuerpo.Estado_Prof !== 'INACTIVO';
    corregirProfesor(tienda, leerProfesor(params.id), leerDatosDeProfesor(cuerpo), sigue);
    return exito('Profesor actualizado');
  });
  ruta('DELETE', '/api/profesores/:id', 'personal:asignaciones', ({ params }) => {
    darDeBaja(tienda, leerProfesor(params.id));
    return exito('Docente dado de baja');
  });
  ruta('PUT', '/api/profesores/:id/reactivar', 'personal:asignaciones', ({ params }) => {
    reactivar(tienda, leerProfesor(params.id));
    return exito('Docente reactivado');
  });

  ruta('GET', '/api/materias', 'personal:asignaciones', () => datos([...tienda.materias.values()].map(vistaMateria)));
  ruta('POST', '/api/materias', 'personal:asignaciones', ({ cuerpo }) => {
    // The grade is looked up while the object is built, so an unknown grade is reported before a
    // missing name or key.
    const materia = {
      Id_Materia: `M${tienda.nuevoId()}`,
      Nombre_Materia: textoDe(cuerpo.Nombre_Materia),
      Clave_Materia: textoDe(cuerpo.Clave_Materia),
      Id_Grado: buscar(tienda.grados, cuerpo.Id_Grado, 'Este grado ya no existe.')[0],
      Descripcion: textoDe(cuerpo.Descripcion),
    };
    exigir(materia.Nombre_Materia && materia.Clave_Materia, 'Faltan el nombre o la clave de la materia.');
    // Searches the subjects of every grade, so a key is unique in the whole school and not just
    // within its grade.
    const otra = [...tienda.materias.values()].find(({ Clave_Materia }) => Clave_Materia === materia.Clave_Materia);
    if (otra) throw new Rechazo('CONFLICTO', `La clave ${otra.Clave_Materia} es de ${otra.Nombre_Materia}.`);
    tienda.materias.set(materia.Id_Materia, materia);
    return { ...exito('Materia registrada'), data: { Id_Materia: materia.Id_Materia } };
  });

  function leerCarga(cuerpo: Cuerpo): [DatosAsignacion, grupos: string[]] {
    // A list in id_grupos wins over id_grupo. A body with a single id_grupo becomes a list of one,
    // so the rest handles both forms alike.
    const grupos = Array.isArray(cuerpo.id_grupos) ? cuerpo.id_grupos : [cuerpo.id_grupo];
    // Number turns '12' into 12, an empty text into 0 and a missing field into NaN. The last two
    // fail the check below, as do 4.5 and 36.
    const horas = Number(cuerpo.horas_semana);
    exigir(Number.isInteger(horas) && horas >= 1 && horas <= 35, 'Las horas por semana van de 1 a 35.');
    const Periodo_Escolar = textoDe(cuerpo.periodo_escolar); // older records hold free text
    exigir(Periodo_Escolar, 'Falta el ciclo escolar.');
    // The grade is taken from the subject and not from the body, so an assignment cannot name a
    // grade other than its subject's.
    const { Id_Materia, Id_Grado } = buscar(tienda.materias, cuerpo.id_materia, 'Esta materia ya no existe.')[1];
    // Activo is false only when the body says exactly false, so leaving the field out gives an
    // active assignment.
    const carga = {
      Id_Profesor: leerProfesor(cuerpo.id_profesor).Id_Profesor,
      Id_Materia,
      Id_Grado,
      Id_Turno: buscar(tienda.turnos, cuerpo.id_turno, 'Este turno ya no existe.')[0],
      Periodo_Escolar,
      Horas_Semana: horas,
      Activo: cuerpo.activo !== false,
      Observaciones: textoDe(cuerpo.observaciones),
    };
    // Groups travel apart from the load because one request can give the same load to several of
    // them. A single unknown group refuses the whole request.
    return [carga, grupos.map((grupo) => buscar(tienda.grupos, grupo, 'Este grupo ya no existe.')[0])];
  }

  ruta('GET', '/api/asignaciones', dirigen, () =>
    datos([...tienda.asignaciones.values()].map((una) => vistaCarga(tienda, una))),
  );
  ruta('GET', '/api/asignaciones/:id', 'personal:asignaciones', ({ params }) =>
    datos(vistaCarga(tienda, leerAsignacion(params.id))),
  );
  ruta('POST', '/api/asignaciones', 'personal:asignaciones', ({ cuerpo }) => {
    const [carga, grupos] = leerCarga(cuerpo);
    const sinLugar = darDeNuevo(tienda, carga, grupos);
    const hecho = grupos.length === 1 ? 'Materia asignada a 1 grupo' : `Materia asignada a ${grupos.length} grupos`;
    return exito(hecho + contarSinLugar(sinLugar));
  });
  ruta('PUT', '/api/asignaciones/:id', 'personal:asignaciones', ({ params, cuerpo }) => {
    const asignacion = leerAsignacion(params.id);
    const [carga, grupos] = leerCarga(cuerpo);
    const sinLugar = cambiarAsignacion(tienda, asignacion, carga, grupos);
    // Compared after the change is made, so it relies on cambiarAsignacion leaving the old
    // record's cycle as it was when the cycle differs. Going from 2025-2026 to 2026-2027 reports a
    // kept record; staying in 2025-2026 reports a plain edit.
    const seConserva = asignacion.Periodo_Escolar !== carga.Periodo_Escolar;
    const hecho = seConserva
      ? 'Ya está en el nuevo ciclo. La del anterior se conserva, con sus listas y calificaciones'
      : 'Se aplicaron los cambios correctamente';
    // Asked only when some lesson has no place. Otherwise the empty text also keeps the joining
    // full stop out of the message below.
    const ciclos = sinLugar.length ? contarCiclos(tienda, asignacion, carga) : '';
    return exito(hecho + contarSinLugar(sinLugar) + (ciclos && `.${ciclos}`));
  });
  ruta('DELETE', '/api/asignaciones/:id', 'personal:asignaciones', ({ params }) => {
    desactivar(tienda, leerAsignacion(params.id));
    return exito('Asignación desactivada');
  });
};
