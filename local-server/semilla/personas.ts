import type { Azar } from '../azar';
import { ROLES } from '../modelo/permisos';
import type { Alumno, Clase, Cuenta, Dia, Profesor, Rol, Tutor } from '../modelo/tipos';
import { abrirCuenta } from '../tienda/personas/cuentas';
import { autorizarTelefono } from '../tienda/personas/telefonos';
import type { Tienda } from '../tienda/tienda';
import { curp, sinAcentos } from './curp';
import { APELLIDOS, CALLES, COLONIAS, HOMBRES, MUJERES } from './nombres';
import { GRADO_EN_CURSO, type Plan } from './planes';

type Obligaciones = Partial<Pick<Cuenta, 'activada' | 'terminosAceptados' | 'pideCodigo' | 'ofrecerLlave'>>;

/** Gives an empty school the one person who can set it up. */
export function sembrarAdministrador(tienda: Tienda, plan: Plan, azar: Azar) {
  tienda.empezoVacia = true;
  new Gente(tienda, plan, azar).personal('admin', '1', 'Administrator');
}

export function sembrarPersonas(tienda: Tienda, plan: Plan, azar: Azar) {
  const gente = new Gente(tienda, plan, azar);
  gente.personal('admin', '1', 'Administrator');
  gente.personal('control', '2', 'School records office');
  gente.personal('direccion', '3', 'Head; is offered a passkey', { ofrecerLlave: true });
  gente.personal('prefectura', '5', 'Prefect');
  gente.personal('administrativo', '6', 'Administrative control; must first accept the terms', {
    terminosAceptados: false,
  });
  gente.personal('jefatura', '7', 'Head of teachers');
  gente.personal('finanzas', '8', 'Finance');
  gente.personal('servicio', '9', 'Social service');

  const docente = gente.profesor('docente', 'Teacher and group tutor with a class going on now');
  const nuevo = gente.profesor('docente.nuevo', 'Teacher on a new device, which needs a code', { pideCodigo: true });
  for (const { Id_Profesor } of [docente, nuevo]) tienda.enVivo.add(Id_Profesor);
  while (tienda.profesores.size < plan.profesores) gente.profesor();

  const enCurso = plan.clases.find(({ Id_Grado }) => Id_Grado === GRADO_EN_CURSO);
  for (const clase of plan.clases) {
    if (clase === enCurso) gente.claseDeMuestra(clase);
    while (gente.enClase(clase) < plan.alumnosPorGrupo) gente.alumnoConTutor(clase);
  }
  gente.casosAparte();
}

class Gente {
  #alumnosPorClase = new Map<string, number>();

  constructor(
    readonly tienda: Tienda,
    readonly plan: Plan,
    readonly azar: Azar,
  ) {}

  enClase = (clase: Clase) => this.#alumnosPorClase.get(Object.values(clase).join()) ?? 0;

  personal(usuario: string, Id_ROL: Rol, muestra: string, obligaciones: Obligaciones = {}) {
    const { completo } = this.#nombre(this.azar.uno(['H', 'M']));
    const Id_Usuario = this.tienda.nuevoId();
    const persona = {
      Id_Usuario,
      Nombre_Completo: completo,
      Nom_Usuario: usuario,
      Correo: `${usuario}@${this.plan.escuela.id}.test`,
      Id_ROL,
      ROL: ROLES[Id_ROL],
      Activo: true,
    };
    this.tienda.usuarios.set(Id_Usuario, persona);
    this.#abrirCuenta({ portal: 'personal', persona }, Id_Usuario, usuario, muestra, obligaciones);
  }

  profesor(usuario?: string, muestra?: string, obligaciones: Obligaciones = {}): Profesor {
    const sexo = this.azar.uno(['H', 'M'] as const);
    const { nombre, paterno, materno, completo } = this.#nombre(sexo);
    const nacimiento = this.#nacimiento(30, 62);
    const numero = this.tienda.nuevoId();
    const clave = curp({ nombre, paterno, materno, nacimiento, sexo }, this.azar);
    const persona: Profesor = {
      Id_Profesor: `P${numero}`,
      Nombre_Completo: completo,
      Nombre: nombre,
      Apellido_Paterno: paterno,
      Nro_Empleado: `E${numero}`,
      Telefono: this.#telefono(),
      Correo: this.#correo(nombre, paterno, numero),
      CURP: clave,
      RFC: clave.slice(0, 10) + this.azar.digitos(3),
      Estado_Prof: 'Activo',
      sexo,
      fecha_nacimiento: nacimiento,
      domicilio: this.#domicilio(),
    };
    this.tienda.profesores.set(persona.Id_Profesor, persona);
    this.#abrirCuenta({ portal: 'profesor', persona }, persona.Id_Profesor, usuario, muestra, obligaciones);
    return persona;
  }

