/**
 * Keeps only the newest answer of what is asked for again before the answer has come. Call it once for all questions:
 * each call of what it gives begins a question, and gives a function that tells whether it is still the newest.
 */
export function soloLaUltima(): () => () => boolean {
  let ultima = 0;
  return () => {
    const esta = ++ultima;
    return () => esta === ultima;
  };
}
