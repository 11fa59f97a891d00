import { expect, test } from 'vitest';
import { copiarCatalogos, copiarLibreta, leerCatalogos, leerLibreta } from './copia';

test('the device keeps gradebooks with the field names of the server, and reads them again', () => {
  const guardada = {
    actividades: [{ Id_Actividad: '5', Nombre: 'Ensayo', Valor_Maximo: 50, Fecha_Entrega: '2026-10-20' }],
    criterios: [{ Id_Criterio: 3, Nombre: 'Tareas', Porcentaje: 40 }],
    gradebookData: [
      {
        Id_Alumnado: '1',
        Nombre_Completo: 'Ana',
        Calificacion_Final: 8,
        calificaciones: [{ Id_Actividad: '5', Valor: 45 }],
        Notas_En_Otro_Grupo: [{ Valor: 8, Valor_Maximo: 10 }],
      },
    ],
  };
  const copiada = copiarLibreta(leerLibreta(guardada));
  expect(copiada).toMatchObject(guardada);
  expect(leerLibreta(copiada)).toEqual(leerLibreta(guardada));

  const catalogos = {
    periodos: [{ Id_Periodo: '2', Id_Ciclo: 'C1', Nombre: 'Segundo parcial', Estado: 'ACTIVO' }],
    tipos: [{ Id_Tipo: 1, Nombre: 'Examen', Color: '#00ff00' }],
    materias: [{ Id_Materia: 'MAT', NomMat: 'Matemáticas' }],
    asignaciones: [{ Id_Materia: 'MAT', NomMat: 'Matemáticas', Id_Grado: '3', Id_Grupo: 'A', Grupo: 'A' }],
  };
  expect(copiarCatalogos(leerCatalogos(catalogos))).toMatchObject(catalogos);
});