  claseDeMuestra(clase: Clase) {
    const [otra = clase] = this.plan.clases;
    const alumno = this.alumno(clase, { usuario: 'alumno', muestra: 'Student of the class going on now' });
    const hermano = this.alumno(otra, { paterno: alumno.Apellido_Paterno });
    const tutor = this.tutor(alumno, { usuario: 'tutor', muestra: 'Guardian of two students, one of them `alumno`' });
    this.#vincular(tutor, hermano);
    const conTutor = (usuario: string, muestra: string, obligaciones?: Obligaciones) =>
      this.alumnoConTutor(clase, { usuario, muestra, obligaciones });
    const encuesta = conTutor('alumno.encuesta', 'Student who still has to answer the survey');
    encuesta.encuestaCompletada = false;
    const riesgo = conTutor('alumno.riesgo', 'Student at critical risk, with debts; the school refuses his photo');
    const telefono = conTutor(
      'alumno.telefono',
      'Student who already uses another phone for attendance: needs a code here, and is offered a key',
      { pideCodigo: true, ofrecerLlave: true },
    );
    autorizarTelefono(this.tienda, telefono, {
      deviceId: 'DEV_00000000-0000-4000-8000-000000000001',
      deviceName: 'Galaxy A54 de casa',
      modelo: 'Samsung Galaxy A54',
      plataforma: 'ANDROID',
    });
    const { conductas } = this.tienda;
    for (const { Id_Alumnado } of [alumno, encuesta, telefono]) conductas.set(Id_Alumnado, 'sinChecar');
    conductas.set(riesgo.Id_Alumnado, 'ausente');
    // Somebody for every badge of the roll call.
    for (const conducta of ['ausente', 'evasivo', 'evasivo', 'tardio', 'irregular'] as const)
      conductas.set(this.alumnoConTutor(clase).Id_Alumnado, conducta);
    const nuevo = { activada: false };
    const primero = this.alumno(clase, {
      muestra: 'Student at first access: CURP in both fields',
      obligaciones: nuevo,
    });
    this.tutor(primero, {
      usuario: primero.CURP,
      muestra: "Guardian at first access: the student's CURP in both fields",
      obligaciones: nuevo,
    });
    this.alumno(clase, {
      muestra: 'Student at first access without a guardian on record: CURP in both fields',
      obligaciones: nuevo,
    });
  }

  /** Adds people that lists and filters must cope with. */
  casosAparte() {
    for (const Estado_Alu of ['Inactivo', 'Inactivo', 'Huerfano', 'Huerfano', 'Eliminado'] as const) {
      // Whoever waits for a group comes first in the register.
      const alumno = this.alumno(null, Estado_Alu === 'Huerfano' ? { paterno: 'Acosta' } : {});
      alumno.Estado_Alu = Estado_Alu;
    }
    const [vecino, ultimo] = this.tienda
      .alumnosDe({ Id_Grado: GRADO_EN_CURSO, Id_Grupo: 'B', Id_Turno: 'MAT' })
      .slice(-2);
    const [tia] = vecino ? this.tienda.tutoresDe(vecino.Id_Alumnado) : [];
    if (tia && ultimo)
      this.tienda.vinculos.push({
        Id_Tutor: tia.Id,
        Id_Alumnado: ultimo.Id_Alumnado,
        Parentesco: tia.CURP[10] === 'M' ? 'Tía' : 'Tío',
        EsPrincipal: false,
      });
  }

  alumnoConTutor(clase: Clase, opciones: OpcionesAlumno = {}): Alumno {
    const suerte = this.azar.numero();
    const hermano = suerte < 0.07 && !opciones.usuario ? this.azar.uno([...this.tienda.tutores.values()]) : undefined;
    const alumno = this.alumno(clase, hermano ? { ...opciones, paterno: hermano.ApPaterno } : opciones);
    if (hermano) this.#vincular(hermano, alumno);
    else if (suerte < 0.98 || opciones.usuario) this.tutor(alumno);
    return alumno;
  }

