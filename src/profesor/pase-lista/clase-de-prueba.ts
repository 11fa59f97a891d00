// For module tests: the page with an open class, and the offline engine.
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import type { Registro } from '../../runtime/registro';
import { leerAlumnos } from '../comun/datos/alumnos';
import { leerClase } from '../comun/datos/clases';
import { inicioDeSemana } from '../comun/horas';
import { OfflineDB } from '../offline/almacen/offline-db';
import { dibujar } from './dibujo';
import { alCambiar, cambiar } from './estado';
import dialogos from './herramientas/dialogos.page';
import pagina from './pase-lista.page';
import { abrirSesion, type Sesion } from './sesion';

export const alumno = (id: number, ademas: Registro = {}): Registro => ({
  id_alumnado: id,
  nombre_completo: `Alumno ${id}`,
  numero_lista: id,
  ...ademas,
});

/** Opens a class with these students, ready for marks. */
export function abrirClaseDePrueba(alumnos: Registro[], clase: Registro = {}): Sesion {
  abrirPagina('https://secundaria7.tesmor.example/profesor/pase-lista.html');
  document.body.innerHTML = pagina.body.markup + dialogos.fragment.markup;
  alCambiar(dibujar);
  const estado = cambiar();
  estado.clases = [leerClase({ Id_Horario_Clase: 7, Hora_Inicio: '10:20', Hora_Fin: '11:10', ...clase })];
  estado.fechaSeleccionada = enLaEscuela();
  estado.inicioSemana = inicioDeSemana(enLaEscuela());
  const sesion = abrirSesion(estado.clases[0] ?? leerClase({}));
  estado.alumnos = leerAlumnos(alumnos);
  estado.claseActiva = true;
  return sesion;
}

/** Answers for a school that has these students in the open class, and has seen these at its gate. */
export const escuelaCon =
  (alumnos: Registro[], enPlantel: object = {}) =>
  async (direccion: string): Promise<Response> => {
    const lista = { alumnos, estado_activacion: { clase_activa: true } };
    return Response.json({ success: true, data: direccion.includes('presencia-plantel') ? enPlantel : lista });
  };

/** Gives the page an offline engine: a real store, and a network that is there or not. */
export function ponerMotor({ enLinea = true } = {}) {
  const sincronizar = async () => {};
  const motor = {
    DB: new OfflineDB(),
    Env: { isOnline: () => enLinea },
    Sync: { playAudioBeep() {}, hapticFeedback() {} },
    sincronizar,
    entreEnvios: (hacer: () => unknown) => hacer(),
    actualizarBadgesTabbar: async () => {},
  };
  Object.assign(window, { TesmorOffline: motor });
  return motor;
}
