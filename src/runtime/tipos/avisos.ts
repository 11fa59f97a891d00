/** Body of a push message. Every field may be missing. */
export interface MensajePush {
  title: string;
  body: string;
  type: string;
  /** Page to open on a click. */
  url: string;
  tag: string;
  /** Item of the inbox that a click marks as read. */
  notificationId: string | number;
  studentName: string;
  timestamp: string | number;
  image: string;
}

/** Item of the staff inboxes. */
export interface AlertaPersonal {
  Id: number;
  Tipo: string;
  Titulo: string;
  Mensaje: string;
  Prioridad: string;
  Icono?: string;
  Origen_Rol?: string;
  FechaEnvio: string;
  Leida: boolean;
  Url?: string;
  Id_Alumnado?: string | number;
  Nombre_Alumno?: string;
  Nombre_Profesor?: string;
}
