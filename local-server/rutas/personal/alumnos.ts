/*
 * Serves the student register over HTTP: finding, counting, exporting, enrolling, correcting,
 * moving and deleting students, alone or in batches. The list, the search, the sheet and the
 * batches go through one filter over the store, so they find students by the same rules. Routes
 * that write first turn the body into checked data and then hand it to the store's functions, so
 * input refused while it is read has changed nothing. Saving a student's form can also set the
 * main guardian, and the answer then carries notices on what stayed as it was. Deleting is a
 * change of state.
 */
import { coincide, mismoTexto } from '../../../src/runtime/formato/busqueda';
import { esDeNadie } from '../../../src/runtime/formato/telefono';
import { enumerar } from '../../../src/runtime/formato/texto';
import type { Area } from '../../area';
import { veDinero } from '../../modelo/permisos';
import { type Alumno, type Clase, dejoLaEscuela, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { datos, exito, Rechazo, TIPO_HOJA } from '../../respuestas';
import { asignarClase, corregir, type DatosAlumno, inscribir, trasladar } from '../../tienda/personas/padron';
import { enOrdenDeLista, type Tienda } from '../../tienda/tienda';
import { conservaOtroTelefono } from '../../tienda/tutores/dos-telefonos';
import { ponerTutorPrincipal } from '../../tienda/tutores/padron';
import { anteriorQueAunVe, hijosDeOtraFamilia } from '../../tienda/tutores/por-quien-responde';
import { type DatosTutor, exigirLoSuyo } from '../../tienda/tutores/quien-es';
import { vistaSaldos } from '../../vistas/cobranza';
import { hojaDelPadron } from '../../vistas/personal/hoja-padron';
import { vistaExpedienteEscolar } from '../../vistas/personal/padron';
import { codigoDe, deLaClasePedida, exigir, exigirRegla, idDe, leerAlumno, textoDe } from '../leer';

/** Length of a list of suggestions: nobody reads further down. */
const HALLADOS = 20;

type Consulta = Record<string, string | undefined>;

/** Tells whether a student is in a state of the register. Who was deleted is among the inactive ones. */
const estaEn = (estado: string, uno: Alumno): boolean =>
  estado === 'Inactivo' ? dejoLaEscuela(uno) : uno.Estado_Alu === estado;

/** Finds the students for a filter of the register, in the order of the lists, but first whose whole number it has. */
function filtrar(tienda: Tienda, { estado, buscar, busqueda, ...clase }: Consulta): Alumno[] {
  const esPedido = deLaClasePedida(clase);
  // An empty buscar still wins over busqueda, because ?? passes over only null and undefined.
  const buscado = textoDe(buscar ?? busqueda);
  // With no state asked for, students in every state pass, deleted ones too. Callers that don't
  // want them must drop them, as the search route does.
  const hallados = enOrdenDeLista(
    [...tienda.alumnos.values()].filter(
      (uno) =>
        esPedido(uno) &&
        (!textoDe(estado) || estaEn(textoDe(estado), uno)) &&
        coincide(buscado, uno.Nombre_Completo, uno.Nro_de_Control, uno.CURP),
    ),
  );
  const esSuNumero = ({ Nro_de_Control }: Alumno) => buscado !== '' && mismoTexto(Nro_de_Control, buscado);
  // Two passes keep the list order within both halves: from A, B, C, where B has the number
  // searched for, comes B, A, C, with nobody twice.
  return [...hallados.filter(esSuNumero), ...hallados.filter((uno) => !esSuNumero(uno))];
}

/** Reads the class in a body: only codes that the school has. */
function leerClase(tienda: Tienda, ids: { grado: unknown; grupo: unknown; turno: unknown }): Partial<Clase> {
  const Id_Grado = codigoDe(tienda.grados, ({ NomGrado }) => NomGrado, ids.grado);
  const Id_Grupo = codigoDe(tienda.grupos, ({ Grupo }) => Grupo, ids.grupo);
  const Id_Turno = codigoDe(tienda.turnos, ({ Turno }) => Turno, ids.turno);
  // A part that wasn't sent passes, while one that was sent but isn't found is refused. So callers
  // decide what may be left out: leerClaseCompleta wants all three, and a promotion can do without
  // the shift.
  exigir(Id_Grado || !textoDe(ids.grado), 'El grado no existe en el plantel.');
  exigir(Id_Grupo || !textoDe(ids.grupo), 'El grupo no existe en el plantel.');
  exigir(Id_Turno || !textoDe(ids.turno), 'El turno no existe en el plantel.');
  // Parts not given are left out as keys instead of being set to undefined, so spreading the
  // result over a class can't wipe what it had.
  return { ...(Id_Grado && { Id_Grado }), ...(Id_Grupo && { Id_Grupo }), ...(Id_Turno && { Id_Turno }) };
}

function leerClaseCompleta(...quien: Parameters<typeof leerClase>): Clase {
  const { Id_Grado, Id_Grupo, Id_Turno } = leerClase(...quien);
  exigir(Id_Grado && Id_Grupo && Id_Turno, 'Indica grado, grupo y turno.');
  return { Id_Grado, Id_Grupo, Id_Turno };
}

/** Reads a student as the form and the lists send him. */
export function leerDatos(tienda: Tienda, cuerpo: Record<string, unknown>): DatosAlumno {
  const Nro_de_Control = textoDe(cuerpo.Nro_de_Control);
  const Nombre_Completo = textoDe(cuerpo.Nombre_Completo);
  // Put in upper case before it is checked and kept, so a CURP typed in small letters is stored
  // like any other.
  const CURP = textoDe(cuerpo.curp).toUpperCase();
  exigir(Nro_de_Control && Nombre_Completo, 'Faltan el número de control o el nombre del alumno.');
  exigir(CURP.length === 18, 'La CURP del alumno debe tener 18 caracteres.');
  return {
    Nro_de_Control,
    Nombre_Completo,
    partes: {
      Nombre: textoDe(cuerpo.Nombre),
      ApPaterno: textoDe(cuerpo.ApPaterno),
      ApMaterno: textoDe(cuerpo.ApMaterno),
    },
    CURP,
    Sexo: cuerpo.Sexo === 'M' ? 'M' : 'H',
    Domicilio: textoDe(cuerpo.Domicilio),
    ...leerClaseCompleta(tienda, { grado: cuerpo.Id_Grado, grupo: cuerpo.Id_Grupo, turno: cuerpo.idTurno }),
  };
}

/** Reads the main guardian in a student's form, where it has one. */
function leerTutor(tienda: Tienda, cuerpo: Record<string, unknown>, mostrado?: Tutor): DatosTutor | undefined {
  // Without crearTutor the guardian fields are ignored, whatever they hold, and undefined makes
  // ponerTutor set nobody.
  if (!cuerpo.crearTutor) return undefined;
  const telefono = textoDe(cuerpo.Tutor_Telefono);
  const tutor = {
    Nombre: textoDe(cuerpo.Tutor_Nombre),
    ApPaterno: textoDe(cuerpo.Tutor_ApPaterno),
    ApMaterno: textoDe(cuerpo.Tutor_ApMaterno),
    CURP: textoDe(cuerpo.Tutor_CURP),
    Email: textoDe(cuerpo.Tutor_Email),
    Telefono: esDeNadie(telefono) ? '' : telefono,
  };
  exigirLoSuyo(tienda, tutor, mostrado);
  return tutor;
}

/** What a saved form doesn't change, and its person may think it did. */
const SIGUE = {
  Activo: '',
  Inactivo: 'Sigue inactivo.',
  Huerfano: 'Sigue sin grupo.',
  Eliminado: 'Sigue eliminado.',
};

/** Sets the main guardian whom a student's form names. Says what its person may think it did and didn't. */
function ponerTutor(tienda: Tienda, alumno: Alumno, escrito?: DatosTutor, mostrado?: Tutor): string[] {
  // Taken before the change, because the previous main guardian, who comes first, and the test for
  // a newly linked one both depend on who was there until now.
  const suyos = tienda.tutoresDe(alumno.Id_Alumnado);
  const [anterior] = suyos;
  const puesto = escrito && ponerTutorPrincipal(tienda, alumno, escrito, { mostrado });
  const aunVe = anteriorQueAunVe(tienda, alumno, anterior, puesto);
  // Other families are looked up just for a guardian who is new to this student, so later savings
  // don't repeat the warning.
  const deOtros = puesto && !suyos.includes(puesto) ? hijosDeOtraFamilia(tienda, puesto, alumno) : [];
  // Warnings that don't apply are empty strings, which exitoCon drops. The store has been changed
  // by now, so these inform and refuse nothing.
  return [
    puesto && conservaOtroTelefono(tienda, puesto, escrito)
      ? `${nombreDeTutor(puesto)} conserva el teléfono de su cuenta, ${puesto.Telefono}. Si ya no es el suyo, corrígelo en Tutores.`
      : '',
    aunVe ? `${nombreDeTutor(aunVe)} aún puede ver sus datos. Si ya no debe, desvincula al alumno en Tutores.` : '',
    puesto && deOtros.length
      ? `${nombreDeTutor(puesto)} puede ver también a ${enumerar(deOtros.map(({ Nombre_Completo }) => Nombre_Completo))}. Si no es de su familia, revisa en Tutores de quién es la cuenta.`
      : '',
  ];
}

/**
 * Puts a full stop between the deed and its notices: 'Alumno actualizado correctamente' with
 * ['Sigue inactivo.', ''] gives 'Alumno actualizado correctamente. Sigue inactivo.' With no notice
 * left, the first text stands alone.
 */
const exitoCon = (hecho: string, avisos: string[]) =>
  exito([hecho, avisos.filter(Boolean).join(' ')].filter(Boolean).join('. '));

/**
 * Takes hecho in the singular and makes it agree: one student with 'promovido' gives '1 alumno
 * promovido.', three give '3 alumnos promovidos.'
 */
const cuantos = (alumnos: Alumno[], hecho: string) =>
  `${alumnos.length} ${alumnos.length === 1 ? 'alumno' : 'alumnos'} ${hecho}${alumnos.length === 1 ? '' : 's'}.`;

export const alumnos: Area = ({ ruta, tienda }) => {
  const consultan = [
    'personal:alumnos',
    'personal:justificaciones',
    'personal:tutores',
    'personal:centro_documentos',
    'personal:cobranza_cargos',
    'personal:cobranza_estado_cuenta',
    'personal:cobranza_registro_pago',
  ] as const;
  /** Who may only find a student, by name or number. */
  const buscan = [
    ...consultan,
    'personal:caja_notificaciones',
    'personal:estadisticas_clases',
    'personal:estadisticas_plantel',
    'personal:servicio_social',
  ] as const;
  const padron = () => [...tienda.alumnos.values()];

  ruta('GET', '/api/alumnos', consultan, ({ quien, consulta }) => {
    // A limit that is missing, zero or not a number becomes undefined, and slice then keeps the
    // whole list; '25' keeps the first 25. The cut comes before the balances, so these are asked
    // for just the students sent.
    const hallados = filtrar(tienda, consulta).slice(0, Number(consulta.limit ?? consulta.limite) || undefined);
    const saldoDe = veDinero(quien.persona.Id_ROL) ? vistaSaldos(tienda, hallados) : () => ({});
    return datos(hallados.map((uno) => ({ ...vistaExpedienteEscolar(tienda, uno), ...saldoDe(uno) })));
  });

  ruta('GET', '/api/alumnos/:id', consultan, ({ params }) =>
    datos(vistaExpedienteEscolar(tienda, leerAlumno(tienda, params.id))),
  );

  // Deleted students are dropped before the cut, so they take up none of the 20 places. Just four
  // fields are sent, as buscan lets in more permissions than consultan.
  ruta('GET', '/api/alumnos/buscar', buscan, ({ consulta: { termino = '' } }) =>
    datos(
      filtrar(tienda, { buscar: termino })
        .filter(({ Estado_Alu }) => Estado_Alu !== 'Eliminado')
        .slice(0, HALLADOS)
        .map(({ Id_Alumnado, Nro_de_Control, Nombre_Completo, Nombre }) => ({
          Id_Alumnado,
          Nro_de_Control,
          Nombre_Completo,
          Nombre,
        })),
    ),
  );

  ruta('GET', '/api/alumnos/resumen', 'personal:alumnos', () => {
    const en = (estado: Alumno['Estado_Alu']) => padron().filter((uno) => estaEn(estado, uno)).length;
    return datos({
      total: tienda.alumnos.size,
      activos: en('Activo'),
      inactivos: en('Inactivo'),
      grados: [...tienda.grados.values()].filter(({ Activo }) => Activo).length,
      huerfanos: en('Huerfano'),
    });
  });

  ruta('GET', '/api/alumnos/exportar/excel', 'personal:alumnos', async ({ consulta, respuesta }) =>
    respuesta
      .type(TIPO_HOJA)
      .header('Content-Disposition', 'attachment; filename="Alumnos.xlsx"')
      .send(await hojaDelPadron(tienda, filtrar(tienda, consulta))),
  );

  ruta('POST', '/api/alumnos', 'personal:alumnos_agregar', ({ cuerpo }) => {
    // Read before enrolling, so that a guardian who is refused here doesn't leave a student
    // enrolled without him.
    const tutor = leerTutor(tienda, cuerpo);
    const alumno = inscribir(tienda, leerDatos(tienda, cuerpo));
    return exitoCon('Alumno registrado correctamente', ponerTutor(tienda, alumno, tutor));
  });

  ruta('PUT', '/api/alumnos/:Id_Alumnado', 'personal:alumnos_editar', ({ params, cuerpo }) => {
    const alumno = tienda.alumnos.get(idDe(params.Id_Alumnado));
    if (!alumno) throw new Rechazo('NO_ENCONTRADO', 'Este alumno ya no está en el padrón.');
    const [principal] = tienda.tutoresDe(alumno.Id_Alumnado);
    const mostrado = principal?.Id === idDe(cuerpo.idTutor) ? principal : undefined;
    const hay = principal ? `es ${nombreDeTutor(principal)}` : 'no hay ninguno';
    // Refuses a form filled in against an earlier guardian: if it showed 7 and the main one is now
    // 9, mostrado is undefined while idTutor has text, so saving stops and the message names 9. A
    // form without idTutor goes on.
    exigirRegla(mostrado || !textoDe(cuerpo.idTutor), `El tutor cambió mientras tanto: ahora ${hay}.`);
    const tutor = leerTutor(tienda, cuerpo, mostrado);
    // Both the guardian and the student's data are read before corregir runs, so a refusal while
    // reading either leaves the student as he was.
    corregir(tienda, alumno, leerDatos(tienda, cuerpo));
    const avisos = ponerTutor(tienda, alumno, tutor, mostrado);
    return exitoCon('Alumno actualizado correctamente', [SIGUE[alumno.Estado_Alu], ...avisos]);
  });

  ruta('DELETE', '/api/alumnos/:Nro_de_Control', 'personal:alumnos_eliminar', ({ params }) => {
    const alumno = tienda.alumnoConControl(params.Nro_de_Control);
    if (!alumno) throw new Rechazo('NO_ENCONTRADO', 'Este alumno ya no está en el padrón.');
    trasladar(tienda, alumno, { Estado_Alu: 'Eliminado' });
    return exito('Alumno eliminado');
  });

  ruta('POST', '/api/alumnos/reasignar-huerfano', 'personal:alumnos_editar', ({ cuerpo }) => {
    // The value in idAlumnado is looked up as a control number here, not as an Id_Alumnado.
    const alumno = tienda.alumnoConControl(textoDe(cuerpo.idAlumnado));
    exigir(alumno, 'El alumno no existe en el plantel.');
    asignarClase(
      tienda,
      alumno,
      leerClaseCompleta(tienda, { grado: cuerpo.idGrado, grupo: cuerpo.idGrupo, turno: cuerpo.idTurno }),
    );
    return exito('Alumno reasignado');
  });

  /** Reads whom a batch is for: those ticked, those whom the filters find, or those who are both. */
  function leerLote(ids: unknown, filtros: Consulta): Alumno[] {
    const marcados = Array.isArray(ids) ? new Set(ids.map((id) => textoDe(id))) : undefined;
    // With neither ticks nor a filter, filtrar would find the whole register, so this check keeps
    // an empty request from touching everybody. An empty array of ticks counts as none.
    exigir(marcados?.size || Object.values(filtros).some((filtro) => textoDe(filtro)), 'Indica a qué alumnos.');
    // Ticks and filters narrow each other: with '101' and '102' ticked and a filter that finds 102
    // and 103, 102 alone is left.
    return filtrar(tienda, filtros).filter(
      ({ Nro_de_Control }) => !marcados?.size || marcados.has(Nro_de_Control.trim()),
    );
  }

  ruta('POST', '/api/alumnos/lote/promover', 'personal:alumnos_editar', ({ cuerpo }) => {
    const ids = { grado: cuerpo.idGradoDestino, grupo: cuerpo.idGrupoDestino, turno: cuerpo.idTurnoDestino };
    const destino = leerClase(tienda, ids);
    exigir(destino.Id_Grado && destino.Id_Grupo, 'Indica el grado y el grupo de destino.');
    // Students who have left the school are skipped when the filters alone find them, but promoted
    // when the request ticks them.
    const porNombre = Array.isArray(cuerpo.idsSeleccionados) && cuerpo.idsSeleccionados.length > 0;
    const lote = leerLote(cuerpo.idsSeleccionados, {
      grado: textoDe(cuerpo.idGradoOrigen),
      grupo: textoDe(cuerpo.idGrupoOrigen),
      turno: textoDe(cuerpo.idTurnoOrigen),
    }).filter((uno) => porNombre || !dejoLaEscuela(uno));
    exigir(lote.length, 'No hay alumnos que promover en el grupo de origen.');
    // Looks for a student who would end up without a shift, having none of his own and none in the
    // destination. It is checked for the whole batch before the loop, so one such student stops
    // the promotion before anybody is moved.
    const sinTurno = lote.find(({ Id_Turno }) => !(destino.Id_Turno ?? Id_Turno));
    exigir(!sinTurno, `Elige el turno destino: ${sinTurno?.Nombre_Completo} no tiene ninguno.`);
    for (const alumno of lote) asignarClase(tienda, alumno, destino);
    return exito(cuantos(lote, 'promovido'));
  });

  ruta('POST', '/api/alumnos/lote/eliminar', 'personal:alumnos_eliminar', ({ cuerpo }) => {
    // Those already deleted are left out, so making a batch inactive doesn't turn them back into
    // 'Inactivo', and the answer doesn't count them.
    const lote = leerLote(cuerpo.idsSeleccionados, {
      grado: textoDe(cuerpo.idGrado),
      grupo: textoDe(cuerpo.idGrupo),
      turno: textoDe(cuerpo.idTurno),
    }).filter(({ Estado_Alu }) => Estado_Alu !== 'Eliminado');
    exigir(lote.length, 'No hay alumnos que cumplan los criterios.');
    const inactivar = cuerpo.tipoAccion === 'inactivar';
    for (const alumno of lote) trasladar(tienda, alumno, { Estado_Alu: inactivar ? 'Inactivo' : 'Eliminado' });
    return exito(cuantos(lote, inactivar ? 'inactivado' : 'eliminado'));
  });
};
