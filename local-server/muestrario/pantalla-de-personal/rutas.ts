import { coincide } from '../../../src/runtime/formato/busqueda';
import type { Area } from '../../area';
import type { Alumno } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import type { Tienda } from '../../tienda/tienda';

const VACIA = {
  Nro_de_Control: '',
  Nombre_Completo: '',
  CURP: '',
  Id_Grado: '',
  Id_Grupo: '',
  Id_Turno: '',
  Domicilio: '',
  Correo: '',
  Telefono: '',
  Tutor: '',
  Saldo: 0,
  Estado: 'Activo',
  Acta: '',
};

type Ficha = typeof VACIA;

function fichaDe(tienda: Tienda, alumno: Alumno, lugar: number): Ficha {
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  return {
    ...VACIA,
    Nro_de_Control: alumno.Nro_de_Control,
    Nombre_Completo: alumno.Nombre_Completo,
    CURP: alumno.CURP,
    Id_Grado: alumno.Id_Grado ?? '',
    Id_Grupo: alumno.Id_Grupo ?? '',
    Id_Turno: alumno.Id_Turno ?? '',
    Domicilio: alumno.Domicilio,
    Correo: alumno.Correo_Alu,
    Telefono: alumno.Telefono_Alu,
    Tutor: tutor ? `${tutor.ApPaterno} ${tutor.ApMaterno} ${tutor.Nombre}` : '',
    Saldo: (lugar % 4) * 620,
    Estado: alumno.Estado_Alu,
  };
}

/** Answers the model screen from a register of its own, made of the school's students. Those never change. */
export const pantallaDePersonal: Area = ({ ruta, tienda }) => {
  const padron = new Map(
    [...tienda.alumnos.values()].map((uno, lugar) => [uno.Nro_de_Control, fichaDe(tienda, uno, lugar)]),
  );
  const conNombres = (ficha: Ficha) => ({
    ...ficha,
    Grado: tienda.grados.get(ficha.Id_Grado)?.NomGrado,
    Grupo: tienda.grupos.get(ficha.Id_Grupo)?.Grupo,
    Turno: tienda.turnos.get(ficha.Id_Turno)?.Turno,
  });

  /** Takes over the fields of a record that the body has. */
  function guardar(ficha: Ficha, cuerpo: Record<string, unknown>) {
    const cambios = Object.entries(cuerpo).filter(
      ([campo, valor]) => typeof valor === typeof ficha[campo as keyof Ficha],
    );
    const nueva: Ficha = { ...ficha, ...Object.fromEntries(cambios) };
    for (const { Nro_de_Control, Nombre_Completo, CURP } of padron.values())
      if (CURP === nueva.CURP && Nro_de_Control !== nueva.Nro_de_Control)
        throw new Rechazo('CONFLICTO', `Esta CURP es de ${Nombre_Completo}.`);
    padron.set(nueva.Nro_de_Control, nueva);
    return exito('Registro guardado');
  }

  ruta('GET', '/api/muestrario/alumnos', 'personal:alumnos', ({ consulta }) => {
    const { buscar = '', grado, grupo, turno } = consulta;
    const filas = [...padron.values()].filter(
      ({ Id_Grado, Id_Grupo, Id_Turno, Nombre_Completo, Nro_de_Control, CURP }) =>
        (!grado || grado === Id_Grado) &&
        (!grupo || grupo === Id_Grupo) &&
        (!turno || turno === Id_Turno) &&
        coincide(buscar, Nombre_Completo, Nro_de_Control, CURP),
    );
    filas.sort((una, otra) => una.Nombre_Completo.localeCompare(otra.Nombre_Completo, 'es'));
    return datos(filas.map(conNombres));
  });

  ruta('GET', '/api/muestrario/alumnos/resumen', 'personal:alumnos', () => {
    const fichas = [...padron.values()];
    return datos({
      grados: [...tienda.grados].map(([id, { NomGrado }]) => ({
        Grado: NomGrado,
        Alumnos: fichas.filter(({ Id_Grado }) => Id_Grado === id).length,
      })),
      total: fichas.length,
      activos: fichas.filter(({ Estado }) => Estado === 'Activo').length,
      huerfanos: fichas.filter(({ Estado }) => Estado === 'Huerfano').length,
    });
  });

  ruta('POST', '/api/muestrario/alumnos', 'personal:alumnos_agregar', ({ cuerpo }) => {
    const control = String(cuerpo.Nro_de_Control);
    if (padron.has(control)) throw new Rechazo('CONFLICTO', `El número de control ${control} ya existe.`);
    return guardar(VACIA, cuerpo);
  });

  ruta('PUT', '/api/muestrario/alumnos/:control', 'personal:alumnos_editar', ({ params, cuerpo }) => {
    const ficha = padron.get(params.control);
    if (!ficha) throw new Rechazo('NO_ENCONTRADO', 'Este alumno ya no está en el padrón.');
    return guardar(ficha, { ...cuerpo, Nro_de_Control: params.control });
  });

  ruta('POST', '/api/muestrario/alumnos/baja', 'personal:alumnos_eliminar', ({ cuerpo }) => {
    for (const control of Array.isArray(cuerpo.controles) ? cuerpo.controles : []) padron.delete(String(control));
    return exito();
  });
};
