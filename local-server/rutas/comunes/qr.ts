import { escribirGrado } from '../../../src/runtime/formato/grado';
import type { Area } from '../../area';
import type { Alumno } from '../../modelo/tipos';
import { hora } from '../../reloj';
import { Rechazo } from '../../respuestas';
import { leccionDada } from '../../tienda/asistencia/asistencia';
import { negarPaso } from '../../tienda/asistencia/puerta';
import { esRepetido, movimientoEnPuerta, registrarEnPlantel } from '../../tienda/asistencia/registros';
import { emitirCodigo, PUNTOS } from '../../tienda/codigos-qr/codigos';
import { leerCredencial } from '../../tienda/codigos-qr/credencial';
import { exigirGenerador } from '../../tienda/codigos-qr/generadores';
import { vistaHorario } from '../../vistas/lecciones';
import { idDe, textoDe } from '../leer';

/** Refuses with the reason in the field where the QR centre reads it. */
const negar = (mensaje: string) => new Rechazo('CONFLICTO', mensaje, { mensaje });

const NO_SIRVE = 'Código QR no reconocido o expirado.';

/** The codes that are projected in class and at the gates. */
export const qr: Area = ({ ruta, tienda, sesiones }) => {
  const abiertas = (idProfesor?: string) =>
    [...tienda.horariosClase.values()].flatMap((horario) => {
      const hoy = tienda.reloj.hoy();
      if (idProfesor && !tienda.esSuya(horario, idProfesor, hoy)) return [];
      const dada = leccionDada(tienda, horario, hoy);
      return dada && !dada.clase_cerrada ? [{ horario, dada }] : [];
    });

  ruta('GET', '/api/qr/clases-activas', ['personal:pantalla_qr', 'profesor'], ({ quien }) => ({
    success: true,
    clases: abiertas(quien.portal === 'profesor' ? quien.persona.Id_Profesor : undefined).map(({ horario, dada }) => {
      const vista = vistaHorario(tienda, horario);
      return {
        ...vista,
        idSesion: dada.id_clase,
        label: `${vista.materia} - Grupo ${escribirGrado(vista.grado)} ${vista.grupo}`,
        activa: true,
      };
    }),
  }));

  ruta('POST', '/api/qr/generar', ['personal:pantalla_qr', 'profesor'], ({ quien, cuerpo }) => {
    const punto = PUNTOS.find((uno) => uno === textoDe(cuerpo.puntoAcceso, 'ENTRADA_CLASE'));
    if (!punto) throw negar('El punto de acceso no es válido.');
    if (quien.portal === 'personal') exigirGenerador(tienda, quien.persona, punto);
    if (punto.endsWith('_PLANTEL')) return { success: true, qrData: emitirCodigo(sesiones.firma, tienda, punto, null) };
    const suyas = abiertas(quien.portal === 'profesor' ? quien.persona.Id_Profesor : undefined);
    const id = idDe(cuerpo.idClase);
    const clase = suyas.find(({ horario }) => horario.Id_Horario_Clase === id);
    if (!clase) throw negar('La clase no está activa. Actívala para proyectar su código.');
    return { success: true, qrData: emitirCodigo(sesiones.firma, tienda, punto, id) };
  });

  function pasar(alumno: Alumno, movimiento: 'ENTRADA' | 'SALIDA', ahora: Date) {
    try {
      return registrarEnPlantel(tienda, alumno, movimiento, ahora);
    } catch (error) {
      if (error instanceof Rechazo && !esRepetido(error)) negarPaso(tienda, alumno, error.message);
      throw error;
    }
  }

  /** The kiosk at the gate. */
  ruta('POST', '/api/qr/validar-credencial-alumno', 'personal:sistema_qr', ({ cuerpo }) => {
    const { alumno, sirve } = leerCredencial(tienda, textoDe(cuerpo.qrData)) ?? {};
    if (!alumno || !sirve) {
      if (alumno) negarPaso(tienda, alumno, NO_SIRVE);
      throw new Rechazo('DATOS_INVALIDOS', NO_SIRVE);
    }
    const ahora = tienda.reloj.ahora();
    const movimiento = movimientoEnPuerta(tienda, alumno, ahora);
    const estadoHorario = pasar(alumno, movimiento, ahora);
    return {
      success: true,
      message: movimiento === 'ENTRADA' ? 'Entrada registrada' : 'Salida registrada',
      alumno: {
        id: alumno.Nro_de_Control,
        nombre: alumno.Nombre_Completo,
        grado: alumno.Id_Grado,
        grupo: alumno.Id_Grupo,
        turno: tienda.turnos.get(alumno.Id_Turno ?? '')?.Turno ?? '',
        foto: alumno.Foto,
      },
      movimiento,
      hora: hora(ahora),
      estadoHorario,
    };
  });
};
