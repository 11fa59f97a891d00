import type { Area } from '../../area';
import type { Conversacion, Mensaje } from '../../modelo/mensajes';
import { datos, exito, Rechazo } from '../../respuestas';
import { conversacionesDe, escribirMensaje, leerConversacion, seEscriben } from '../../tienda/avisos/mensajes';
import { vistaProfesor } from '../../vistas/clases-del-hijo';
import { vistaDirectorio, vistaHilo } from '../../vistas/mensajes';
import { exigir, idDe, textoDe } from '../leer';

/** Teachers and guardians write to each other, each child's matters apart. */
export const mensajes: Area = ({ ruta, tienda }) => {
  const leerPartes = (Id_Profesor: string, idTutor: unknown, idAlumnado: unknown): Conversacion => ({
    Id_Profesor,
    Id_Tutor: idDe(idTutor),
    Id_Alumnado: idDe(idAlumnado) || null,
  });

  /** Reads whose conversation is to be written in. The child must be the guardian's and the teacher's. */
  function leerQuienes(...partes: Parameters<typeof leerPartes>): Conversacion {
    const conversacion = leerPartes(...partes);
    if (!seEscriben(tienda, conversacion))
      throw new Rechazo('SIN_PERMISO', 'Solo se escriben los docentes y los tutores de sus alumnos.');
    return conversacion;
  }

  /** Gives a conversation to one of its two. What was written stays readable when the child gets another teacher. */
  function leer(lector: Mensaje['Remitente'], ...partes: Parameters<typeof leerPartes>): Mensaje[] {
    const escritos = leerConversacion(tienda, leerPartes(...partes), lector);
    if (!escritos.length) leerQuienes(...partes);
    return escritos;
  }

  const leerTexto = (valor: unknown) => {
    const Mensaje = textoDe(valor);
    exigir(Mensaje, 'Escribe el mensaje que quieres enviar.');
    return Mensaje;
  };

  ruta('GET', '/api/profesor-mensajes/hilos', 'profesor', ({ quien: { persona } }) =>
    datos(
      conversacionesDe(tienda, 'Profesor', ({ Id_Profesor }) => Id_Profesor === persona.Id_Profesor).map((una) =>
        vistaHilo(tienda, una),
      ),
    ),
  );
  ruta('GET', '/api/profesor-mensajes/tutores', 'profesor', ({ quien }) =>
    datos(vistaDirectorio(tienda, quien.persona)),
  );
  ruta('GET', '/api/profesor-mensajes/conversacion/:idTutor', 'profesor', ({ quien, params, consulta }) =>
    datos(leer('Profesor', quien.persona.Id_Profesor, params.idTutor, consulta.idAlumnado)),
  );
  ruta('POST', '/api/profesor-mensajes', 'profesor', ({ quien, cuerpo }) => {
    escribirMensaje(tienda, {
      ...leerQuienes(quien.persona.Id_Profesor, cuerpo.id_tutor, cuerpo.id_alumnado),
      Remitente: 'Profesor',
      Mensaje: leerTexto(cuerpo.mensaje),
      Asunto: textoDe(cuerpo.asunto),
      Tipo_Mensaje: textoDe(cuerpo.tipo_mensaje, 'DIRECTO'),
    });
    return exito('Mensaje enviado.');
  });

  ruta('GET', '/api/tutor/mensajes/hilos', 'tutor', ({ quien: { persona } }) => {
    const suyas = conversacionesDe(tienda, 'Tutor', (una) => una.Id_Tutor === persona.Id);
    return {
      success: true,
      hilos: suyas.map(({ ultimo, sinLeer }) => ({
        ...vistaProfesor(tienda, ultimo.Id_Profesor),
        Id_Alumnado: ultimo.Id_Alumnado,
        MensajesNoLeidos: sinLeer,
        UltimoMensaje: ultimo.Mensaje,
        FechaUltimoMensaje: ultimo.Fecha_Envio,
      })),
    };
  });
  ruta('GET', '/api/tutor/mensajes/conversacion/:idProfesor', 'tutor', ({ quien, params, consulta }) => ({
    success: true,
    mensajes: leer('Tutor', textoDe(params.idProfesor), quien.persona.Id, consulta.idAlumnado).map((mensaje) => ({
      ...mensaje,
      Profesor_Nombre: tienda.profesores.get(mensaje.Id_Profesor)?.Nombre_Completo,
    })),
  }));
  ruta('POST', '/api/tutor/mensajes', 'tutor', ({ quien, cuerpo }) => {
    escribirMensaje(tienda, {
      ...leerQuienes(textoDe(cuerpo.idProfesor), quien.persona.Id, cuerpo.idAlumnado),
      Remitente: 'Tutor',
      Mensaje: leerTexto(cuerpo.mensaje),
    });
    return exito('Mensaje enviado.');
  });
};
