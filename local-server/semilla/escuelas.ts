import { Azar } from '../azar';
import type { Cuenta, Institucion } from '../modelo/tipos';
import { avisarDeClasesTerminadas } from '../tienda/asistencia/avisos-de-clase';
import { cerrarVencidas } from '../tienda/asistencia/clases';
import { seguirElCorte } from '../tienda/asistencia/corte-tolerancia';
import { ejecutarSiToca } from '../tienda/asistencia/robot';
import { avisarDeLoPlaneado } from '../tienda/avisos/tareas';
import { empezarPeriodos } from '../tienda/periodos';
import { type Entorno, Tienda } from '../tienda/tienda';
import { sembrarAnio } from './anio';
import { sembrarAvisos } from './avisos';
import { sembrarBitacora } from './bitacora';
import { sembrarCalendario } from './calendario';
import { sembrarContactos } from './contactos';
import { sembrarContagio } from './contagio';
import { sembrarDispositivos } from './dispositivos';
import { sembrarGradosSinUso } from './grados-sin-uso';
import { sembrarGruposSinHorario } from './grupos-sin-horario';
import { sembrarHorarios } from './horarios';
import { sembrarIntervenciones } from './intervenciones';
import { sembrarJustificaciones } from './justificaciones';
import { sembrarLibretas } from './libretas';
import { ponerMarcas } from './marcas';
import { sembrarMarcasSueltas } from './marcas-sueltas';
import { sembrarPasarela } from './pasarela';
import { sembrarAdministrador, sembrarPersonas } from './personas';
import { PLANES, type Plan } from './planes';
import { sembrarReportes } from './reportes';
import { sembrarSalidas } from './salidas';
import { sembrarSistemaQr } from './sistema-qr';
import { sembrarTrabajadores } from './trabajadores';
import { sembrarTutorias } from './tutorias';

/** Does what is due by the school's clock, also while nobody looks. */
function seguirElReloj(tienda: Tienda) {
  cerrarVencidas(tienda);
  avisarDeClasesTerminadas(tienda);
  seguirElCorte(tienda);
  empezarPeriodos(tienda);
  avisarDeLoPlaneado(tienda);
  ejecutarSiToca(tienda);
}

/** The demo schools, each seeded when it is first asked for. */
export class Escuelas {
  readonly #tiendas = new Map<string, Tienda>();

  constructor(readonly entorno: Entorno) {}

  readonly instituciones: Institucion[] = PLANES.map((plan) => plan.escuela);

  /** Gives the school as it stands at this moment. */
  tienda(id: string): Tienda | undefined {
    const abierta = this.#tiendas.get(id) ?? this.#abrir(id);
    abierta?.alCambiarAlumnos();
    abierta?.alCambiarLecciones();
    if (abierta) seguirElReloj(abierta);
    return abierta;
  }

  /** The school of requests that name none. */
  get principal(): Tienda {
    return this.tienda('orvic318') as Tienda;
  }

  /** Brings every school up to the clock, so that the open pages hear of it without asking. */
  ponerAlDia() {
    for (const tienda of this.#tiendas.values()) seguirElReloj(tienda);
  }

  #abrir(id: string): Tienda | undefined {
    const plan = PLANES.find(({ escuela }) => escuela.id === id);
    if (!plan) return undefined;
    const semilla = `${this.entorno.semilla}/${id}`;
    const tienda = new Tienda(plan.escuela, { ...this.entorno, semilla, primerId: plan.primerId });
    if (plan.clases.length) this.#sembrar(tienda, plan, semilla);
    else sembrarAdministrador(tienda, plan, new Azar(semilla));
    this.#tiendas.set(id, tienda);
    return tienda;
  }

  #sembrar(tienda: Tienda, plan: Plan, semilla: string) {
    const { id } = plan.escuela;
    sembrarCalendario(tienda, plan);
    sembrarPersonas(tienda, plan, new Azar(semilla));
    sembrarHorarios(tienda, plan);
    sembrarGruposSinHorario(tienda);
    sembrarBitacora(tienda);
    sembrarJustificaciones(tienda);
    sembrarAvisos(tienda);
    sembrarSistemaQr(tienda);
    sembrarLibretas(tienda);
    sembrarSalidas(tienda);
    sembrarIntervenciones(tienda);
    sembrarDispositivos(tienda);
    if (id !== 'tolmera') sembrarPasarela(tienda);
    sembrarTrabajadores(tienda);
    sembrarReportes(tienda);
    if (id === 'marcas') ponerMarcas(tienda);
    if (id === 'grande') sembrarAnio(tienda);
    if (id === 'tolmera') {
      sembrarContagio(tienda);
      sembrarContactos(tienda);
      sembrarMarcasSueltas(tienda);
      sembrarGradosSinUso(tienda);
    }
    sembrarTutorias(tienda);
  }

  /** Gives a demo account, by the name that the start list shows. */
  cuenta(usuario: string, escuela = 'orvic318'): { tienda: Tienda; cuenta: Cuenta } {
    const tienda = this.tienda(escuela);
    const cuenta = tienda?.cuentas.find((una) => una.usuario === usuario);
    if (!tienda || !cuenta) throw new Error(`${escuela} has no account ${usuario}`);
    return { tienda, cuenta };
  }

  reiniciar() {
    this.#tiendas.clear();
  }
}
