import type { Alumno, Cuenta, Eventos, Institucion, Portal, Profesor, Tutor, Usuario, Vinculo } from '../modelo/tipos';
import type { Reloj } from '../reloj';

/** Everything one school knows. A request only ever meets the store of its own school. */
export class Tienda {
  readonly usuarios = new Map<number, Usuario>();
  readonly profesores = new Map<string, Profesor>();
  readonly alumnos = new Map<number, Alumno>();
  readonly tutores = new Map<number, Tutor>();
  readonly vinculos: Vinculo[] = [];
  readonly cuentas: Cuenta[] = [];

  constructor(
    readonly escuela: Institucion,
    readonly reloj: Reloj,
    readonly eventos: Eventos,
  ) {}

  /** Finds who signs in under a user name, e-mail, telephone or CURP, in the order of the portals given. */
  cuentaDe(identificador: string, ...portales: Portal[]): Cuenta | undefined {
    const buscado = identificador.trim().toLowerCase();
    if (!buscado) return undefined;
    for (const portal of portales) {
      const cuenta = this.cuentas.find((una) => una.portal === portal && identificadores(una).includes(buscado));
      if (cuenta) return cuenta;
    }
    return undefined;
  }

  cuentaPorId(id: string): Cuenta | undefined {
    return this.cuentas.find((cuenta) => cuenta.id === id);
  }

  tutoresDe(idAlumnado: number): Tutor[] {
    return this.vinculos
      .filter((vinculo) => vinculo.Id_Alumnado === idAlumnado)
      .sort((uno, otro) => Number(otro.EsPrincipal) - Number(uno.EsPrincipal))
      .flatMap((vinculo) => this.tutores.get(vinculo.Id_Tutor) ?? []);
  }

  hijosDe(idTutor: number): Alumno[] {
    return this.vinculos
      .filter((vinculo) => vinculo.Id_Tutor === idTutor)
      .flatMap((vinculo) => this.alumnos.get(vinculo.Id_Alumnado) ?? []);
  }
}

function identificadores(cuenta: Cuenta): string[] {
  const { portal, persona } = cuenta;
  const contacto =
    portal === 'personal'
      ? [persona.Correo]
      : portal === 'profesor'
        ? [persona.Correo, persona.Telefono, persona.CURP, persona.Nro_Empleado]
        : portal === 'alumno'
          ? [persona.Correo_Alu, persona.Telefono_Alu, persona.CURP, persona.Nro_de_Control]
          : [persona.Email, persona.Telefono, persona.CURP];
  return [cuenta.usuario, ...contacto].map((valor) => (valor ?? '').trim().toLowerCase());
}
