/**
 * Builds a one-page PDF by hand: each text line becomes a drawing command, the commands form the
 * content stream, and the numbered objects are followed by a table of their byte positions. The
 * object numbers written in the references follow the order of the array.
 */
interface PdfLine {
  text: string;
  size?: number;
  bold?: boolean;
}

/** One A4 page of text lines, from the top. Letters outside Latin-1 are lost. */
export function onePagePdf(lines: readonly PdfLine[]): Uint8Array {
  let y = 800;
  const text = lines.map(({ text, size = 11, bold }) => {
    // PDF measures from the bottom, so `y` falls: a first line of size 11 stands at 800 - 17.6 =
    // 782.4.
    y -= size * 1.6;
    const escaped = text.replace(/\s/g, ' ').replace(/[\\()]/g, '\\$&');
    return `BT /${bold ? 'B' : 'R'} ${size} Tf 50 ${y.toFixed(1)} Td (${escaped}) Tj ET`;
  });
  const content = text.join('\n');
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R ' +
      '/Resources << /Font << /R 5 0 R /B 6 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    font('Helvetica'),
    font('Helvetica-Bold'),
  ];

  let file = '%PDF-1.4\n';
  // Characters can be counted as bytes because the file is written as Latin-1, one byte each.
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return offset;
  });
  const table = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`);
  const size = objects.length + 1;
  file +=
    `xref\n0 ${size}\n0000000000 65535 f \n${table.join('')}` +
    `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  return Buffer.from(file, 'latin1');
}
