import { Rechazo } from '../respuestas';
import type { Area } from '../servidor';
import { fechaVigente } from '../tienda/activacion';
import { sesionDe } from '../tienda/asistencia';
import { emitirCodigo, PUNTOS } from '../tienda/codigos-qr';
import { vistaHorario } from '../vistas/lecciones';
import { idDe, textoDe } from './leer';

/** The QR centre reads the reason of a refusal from a field of its own. */
const negar = (mensaje: string) => new Rechazo('CONFLICTO', mensaje, { mensaje });

/** The codes that are projected in class and at the gates. */
export const qr: Area = ({ ruta, tienda, sesiones }) => {
  const abiertas = (idProfesor?: string) =>
    [...tienda.horariosClase.values()].flatMap((horario) => {
      if (idProfesor && tienda.asignacionDe(horario).Id_Profesor !== idProfesor) return [];
      const fecha = fechaVigente(tienda, horario);
      const sesion = fecha && sesionDe(tienda, horario, fecha);
      return sesion && !sesion.clase_cerrada ? [{ horario, sesion }] : [];
    });

  ruta('GET', '/api/qr/admin/configuracion', ['personal', 'profesor'], () => ({
    success: true,
    configuracion: tienda.configuracionQr,
  }));

  ruta('GET', '/api/qr/clases-activas', ['personal', 'profesor'], ({ quien }) => ({
    success: true,
    clases: abiertas(quien.portal === 'profesor' ? quien.persona.Id_Profesor : undefined).map(({ horario, sesion }) => {
      const vista = vistaHorario(tienda, horario);
      return {
        ...vista,
        idSesion: sesion.id_clase,
        label: `${vista.materia} - Grupo ${vista.grado}° ${vista.grupo}`,
        activa: true,
      };
    }),
  }));

  ruta('POST', '/api/qr/generar', ['personal', 'profesor'], ({ quien, cuerpo }) => {
    const punto = PUNTOS.find((uno) => uno === textoDe(cuerpo.puntoAcceso, 'ENTRADA_CLASE'));
    if (!punto) throw negar('El punto de acceso no es válido.');
    if (punto.endsWith('_PLANTEL')) return { success: true, qrData: emitirCodigo(sesiones.firma, tienda, punto, null) };
    const suyas = abiertas(quien.portal === 'profesor' ? quien.persona.Id_Profesor : undefined);
    const id = idDe(cuerpo.idClase);
    if (!suyas.some(({ horario }) => horario.Id_Horario_Clase === id))
      throw negar('La clase no está activa. Actívala para proyectar su código.');
    return { success: true, qrData: emitirCodigo(sesiones.firma, tienda, punto, id) };
  });
};
