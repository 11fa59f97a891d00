import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';

/** What a student owes past the day, and who answers for it. */
const leerAdeudo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Alumnado),
  nombre: texto(crudo, 'Nombre_Alumno', 'Nombre_Completo'),
  control: texto(crudo, 'Nro_de_Control'),
  grado: texto(crudo, 'Grado'),
  grupo: texto(crudo, 'Grupo'),
  turno: texto(crudo, 'Turno'),
  total: cantidad(crudo, 'Total_Adeudo_Vencido', 'Total_Adeudo'),
  cargos: numero(crudo, 'Cargos_Vencidos') ?? 0,
  dias: numero(crudo, 'Max_Dias_Vencido') ?? 0,
  telefonoTutor: texto(crudo, 'TelefonoTutor'),
  correoTutor: texto(crudo, 'CorreoTutor'),
});

export type AdeudoVencido = ReturnType<typeof leerAdeudo>;

export const pedirAdeudosVencidos = () =>
  pedir('/api/dashboard/adeudos-vencidos', {
    leer: ({ data }) => listaDe(data, leerAdeudo),
    siSeNiega: 'No se pudieron cargar los datos.',
  });
