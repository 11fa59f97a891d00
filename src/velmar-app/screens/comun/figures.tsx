interface Figure {
  caption: string;
  /** Missing or null where nobody knows it. */
  figure?: string | number | null;
  detail?: string;
}

export const Figures = ({ label, of }: { label?: string; of: readonly Figure[] }) => (
  <section class="tesmor-figures num" aria-label={label} tabIndex={label ? 0 : undefined}>
    {of.map(({ caption, figure, detail }) => (
      <div key={caption}>
        <span class="caption">{caption}</span>
        <span class="figure whitespace-nowrap">{figure ?? '—'}</span>
        {detail !== undefined && <span class="detail">{detail}</span>}
      </div>
    ))}
  </section>
);
