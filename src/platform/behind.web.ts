export function paintBehind(color: string): void {
  document.body.style.backgroundColor = color;
}
