/*
 * Serves the guardian register to staff: a searchable table, one guardian's details, and the
 * routes that add, correct, remove, link and unlink. Handlers find the guardian and read the whole
 * body first, and call the store functions that change something after that, so a body refused
 * while it is read leaves the register as it was. Links between guardians and students are records
 * of their own in tienda.vinculos, so a guardian's children are looked up there and not on the
 * guardian. The account is apart too, under the id "tutor-" plus the guardian's Id, and the
 * handlers cope with a guardian who has none.
 */
import { agrupar } from '../../../src/runtime/agrupar';
import { coincide } from '../../../src/runtime/formato/busqueda';
import { esDeNadie, esTelefonoEntero, leerTelefono } from '../../../src/runtime/formato/telefono';
import { revisarNueva } from '../../acceso/contrasenas';
import type { Area } from '../../area';
import type { Alumno, Tutor, Vinculo } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import { quitarDispositivos } from '../../tienda/avisos/dispositivos';
import { corregirPersona, ponerContrasena } from '../../tienda/personas/cuentas';
import { nombrarTutor } from '../../tienda/personas/nombre-de-lista';
import { telefonoDeCuenta } from '../../tienda/tutores/dos-telefonos';
import { quitarTutor, registrarTutor } from '../../tienda/tutores/padron';
import { retirarTutor, vincular } from '../../tienda/tutores/por-quien-responde';
import { conQuienChoca } from '../../tienda/tutores/quien-es';
import { vistaExpedienteEscolar } from '../../vistas/personal/padron';
import { vistaTutor, vistaTutorBuscado } from '../../vistas/personal/tutores';
import { deLaClasePedida, esCorreo, exigir, filasDe, idDe, leerAlumno, textoDe } from '../leer';

/**
 * Keeps the digits alone, so phones compare whatever their spacing: "55 12-34" becomes "5512".
 * Text without digits becomes empty, and an empty search is contained in every phone.
 */
const cifras = (valor: unknown) => textoDe(valor).replace(/\D/g, '');

/** Data that a new account needs. */
const OBLIGATORIOS = ['Nombre', 'ApPaterno', 'Telefono'] as const;

