interface AlumnoEnEvento {
  idAlumnado: string | number;
  matricula: string;
  curp: string;
}

/** Live events of the server by name, with what each brings. */
export interface Eventos {
  notificaciones_updated: object;
  aviso_alumnos_en_aula: {
    idProfesor: string | number;
    materia: string;
    aula: string;
    grupo: string;
    nombreAlumno: string;
    idHorarioClase: string | number;
  };
  alerta_salida_temporal: AlumnoEnEvento & { nombreAlumno: string; materia: string; aula: string; grupo: string };
  reingreso_alumno: AlumnoEnEvento & {
    nombreAlumno: string;
    minutosAusente: number;
    excedioLimiteAusencia: boolean;
  };
  clase_activada: { idHorarioClase: string | number; materia: string; nombreProfesor: string };
  clase_cerrada: { idHorarioClase: string | number };
  alerta_docente_retardo: object;
  asistencia_guardada: object;
  /** May come empty: something changed, ask the server. */
  asistencia_actualizada: Partial<
    AlumnoEnEvento & {
      idHorarioClase: string | number;
      fecha: string;
      estadoFinal: string;
      estado: string;
      hora: string;
      metodo: string;
      tipoMovimiento: string;
      retrasoMinutos: number;
      observaciones: string;
      sesionDocente: string;
    }
  >;
  /** Somebody came through the school's gate, or his day there was corrected. */
  asistencia_updated: Partial<AlumnoEnEvento>;
  refresh_dashboard: object;
  clases_updated: object;
  quellin_proactive_pulse: { titulo?: string; mensaje?: string };
}

export type NombreEvento = keyof Eventos;
