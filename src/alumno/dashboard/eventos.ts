// Follows the school's events while the page is open.
import { escucharEventos } from '../../runtime/eventos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearHoraCorta } from '../../runtime/formato/hora';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import type { Eventos } from '../../runtime/tipos/eventos';
import { esPresencia } from '../comun/datos/clase';
import { perfilGuardado } from '../comun/datos/perfil';
import { refrescarAsistencia } from './carga';
import { claseActiva } from './dibujo';
import { actualizarEstadoClaseActiva, oirEnVivo } from './en-vivo';
import type { Clase } from './estado';

const comparable = (valor: unknown) =>
  String(valor ?? '')
    .toLowerCase()
    .replace(/[^a-z\d]/g, '');

type Nombrado = Partial<Eventos['asistencia_actualizada']>;

/** Tells whether an event is about this student. One student's id may be another one's control number. */
export function esMiIdentidad({ idAlumnado, matricula, curp }: Nombrado = {}): boolean {
  const yo = perfilGuardado();
  const pares = [
    [idAlumnado, yo?.id],
    [matricula, yo?.control],
    [curp, yo?.curp],
  ];
  return pares.some(([suyo, mio]) => comparable(suyo) !== '' && comparable(suyo) === comparable(mio));
}

/** Tells whether the student had come to class. On a pass out of the room they had. */
const habiaLlegado = ({ marca }: Clase) => esPresencia(marca) || marca === 'SALIDA_TEMPORAL' || marca === 'EN_PAUSA';

/** Tells the student that they are marked, if the school confirms it: the event may be about last week's list. */
async function confirmarSiLlego(datos: Nombrado): Promise<void> {
  const antes = claseActiva();
  await actualizarEstadoClaseActiva();
  const ahora = claseActiva();
  if (!antes || antes.id !== ahora?.id || habiaLlegado(antes) || !esPresencia(ahora.marca)) return;
  window.TesmorStudentAttendance?.confirmDirectly({ ...datos, estadoFinal: ahora.marca, hora: ahora.hora });
}

async function alMarcarse(datos: Nombrado = {}): Promise<void> {
  const motor = window.TesmorStudentAttendance;
  const esMio = esMiIdentidad(datos);
  if (esMio && !motor?.activeMode) await confirmarSiLlego(datos);
  else await Promise.all([motor?.checkNow(), actualizarEstadoClaseActiva()]);
  if (esMio) await refrescarAsistencia();
}

export function seguirEventos(): void {
  escucharEventos(
    {
      clase_activada({ idHorarioClase, nombreProfesor } = {}) {
        const id = String(idHorarioClase);
        oirEnVivo(id, { pase: 'ACTIVA', activada: formatearHoraCorta(enLaEscuela()), docente: nombreProfesor });
        if (claseActiva()?.id === id) window.TesmorBridge?.haptic('selection');
      },
      clase_cerrada({ idHorarioClase } = {}) {
        oirEnVivo(String(idHorarioClase), { pase: 'CERRADA' });
        void actualizarEstadoClaseActiva();
      },
      asistencia_guardada() {
        void window.TesmorStudentAttendance?.checkNow();
        void actualizarEstadoClaseActiva();
      },
      asistencia_actualizada: (datos) => void alMarcarse(datos),
      // The gate has seen him, or the office has excused a day.
      asistencia_updated: (datos) => void (esMiIdentidad(datos) && refrescarAsistencia()),
      alerta_salida_temporal(datos) {
        const activa = claseActiva();
        if (activa && esMiIdentidad(datos)) oirEnVivo(activa.id, { marca: 'SALIDA_TEMPORAL', pase: 'ACTIVA' });
      },
      reingreso_alumno: (datos) => void (esMiIdentidad(datos) && actualizarEstadoClaseActiva()),
    },
    { token: leerPrimera(CLAVE.tokenAlumno, CLAVE.token, CLAVE.tokenAnterior), insistir: true },
  );
}
