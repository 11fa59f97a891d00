/** Lists what is known of one thing, each fact with its name. */
export const Facts = ({ of }: { of: [name: string, value: string][] }) => (
  <dl class="grid gap-x-6 gap-y-3 text-sm sm:grid-cols-2">
    {of.map(([name, value]) => (
      <div key={name} class="min-w-0">
        <dt class="text-ink-2">{name}</dt>
        <dd class="font-semibold wrap-anywhere">{value}</dd>
      </div>
    ))}
  </dl>
);
