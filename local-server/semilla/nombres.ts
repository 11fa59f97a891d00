export const MUJERES =
  'Valeria,Ximena,Regina,Camila,María Fernanda,Daniela,Renata,Andrea,Sofía,Natalia,Fátima,Paola,Mariana,Jimena,Ana Karen,Diana,Alondra,Itzel,Guadalupe,Abril,Melissa,Karla,Yaretzi,Lucía,Brenda,Montserrat,Citlali,Ana Sofía,Esmeralda,Frida,Aranza,Dulce María,Perla,Viridiana,Monserrat,Zoé'.split(
    ',',
  );

export const HOMBRES =
  'Santiago,Mateo,Diego,Leonardo,Emiliano,Sebastián,José Luis,Ángel,Luis Fernando,Jorge,Alejandro,Iker,Daniel,Ricardo,Miguel Ángel,Emmanuel,Gael,Óscar,Juan Pablo,Kevin,Bruno,Rodrigo,Adrián,Fernando,Eduardo,Axel,Juan Carlos,Cristian,Isaac,Joaquín,Uriel,Brayan,Héctor,Marco Antonio,Saúl,Tadeo'.split(
    ',',
  );

export const APELLIDOS =
  'Hernández,García,Martínez,López,González,Pérez,Rodríguez,Sánchez,Ramírez,Cruz,Flores,Gómez,Morales,Vázquez,Jiménez,Reyes,Díaz,Torres,Gutiérrez,Ruiz,Mendoza,Aguilar,Ortiz,Castillo,Moreno,Romero,Álvarez,Chávez,Rivera,Juárez,Ramos,Domínguez,Herrera,Medina,Vargas,Castro,Guzmán,Velázquez,Muñoz,Rojas,Contreras,Salazar,Luna,Ortega,Guerrero,Estrada,Bautista,Cortés,Soto,Alvarado,Lara,Ríos,Delgado,Cervantes,Nava,Ibarra,Peña,Zamora,Cabrera,Ávila'.split(
    ',',
  );

export const CALLES =
  'Av. Juárez,Calle Hidalgo,Calle Morelos,Av. Insurgentes,Calle Allende,Privada Jacarandas,Calle 5 de Mayo,Av. Reforma,Calle Niños Héroes,Calle Pino Suárez,Retorno Magnolias,Calle Zaragoza'.split(
    ',',
  );

export const COLONIAS = 'Centro,Las Flores,San Miguel,Del Valle,Lomas Verdes,La Esperanza,Jardines,Santa Cecilia'.split(
  ',',
);
