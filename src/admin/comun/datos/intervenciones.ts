import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, type Registro, texto } from '../../../runtime/registro';

/** Reads something that the staff do so that a student stays at school. */
export const leerIntervencion = (crudo: Registro) => ({
  id: idDe(crudo.Id),
  tipo: texto(crudo, 'Tipo_Intervencion'),
  estado: texto(crudo, 'Estado').toUpperCase() || 'ABIERTA',
  fecha: texto(crudo, 'Fecha_Inicio_MX', 'Fecha_Registro'),
  motivo: texto(crudo, 'Motivo_Intervencion'),
  descripcion: texto(crudo, 'Descripcion_Accion'),
  resultado: texto(crudo, 'Resultado_Final'),
});

export type Intervencion = ReturnType<typeof leerIntervencion>;

const siSeNiega = 'No se pudo registrar.';

const direccionDe = (id: string) => `/api/ews/intervencion/${encodeURIComponent(id)}`;

export const registrarIntervencion = (
  idAlumnado: string,
  { tipo, motivo, descripcion, fecha }: Record<string, string>,
) =>
  pedir('/api/ews/intervencion', {
    cuerpo: {
      idAlumnado,
      tipoIntervencion: tipo,
      motivoIntervencion: motivo,
      descripcionAccion: descripcion || null,
      fechaSeguimientoProg: fecha || null,
    },
    siSeNiega,
  });

export const registrarSeguimiento = (id: string, { descripcion, avance, fecha }: Record<string, string>) =>
  pedir(`${direccionDe(id)}/seguimiento`, {
    cuerpo: { descripcion, avanceObservado: avance, proximaFecha: fecha || null },
    siSeNiega,
  });

export const cerrarIntervencion = (id: string, { resultado, observaciones }: Record<string, string>) =>
  pedir(`${direccionDe(id)}/cerrar`, {
    metodo: 'PUT',
    cuerpo: { resultadoFinal: resultado, observacionesCierre: observaciones || null },
    siSeNiega,
  });
