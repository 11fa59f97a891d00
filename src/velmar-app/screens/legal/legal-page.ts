// Makes pages of the legal texts, which can be read, linked and printed without the app.
import { html, type Markup } from '../../../pages/html';
import type { Page } from '../../../pages/page';
import { porCompletar } from '../../../pages/por-completar';
import { type OwnerFact, ownerFact } from './owner';

export function owner(fact: OwnerFact): Markup {
  const { given, missing } = ownerFact(fact);
  return given ? html`<strong>${given}</strong>` : porCompletar(missing);
}

export const list = (points: (Markup | string)[]): Markup =>
  html`<ul class="list-disc space-y-1 pl-5">${points.map((point) => html`<li>${point}</li>`)}</ul>`;

export interface Section {
  /** The section's name in the address. */
  id: string;
  title: string;
  text: Markup;
}

interface LegalDocument {
  /** The page's addresses; links name the first one. */
  paths: string[];
  title: string;
  badge: string;
  eyebrow: string;
  summary: string;
  facts: string[];
  sections: Section[];
  /** What follows the sections. */
  end?: Markup;
  scripts?: string[];
}

const PAGES = [
  ['./privacidad.html', 'Aviso y Políticas de Privacidad'],
  ['./terminos.html', 'Términos y Condiciones'],
  ['./', 'Volver a Tesmor Velmar'],
] as const;

const links = (current: string) =>
  PAGES.map(
    ([address, name]) =>
      html`<a class="tesmor-btn is-quiet aria-[current]:bg-action-soft" href="${address}"${current.endsWith(address.slice(1)) && address !== './' && html` aria-current="page"`}>${name}</a>`,
  );

const topBar = (current: string, badge: string) => html`
<header class="mx-auto flex max-w-[960px] flex-wrap items-center gap-2 px-[var(--gutter)] py-3">
<a class="flex min-h-11 items-center gap-3" href="./"><img src="./Isologo_Velmar.png" alt="Tesmor Velmar" class="h-11 w-auto"></a>
<span class="tesmor-badge mr-auto">${badge}</span>
<nav class="flex flex-wrap gap-1 narrow:hidden" aria-label="Textos legales">${links(current)}</nav>
</header>`;

const contents = (sections: Section[]) => html`
<nav class="text-sm" aria-label="Secciones"><strong>Secciones:</strong>
<ol class="grid gap-x-8 sm:grid-cols-2">${sections.map(
  ({ id, title }) =>
    html`<li><a class="inline-flex min-h-11 items-center font-semibold text-action-ink underline underline-offset-4" href="#${id}">${title}</a></li>`,
)}</ol></nav>`;

const body = ({ paths: [path = ''], title, badge, eyebrow, summary, facts, sections, end }: LegalDocument) => html`
${topBar(path, badge)}
<main class="mx-auto max-w-[960px] space-y-6 px-[var(--gutter)] pb-8">
<header class="space-y-3">
<p class="text-sm text-ink-2">${eyebrow} · Marca: ${owner('registroDeMarca')}</p>
<h1 class="text-3xl">${title}</h1>
<p class="text-lg">${summary}</p>
<p class="flex flex-wrap gap-2">${facts.map((fact) => html`<span class="tesmor-badge wrap-anywhere">${fact}</span>`)}</p>
</header>
${contents(sections)}
<article class="tesmor-register rounded-card border border-line">${sections.map(
  ({ id, title: name, text }, i) => html`
<section id="${id}" class="space-y-3 py-5 pr-4"><span class="key num text-xl" aria-hidden="true">${i + 1}</span><h2 class="text-xl">${name}</h2>${text}</section>`,
)}
</article>
${end}
</main>
<footer class="mx-auto flex max-w-[960px] flex-wrap items-center gap-2 px-[var(--gutter)] py-6 text-sm text-ink-2">
<p class="mr-auto">Derechos reservados: ${owner('titular')}</p>
${links(path)}
</footer>`;

/** Makes one page, under each of its addresses. */
export const legalPages = (document: LegalDocument): Page[] =>
  document.paths.map((path) => ({
    path,
    title: `${document.title} | Tesmor Velmar`,
    portal: 'velmar',
    scripts: document.scripts ?? [],
    body: body(document),
  }));
