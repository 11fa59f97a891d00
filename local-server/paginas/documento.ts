import { html, type Markup } from '../../src/pages/html';

interface Documento {
  lang: string;
  titulo: string;
  head?: Markup;
  contenido: Markup;
}

/** Writes a page of this server's own, in the look of the site but without its scripts. */
export const documento = ({ lang, titulo, head, contenido }: Documento): string =>
  html`<!doctype html>
<html lang="${lang}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${titulo}</title>
<link rel="stylesheet" href="/css/tesmor.css">
<style>.tesmor-main { padding: 0 16px 24px; }</style>
${head}
</head>
<body>
<main class="tesmor-main">
${contenido}
</main>
</body>
</html>`.markup;
