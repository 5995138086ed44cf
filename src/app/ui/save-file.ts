/** Hands a file to the browser's downloads: `saveFile(pdf, 'recu-12.pdf')`. */
export function saveFile(content: Blob, name: string): void {
  const address = URL.createObjectURL(content);
  const link = document.createElement('a');
  link.href = address;
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(address), 100);
}