  alumno(clase: Clase | null, { usuario, muestra, paterno, obligaciones }: OpcionesAlumno = {}): Alumno {
    const sexo = this.azar.uno(['H', 'M'] as const);
    const nombre = this.#nombre(sexo, paterno);
    const Id_Alumnado = this.tienda.nuevoId();
    const edad = 15 + Math.floor((Number(clase?.Id_Grado ?? 1) - 1) / 2);
    const persona: Alumno = {
      Id_Alumnado,
      Nro_de_Control: `${String(this.tienda.reloj.ahora().getFullYear()).slice(2)}${String(Id_Alumnado).padStart(7, '0')}`,
      Nombre_Completo: nombre.completo,
      Nombre: nombre.nombre,
      Apellido_Paterno: nombre.paterno,
      Apellido_Materno: nombre.materno,
      CURP: curp({ ...nombre, nacimiento: this.#nacimiento(edad, edad), sexo }, this.azar),
      Sexo: sexo,
      Domicilio: this.#domicilio(),
      Correo_Alu: this.#correo(nombre.nombre, nombre.paterno, Id_Alumnado),
      Telefono_Alu: this.#telefono(),
      Foto: this.azar.numero() < 0.4 ? retrato(nombre) : null,
      Estado_Alu: 'Activo',
      Id_Grado: clase?.Id_Grado ?? null,
      Id_Grupo: clase?.Id_Grupo ?? null,
      Id_Turno: clase?.Id_Turno ?? null,
      encuestaCompletada: obligaciones?.activada !== false, // who hasn't been in yet hasn't answered it
    };
    this.tienda.alumnos.set(Id_Alumnado, persona);
    if (clase) this.#alumnosPorClase.set(Object.values(clase).join(), this.enClase(clase) + 1);
    this.#abrirCuenta({ portal: 'alumno', persona }, Id_Alumnado, usuario, muestra, obligaciones);
    return persona;
  }

  tutor(alumno: Alumno, { usuario, muestra, obligaciones }: OpcionesAlumno = {}): Tutor {
    const esMadre = this.azar.numero() < 0.7;
    const sexo = esMadre ? 'M' : 'H';
    const nombre = this.#nombre(sexo, esMadre ? alumno.Apellido_Materno : alumno.Apellido_Paterno);
    const Id = this.tienda.nuevoId();
    const persona: Tutor = {
      Id,
      Nombre: nombre.nombre,
      ApPaterno: nombre.paterno,
      ApMaterno: nombre.materno,
      CURP: curp({ ...nombre, nacimiento: this.#nacimiento(36, 58), sexo }, this.azar),
      Email: this.#correo(nombre.nombre, nombre.paterno, Id),
      Telefono: this.#telefono(),
      Activo: true,
    };
    this.tienda.tutores.set(Id, persona);
    this.#vincular(persona, alumno);
    this.#abrirCuenta({ portal: 'tutor', persona }, Id, usuario, muestra, obligaciones);
    return persona;
  }

  #vincular(tutor: Tutor, alumno: Alumno) {
    const Parentesco = tutor.CURP[10] === 'M' ? 'Madre' : 'Padre';
    const EsPrincipal = !this.tienda.vinculos.some(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado);
    this.tienda.vinculos.push({ Id_Tutor: tutor.Id, Id_Alumnado: alumno.Id_Alumnado, Parentesco, EsPrincipal });
  }

  #abrirCuenta(
    quien: Pick<Cuenta, 'portal' | 'persona'>,
    id: number | string,
    usuario = quien.portal === 'tutor' ? (quien.persona as Tutor).CURP : (quien.persona as Alumno).CURP,
    muestra: string | null = null,
    obligaciones: Obligaciones = {},
  ) {
    abrirCuenta(this.tienda, quien, id, { usuario, muestra, ...obligaciones });
  }

  #nombre(sexo: 'H' | 'M', apellido?: string) {
    const nombre = this.azar.uno(sexo === 'M' ? MUJERES : HOMBRES);
    const paterno = apellido ?? this.azar.uno(APELLIDOS);
    const materno = this.azar.uno(APELLIDOS);
    return { nombre, paterno, materno, completo: `${nombre} ${paterno} ${materno}` };
  }

  #nacimiento(desde: number, hasta: number): Dia {
    const anio = this.tienda.reloj.ahora().getFullYear() - this.azar.entero(desde, hasta);
    const [mes, numero] = [this.azar.entero(1, 12), this.azar.entero(1, 28)];
    return `${anio}-${String(mes).padStart(2, '0')}-${String(numero).padStart(2, '0')}`;
  }

  #correo(nombre: string, apellido: string, numero: number) {
    const [primero = ''] = nombre.split(' ');
    return sinAcentos(`${primero}.${apellido}${numero}@${this.plan.escuela.id}.test`).toLowerCase();
  }

  #telefono = () =>
    this.azar.uno(['55', '722', '222', '56']).padEnd(3, String(this.azar.entero(1, 9))) + this.azar.digitos(7);
  #domicilio = () => `${this.azar.uno(CALLES)} ${this.azar.entero(1, 480)}, Col. ${this.azar.uno(COLONIAS)}`;
}

function retrato({ nombre, paterno }: { nombre: string; paterno: string }): string {
  const iniciales = sinAcentos(`${nombre.charAt(0)}${paterno.charAt(0)}`);
  const dibujo = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><rect width="8" height="8" fill="#1e40af"/><text x="4" y="5" font-size="3" text-anchor="middle" fill="#fff">${iniciales}</text></svg>`;
  return `data:image/svg+xml;base64,${Buffer.from(dibujo).toString('base64')}`;
}

interface OpcionesAlumno {
  usuario?: string;
  muestra?: string;
  paterno?: string;
  obligaciones?: Obligaciones;
}
