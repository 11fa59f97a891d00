// What the school tells while the page is open.
import { escucharEventos } from '../../runtime/eventos';
import { formatHora } from '../../runtime/formato/hora';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import type { Eventos } from '../../runtime/tipos/eventos';
import { idDeClase } from '../comun/baliza';
import { perfilGuardado } from '../comun/datos/perfil';
import { refrescar } from './carga';
import { claseActiva } from './dibujo';
import { actualizarEstadoClaseActiva, oirEnVivo } from './en-vivo';

const comparable = (valor: unknown) =>
  String(valor ?? '')
    .toLowerCase()
    .replace(/[^a-z\d]/g, '');

type Nombrado = Partial<Eventos['asistencia_actualizada']>;

/** Each kind of id is compared with its own: one student's id may be another one's control number. */
export function esMiIdentidad({ idAlumnado, matricula, curp }: Nombrado = {}): boolean {
  const yo = perfilGuardado();
  const pares = [
    [idAlumnado, yo?.id],
    [matricula, yo?.control],
    [curp, yo?.curp],
  ];
  return pares.some(([suyo, mio]) => comparable(suyo) !== '' && comparable(suyo) === comparable(mio));
}

/** The class for which the student waits to be marked. */
function claseEsperada(): string | undefined {
  const motor = window.TesmorStudentAttendance;
  return motor?.activeMode ? String(idDeClase(motor.currentClass ?? {})) : claseActiva()?.id;
}

/** A teacher may also correct what was marked in an earlier class. */
function esDeOtraClase({ idHorarioClase }: Nombrado): boolean {
  const esperada = claseEsperada();
  return Boolean(idHorarioClase && esperada) && String(idHorarioClase) !== esperada;
}

function alMarcarse(datos: Nombrado = {}): unknown {
  const motor = window.TesmorStudentAttendance;
  if (!esMiIdentidad(datos)) void motor?.checkNow();
  else if (esDeOtraClase(datos)) return refrescar();
  else motor?.confirmDirectly(datos);
  return actualizarEstadoClaseActiva();
}

export function inicializarSSEPortalAlumno(): void {
  escucharEventos(
    {
      clase_activada({ idHorarioClase, nombreProfesor } = {}) {
        const id = String(idHorarioClase);
        oirEnVivo(id, { pase: 'ACTIVA', activada: formatHora(new Date()), docente: nombreProfesor });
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
      asistencia_actualizada: alMarcarse,
      alerta_salida_temporal(datos) {
        const activa = claseActiva();
        if (activa && esMiIdentidad(datos)) oirEnVivo(activa.id, { marca: 'SALIDA_TEMPORAL', pase: 'ACTIVA' });
      },
      reingreso_alumno: (datos) => void (esMiIdentidad(datos) && actualizarEstadoClaseActiva()),
    },
    { token: leerPrimera(CLAVE.tokenAlumno, CLAVE.token, CLAVE.tokenAnterior), insistir: true },
  );
}
