interface Figure {
  caption: string;
  /** Missing or null where nobody knows it. */
  figure?: string | number | null;
  detail?: string;
}

/** More figures than a phone has room for go on in a second line; the gaps part them. */
const IN_LINES =
  'max-[560px]:flex-wrap max-[560px]:gap-px max-[560px]:bg-line max-[560px]:*:border-0 max-[560px]:*:bg-surface';

export const Figures = ({ label, of }: { label?: string; of: readonly Figure[] }) => (
  <section
    class={`tesmor-figures num ${of.length > 4 ? IN_LINES : ''}`}
    aria-label={label}
    tabIndex={label ? 0 : undefined}
  >
    {of.map(({ caption, figure, detail }) => (
      <div key={caption}>
        <span class="caption">{caption}</span>
        <span class="figure">{figure ?? '—'}</span>
        {detail !== undefined && <span class="detail">{detail}</span>}
      </div>
    ))}
  </section>
);
