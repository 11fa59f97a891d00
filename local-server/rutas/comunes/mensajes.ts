import type { Area } from '../../area';
import type { Conversacion } from '../../modelo/mensajes';
import { datos, exito, Rechazo } from '../../respuestas';
import { conversacionesDe, escribirMensaje, leerConversacion } from '../../tienda/avisos/mensajes';
import { clasesDelDocente } from '../../tienda/personas/tutorias';
import { mismaClase } from '../../tienda/tienda';
import { vistaDirectorio, vistaHilo } from '../../vistas/mensajes';
import { exigir, idDe, textoDe } from '../leer';

/** Teachers and guardians write to each other, each child's matters apart. */
export const mensajes: Area = ({ ruta, tienda }) => {
  /** Reads whose conversation it is. The child must be the guardian's and the teacher's. */
  function leerQuienes(idProfesor: string, idTutor: unknown, idAlumnado: unknown): Conversacion {
    const Id_Tutor = idDe(idTutor);
    const Id_Alumnado = idDe(idAlumnado) || null;
    const hijos = tienda.hijosDe(Id_Tutor).filter((uno) => Id_Alumnado === null || uno.Id_Alumnado === Id_Alumnado);
    const esSuyo = clasesDelDocente(tienda, { Id_Profesor: idProfesor }).some((clase) =>
      hijos.some((hijo) => mismaClase(hijo, clase)),
    );
    if (!esSuyo) throw new Rechazo('SIN_PERMISO', 'Solo se escriben los docentes y los tutores de sus alumnos.');
    return { Id_Profesor: idProfesor, Id_Tutor, Id_Alumnado };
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
    datos(
      leerConversacion(tienda, leerQuienes(quien.persona.Id_Profesor, params.idTutor, consulta.idAlumnado), 'Profesor'),
    ),
  );
  ruta('POST', '/api/profesor-mensajes', 'profesor', ({ quien, cuerpo }) => {
    escribirMensaje(tienda, {
      ...leerQuienes(quien.persona.Id_Profesor, cuerpo.id_tutor, cuerpo.id_alumnado),
      Remitente: 'Profesor',
      Mensaje: leerTexto(cuerpo.mensaje),
      Asunto: textoDe(cuerpo.asunto, 'Mensaje del Profesor'),
      Tipo_Mensaje: textoDe(cuerpo.tipo_mensaje, 'DIRECTO'),
    });
    return exito('Mensaje enviado.');
  });

  ruta('GET', '/api/tutor/mensajes/hilos', 'tutor', ({ quien: { persona }, consulta: { idAlumnado } }) => {
    const esDelHijo = ({ Id_Alumnado }: Conversacion) => !idAlumnado || Id_Alumnado === idDe(idAlumnado);
    const suyas = conversacionesDe(tienda, 'Tutor', (una) => una.Id_Tutor === persona.Id && esDelHijo(una));
    return {
      success: true,
      hilos: suyas.map(({ ultimo, sinLeer }) => ({
        Id_Profesor: ultimo.Id_Profesor,
        MensajesNoLeidos: sinLeer,
        UltimoMensaje: ultimo.Mensaje,
        FechaUltimoMensaje: ultimo.Fecha_Envio,
      })),
    };
  });
  ruta('GET', '/api/tutor/mensajes/conversacion/:idProfesor', 'tutor', ({ quien, params, consulta }) => ({
    success: true,
    mensajes: leerConversacion(
      tienda,
      leerQuienes(textoDe(params.idProfesor), quien.persona.Id, consulta.idAlumnado),
      'Tutor',
    ).map((mensaje) => ({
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
