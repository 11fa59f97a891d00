/**
 * For what is asked for again before the answer has come: only the newest answer counts. A call begins a question, and
 * gives what tells whether it is the newest one still.
 */
export function soloLaUltima(): () => () => boolean {
  let ultima = 0;
  return () => {
    const esta = ++ultima;
    return () => esta === ultima;
  };
}
