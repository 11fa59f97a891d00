interface TabsProps<Name extends string> {
  label: string;
  of: Record<Name, { label: string }>;
  shown: Name;
  onShow(name: Name): void;
}

export const Tabs = <Name extends string>({ label, of, shown, onShow }: TabsProps<Name>) => (
  <div class="tesmor-segments" role="tablist" aria-label={label}>
    {(Object.keys(of) as Name[]).map((name) => (
      <button key={name} type="button" role="tab" aria-selected={name === shown} onClick={() => onShow(name)}>
        {of[name].label}
      </button>
    ))}
  </div>
);
