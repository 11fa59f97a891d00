import type { Llave } from '../acceso/llavero';
import { paraFamilias } from '../modelo/asistencia';
import type { HorarioClase } from '../modelo/horarios';
import type { Alumno } from '../modelo/tipos';
import { minutosDe } from '../reloj';
import { fechaVigente } from '../tienda/asistencia/activacion';
import { marcaDe, sesionDe } from '../tienda/asistencia/asistencia';
import { mismaClase, type Tienda } from '../tienda/tienda';
import { nombresDeClase } from './clase';
import { bajo } from './nombres';

/** Whether the student has been marked in today's lesson, and how far its teacher is. */
export function vistaEstadoClase(tienda: Tienda, horario: HorarioClase, alumno: Alumno) {
  const fecha = fechaVigente(tienda, horario) ?? tienda.reloj.hoy();
  const sesion = sesionDe(tienda, horario, fecha);
  const marca = marcaDe(tienda, horario, fecha, alumno);
  const ultimo = tienda.movimientos.findLast(
    (uno) =>
      uno.Id_Horario_Clase === horario.Id_Horario_Clase &&
      uno.fecha === fecha &&
      uno.Id_Alumnado === alumno.Id_Alumnado,
  );
  const activa = Boolean(sesion && !sesion.clase_cerrada);
  return {
    success: true,
    registrado: marca !== null,
    estado: marca && paraFamilias(marca.Estado_Asistencia),
    hora: marca?.hora ?? null,
    metodo: marca?.metodo ?? null,
    observaciones: marca?.observaciones ?? null,
    retrasoMinutos: marca?.Estado_Asistencia === 'RETARDO' ? minutosDe(marca.hora) - minutosDe(horario.Hora_Inicio) : 0,
    ultimoMovimiento: ultimo?.tipo_movimiento ?? null,
    sesionDocente: {
      activa,
      estado: activa ? 'ACTIVA' : sesion ? 'CERRADA' : 'PENDIENTE',
      profesor: tienda.profesores.get(tienda.asignacionDe(horario).Id_Profesor)?.Nombre_Completo,
    },
  };
}

/** When the student's class enters and leaves the school, by weekday. */
export const vistaHorarioPlantel = (tienda: Tienda, alumno: Alumno) =>
  [...tienda.horariosPlantel.values()]
    .filter((plantel) => mismaClase(alumno, plantel))
    .map((plantel) => ({
      Dia_Semana: plantel.Dia_Semana,
      HoraEntrada: plantel.Hra_Entrada,
      Tolerancia: plantel.Tolerancia,
      HoraSalida: plantel.Hra_Salida,
    }));

export function vistaCuentaAlumno(tienda: Tienda, alumno: Alumno, llaves: Llave[]) {
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, alumno);
  return {
    idAlumnado: alumno.Id_Alumnado,
    nroControl: alumno.Nro_de_Control,
    nombreCompleto: alumno.Nombre_Completo,
    curp: alumno.CURP,
    email: alumno.Correo_Alu,
    telefono: alumno.Telefono_Alu,
    grado: NomGrado,
    grupo: Grupo,
    turno: Turno,
    foto: alumno.Foto,
    ...bajo(tienda.cicloActivo()?.Nombre_Ciclo ?? '', 'nombreCiclo', 'Nombre_Ciclo'),
    tieneBiometria: llaves.length > 0,
    credencialesBiometricas: llaves.map(({ nombre, registrada }) => ({
      Nombre_Dispositivo: nombre,
      Fecha_Registro: registrada,
    })),
  };
}
