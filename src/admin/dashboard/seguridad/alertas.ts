/** Its card isn't on the board yet: see `tablero/en-obra`. */
export function cargarAlertasSeguridad(): void {}
