let saliendo = false;

/** Ends a session once, however often its button is pressed. The button says that it is at it. */
export async function salirUnaVez(salir: () => Promise<void>): Promise<void> {
  if (saliendo) return;
  saliendo = true;
  for (const texto of document.querySelectorAll('.sidebar-logout .sidebar-text'))
    texto.textContent = 'Cerrando sesión...';
  await salir();
}