export const tutores: Area = ({ ruta, tienda, admite }) => {
  function leerTutor(id: string): Tutor {
    const tutor = tienda.tutores.get(idDe(id));
    if (!tutor) throw new Rechazo('NO_ENCONTRADO', 'Este tutor ya no está en el padrón.');
    return tutor;
  }
  // Links are filtered from the store at each call, so a link just added or removed counts at
  // once.
  const lazosDe = (tutor: Tutor) => tienda.vinculos.filter(({ Id_Tutor }) => Id_Tutor === tutor.Id);
  const lazoDe = (tutor: Tutor, { Id_Alumnado }: Alumno) =>
    lazosDe(tutor).find((uno) => uno.Id_Alumnado === Id_Alumnado);

  /** Lists one row for each child of a guardian. One without children has a row too. */
  function renglones(suyo: ReturnType<typeof vistaTutorBuscado>, lazos: Vinculo[] = []) {
    // Gives an array so that flatMap can drop a link whose student is no longer in the store.
    const conAlumno = ({ Id_Alumnado, Parentesco, EsPrincipal }: Vinculo) => {
      const alumno = tienda.alumnos.get(Id_Alumnado);
      if (!alumno) return [];
      const { Nombre_Completo, Nro_de_Control, Grado, Grupo, Turno, Estado_Alu } = vistaExpedienteEscolar(
        tienda,
        alumno,
      );
      return [
        {
          ...suyo,
          IdAlumnado: String(Id_Alumnado),
          NombreAlumno: Nombre_Completo,
          Matricula: Nro_de_Control,
          Grado,
          Grupo,
          Turno,
          Estado_Alu,
          Parentesco,
          EsPrincipal,
        },
      ];
    };
    const conSusHijos = lazos.flatMap(conAlumno);
    // The empty IdAlumnado marks a guardian's row without a student; the table's count of links
    // relies on it.
    return conSusHijos.length ? conSusHijos : [{ ...suyo, IdAlumnado: '' }];
  }

  ruta('GET', '/api/tutores/filtros', 'personal:tutores', () =>
    datos({
      grados: [...tienda.grados.values()],
      grupos: [...tienda.grupos.values()],
      turnos: [...tienda.turnos.values()],
    }),
  );

  ruta('GET', '/api/tutores/tabla', ['personal:tutores', 'personal:caja_notificaciones'], ({ quien, consulta }) => {
    // The keys are the person objects themselves, so lookups work by identity: a copy of a
    // guardian would find no phone here.
    const deCuentas = new Map(
      tienda.cuentas.flatMap((una) => (una.portal === 'tutor' ? [[una.persona, telefonoDeCuenta(tienda, una)]] : [])),
    );
    const verTodo = (tutor: Tutor) => ({ ...vistaTutor(tutor), Telefono_Cuenta: deCuentas.get(tutor) });
    // Two permissions open this table, but the full view with the account's phone goes just to
    // those who may also open a single guardian. Others get the narrower search view.
    const ver = admite(quien, 'GET /api/tutores/:id') ? verTodo : vistaTutorBuscado;
    // What remains in clase after the named filters is taken as the class filter, so a new query
    // parameter must be named here or it will count as one.
    const { nombreAlumno = '', matricula = '', nombreTutor = '', telefonoTutor, ...clase } = consulta;
    // Tells whether a filter about students was given. Without one, guardians who have no children
    // must stay in the list; with one, they drop out because no child can match.
    const pideAlumno = [nombreAlumno, matricula, ...Object.values(clase)].some((filtro) => textoDe(filtro));
    const esPedido = deLaClasePedida(clase);
    // The same child must meet the class, name and number filters together; two siblings can't
    // share them out.
    const esAlumno = (uno: Alumno) =>
      esPedido(uno) && coincide(nombreAlumno, uno.Nombre_Completo) && coincide(matricula, uno.Nro_de_Control);
    // Groups the links once, so the rows below don't search all links again for each guardian.
    // Keys are strings, and lookups must turn the Id into one too.
    const lazos = new Map(agrupar(tienda.vinculos, ({ Id_Tutor }) => String(Id_Tutor)));
    // Either phone may match, the one on the record or the one of the account. Names sort by
    // Spanish rules, so accents and ñ fall in their places.
    const hallados = [...tienda.tutores.values()]
      .filter(
        (uno) =>
          coincide(nombreTutor, vistaTutor(uno).NombreCompletoTutor) &&
          [uno.Telefono, deCuentas.get(uno)].some((suyo) => cifras(suyo).includes(cifras(telefonoTutor))) &&
          (!pideAlumno || tienda.hijosDe(uno.Id).some(esAlumno)),
      )
      .sort((uno, otro) =>
        vistaTutor(uno).NombreCompletoTutor.localeCompare(vistaTutor(otro).NombreCompletoTutor, 'es'),
      );
    const data = hallados.flatMap((tutor) => renglones(ver(tutor), lazos.get(String(tutor.Id))));
    // Guardians are counted from hallados and links from the rows, since a guardian with three
    // children has three rows but is one guardian.
    return {
      success: true,
      data,
      stats: {
        TotalTutores: hallados.length,
        TutoresActivos: hallados.filter(({ Activo }) => Activo).length,
        TotalVinculos: data.filter(({ IdAlumnado }) => IdAlumnado).length,
        TutoresConAlumnos: hallados.filter(({ Id }) => lazos.has(String(Id))).length,
      },
    };
  });

  ruta('GET', '/api/tutores/:id', 'personal:tutores', ({ params }) => {
    const tutor = leerTutor(params.id);
    const alumnos = lazosDe(tutor).map(({ Id_Alumnado, Parentesco, EsPrincipal }) => ({
      IdAlumnado: String(Id_Alumnado),
      Nombre: tienda.alumnos.get(Id_Alumnado)?.Nombre_Completo,
      Parentesco,
      EsPrincipal,
    }));
    // A guardian without an account gets an empty account phone instead of an error.
    const cuenta = tienda.cuentaPorId(`tutor-${tutor.Id}`);
    return datos({
      ...tutor,
      Telefono_Cuenta: cuenta?.portal === 'tutor' ? telefonoDeCuenta(tienda, cuenta) : '',
      alumnos,
    });
  });

  /** Reads an account. What its record never had may stay empty, and what it shares with another stays too. */
  function leerDatos(cuerpo: Record<string, unknown>, propio?: Tutor) {
    const datos = {
      Nombre: textoDe(cuerpo.nombre),
      ApPaterno: textoDe(cuerpo.apPaterno),
      ApMaterno: textoDe(cuerpo.apMaterno),
      CURP: textoDe(cuerpo.curp),
      Email: textoDe(cuerpo.email),
      Telefono: leerTelefono(cuerpo.telefono),
    };
    // The old phone goes through the same reader as the new one, so that an unchanged number
    // compares equal even if it was stored in another format.
    const tenia = propio && { ...propio, Telefono: leerTelefono(propio.Telefono) };
    // A field is missing if it is empty now and wasn't empty before. A new guardian has no earlier
    // record, so all three are needed; one whose stored phone is '' can be saved again without a
    // phone.
    const faltan = OBLIGATORIOS.filter((campo) => !datos[campo] && tenia?.[campo] !== '');
    exigir(!faltan.length, 'Faltan el nombre, el apellido o el teléfono del tutor.');
    exigir(!datos.Email || esCorreo(datos.Email), 'El correo no es válido.');
    // Comes after the check for missing fields, so a number that belongs to nobody counts as an
    // answer there and is then stored as empty.
    if (esDeNadie(datos.Telefono)) datos.Telefono = '';
    // An old number that is too short passes while it stays unchanged, so a name can be corrected
    // without knowing the full phone. A changed number must be whole.
    const telefonoVale = ['', tenia?.Telefono].includes(datos.Telefono) || esTelefonoEntero(datos.Telefono);
    exigir(telefonoVale, 'El teléfono debe tener al menos 10 dígitos.');
    const ocupado = conQuienChoca(tienda, datos, propio);
    if (ocupado)
      throw new Rechazo('CONFLICTO', `El correo o el teléfono es de ${vistaTutor(ocupado).NombreCompletoTutor}.`);
    return datos;
  }

  /** Reads a new password. Where it is empty, the account keeps the one that it has. */
  function leerContrasena({ password }: Record<string, unknown>): string {
    // The password isn't trimmed or otherwise altered, as spaces may belong to it.
    const contrasena = String(password ?? '');
    if (contrasena) revisarNueva({ portal: 'tutor' }, contrasena);
    return contrasena;
  }

  function cambiarContrasena(tutor: Tutor, contrasena: string) {
    // Looks the account up by the guardian's Id, so a new guardian must be registered before this
    // is called.
    const cuenta = tienda.cuentaPorId(`tutor-${tutor.Id}`);
    if (cuenta && contrasena) ponerContrasena(cuenta, contrasena);
  }

  const leerLazo = ({ id_alumnado, parentesco, es_principal }: Record<string, unknown>) => ({
    alumno: leerAlumno(tienda, id_alumnado),
    parentesco: textoDe(parentesco, 'Tutor'),
    principal: es_principal === true || undefined,
  });

  ruta('POST', '/api/tutores', 'personal:tutores_agregar', ({ cuerpo }) => {
    // Everything that can be refused in the body, the students included, is read before
    // registrarTutor, so a mistake in the last row doesn't leave a guardian without links.
    const [leidos, contrasena] = [leerDatos(cuerpo), leerContrasena(cuerpo)];
    const lazos = filasDe(cuerpo.alumnos).map(leerLazo);
    const tutor = registrarTutor(tienda, leidos);
    tutor.Activo = cuerpo.activo !== false;
    cambiarContrasena(tutor, contrasena);
    // The Map is keyed by student, so a student listed twice is linked once, with the data of the
    // last row.
    for (const { alumno, ...lazo } of new Map(lazos.map((uno) => [uno.alumno, uno])).values())
      vincular(tienda, tutor, alumno, lazo);
    return exito('Tutor creado');
  });

  ruta('PUT', '/api/tutores/:id', 'personal:tutores_agregar', ({ params, cuerpo }) => {
    const tutor = leerTutor(params.id);
    const [leidos, contrasena] = [leerDatos(cuerpo, tutor), leerContrasena(cuerpo)];
    // Activo is true unless the body says false outright; a body that leaves it out makes the
    // guardian active.
    corregirPersona(tienda, tutor, { ...nombrarTutor(leidos), Activo: cuerpo.activo !== false });
    cambiarContrasena(tutor, contrasena);
    return exito('Tutor actualizado');
  });

  ruta('DELETE', '/api/tutores/:id', 'personal:tutores_agregar', ({ params }) => {
    const tutor = leerTutor(params.id);
    // Links go before the record. The devices are then found by comparing with the guardian
    // object, which is still at hand after its removal.
    for (const alumno of tienda.hijosDe(tutor.Id)) retirarTutor(tienda, tutor, alumno);
    quitarTutor(tienda, tutor);
    quitarDispositivos(tienda, ({ cuenta }) => cuenta.persona === tutor);
    return exito('Tutor eliminado');
  });

  ruta('POST', '/api/tutores/:idTutor/vincular', 'personal:tutores_agregar', ({ params, cuerpo }) => {
    const { alumno, ...lazo } = leerLazo(cuerpo);
    vincular(tienda, leerTutor(params.idTutor), alumno, lazo);
    return exito('Alumno vinculado');
  });

  ruta('DELETE', '/api/tutores/:idTutor/desvincular/:idAlumnado', 'personal:tutores_agregar', ({ params }) => {
    const [tutor, alumno] = [leerTutor(params.idTutor), leerAlumno(tienda, params.idAlumnado)];
    // Both may exist without being linked, for instance after a second click on the same button;
    // that is refused here, before anything is withdrawn.
    exigir(lazoDe(tutor, alumno), 'Este alumno ya no está vinculado con el tutor.');
    retirarTutor(tienda, tutor, alumno);
    return exito('Alumno desvinculado');
  });
};
