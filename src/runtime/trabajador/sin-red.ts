// The page for when there is neither network nor copy. It brings all it needs: nothing else can be fetched then.
const PAGINA = `<!doctype html>
<html lang="es-MX">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Tesmor — Modo fuera de línea</title>
<style>
body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #f2f6fb; font: 1rem/1.5 system-ui, sans-serif; }
main { box-sizing: border-box; width: min(24rem, 100% - 2rem); padding: 2rem 1.5rem; border-radius: 14px; background: #0b1a2d; color: #fff; text-align: center; }
svg { width: 3rem; fill: none; stroke: #eda7af; stroke-width: 2; stroke-linecap: round; }
h1 { margin: 0.75rem 0 0.5rem; font-size: 1.375rem; }
button { width: 100%; min-height: 44px; margin: 1rem 0; border: 0; border-radius: 10px; background: #74b3f5; color: #06182c; font: 700 1rem system-ui, sans-serif; cursor: pointer; }
a { display: inline-block; padding: 10px; color: #b9dcfd; }
:focus-visible { outline: 3px solid #fff; outline-offset: 2px; }
</style>
</head>
<body>
<main>
<svg viewBox="0 0 24 24" aria-hidden="true"><path d="M3 3l18 18M2 9a15 15 0 0 1 5-3M11 5a15 15 0 0 1 11 4M5 13a10 10 0 0 1 5-3M15 10.5a10 10 0 0 1 4 2.5M9 16.5a4.5 4.5 0 0 1 6 0M12 20h.01"/></svg>
<h1>Modo fuera de línea</h1>
<p>No se detectó conexión a internet activa. Esta vista no se encuentra disponible sin red en este momento.</p>
<button type="button">Reintentar conexión</button>
<a href="/">Volver al inicio</a>
</main>
<script>document.querySelector('button').addEventListener('click', () => location.reload());</script>
</body>
</html>
`;

export const paginaSinRed = (): Response =>
  new Response(PAGINA, { status: 503, headers: { 'Content-Type': 'text/html; charset=utf-8' } });
