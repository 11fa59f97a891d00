/**
 * Draws a chip for each key of `of` and reports the pressed one; the caller keeps the choice.
 * `NoInfer` leaves the names to be inferred from `of` and `chosen`, not from the handler.
 */
interface FilterProps<Name extends string> {
  of: Record<Name, { label: string }>;
  chosen: Name;
  class?: string;
  onChoose(name: NoInfer<Name>): void;
}

/** Lets people choose which records of a list are shown. */
export const Filter = <Name extends string>({ of, chosen, class: className = '', onChoose }: FilterProps<Name>) => (
  <div class={`tesmor-chips ${className}`}>
    {(Object.keys(of) as Name[]).map((name) => (
      <button
        key={name}
        type="button"
        class="tesmor-chip"
        aria-pressed={name === chosen}
        onClick={() => onChoose(name)}
      >
        {of[name].label}
      </button>
    ))}
  </div>
);
