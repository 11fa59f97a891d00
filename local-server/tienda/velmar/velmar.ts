import { createHmac, randomBytes } from 'node:crypto';
import { defaultLifeProfile } from '../../../src/velmar-app/engine/life-profile';
import type { UserProfile } from '../../../src/velmar-app/engine/planning-records';
import { newUserProfile } from '../../../src/velmar-app/engine/user-profile';
import { Intentos } from '../../acceso/contrasenas';
import type { Reloj } from '../../reloj';
import { CON_MARCAS, DEMOSTRACION, ponerMarcas, sembrarMes } from './demostracion';
import type { Persona } from './persona';

type Datos = Pick<UserProfile, 'nombre' | 'email'> & Partial<UserProfile>;

/** The companion app's accounts and tables, the same for all schools. */
export class Velmar {
  #personas = new Map<number, Persona>();
  #ultimoId = 0;
  readonly #cerrados = new Set<string>();
  /** Wrong passwords, whichever school's host they come to. */
  intentos!: Intentos;

  constructor(
    readonly reloj: Reloj,
    /** Signs the tokens. */
    readonly firma: string,
  ) {
    this.reiniciar();
  }

  /** Begins anew with the demo accounts alone. */
  reiniciar() {
    this.#personas.clear();
    this.#cerrados.clear();
    this.#ultimoId = 0;
    this.intentos = new Intentos(this.reloj);
    sembrarMes(this, this.agregar(DEMOSTRACION));
    const conMarcas = this.agregar(CON_MARCAS);
    sembrarMes(this, conMarcas);
    ponerMarcas(conMarcas);
  }

  nuevoId = () => ++this.#ultimoId;

  agregar(datos: Datos): Persona {
    const idUsuario = this.nuevoId();
    const persona: Persona = {
      perfil: newUserProfile({ ...datos, idUsuario }, this.reloj.ahora()),
      contrasena: null,
      tareas: [],
      sesiones: [],
      aceptaciones: [],
      buzon: [],
      animos: [],
      proyectos: [],
      recordatorios: null,
      asistente: { acciones: [], memorias: [] },
      calendario: null,
      dispositivos: new Map(),
      vida: defaultLifeProfile(idUsuario),
    };
    this.#personas.set(idUsuario, persona);
    return persona;
  }

  conCorreo = (correo: string) =>
    [...this.#personas.values()].find(({ perfil }) => perfil.email.toLowerCase() === correo.toLowerCase());

  borrar({ perfil }: Persona) {
    this.#personas.delete(perfil.idUsuario);
  }

  /** Gives a token, which serves until it is closed, also after a restart. */
  abrir({ perfil }: Persona): string {
    const texto = `velmar.${perfil.idUsuario}.${randomBytes(9).toString('base64url')}`;
    return `${texto}.${this.#sello(texto)}`;
  }

  leer(token: string): Persona | undefined {
    const corte = token.lastIndexOf('.');
    const texto = token.slice(0, corte);
    const esSuyo = token.slice(corte + 1) === this.#sello(texto) && !this.#cerrados.has(token);
    return esSuyo ? this.#personas.get(Number(texto.split('.')[1])) : undefined;
  }

  cerrar(token: string) {
    this.#cerrados.add(token);
  }

  #sello = (texto: string) => createHmac('sha256', this.firma).update(texto).digest('base64url');
}
