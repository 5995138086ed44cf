/*
 * Encodes texts, paints the symbols as pixels and has jsQR, an independent decoder, read them
 * back. The lengths are chosen at the edges of the versions, where a wrong capacity or block
 * layout would show. Cutting of long texts, the four levels and the SVG wrapper are checked as
 * well.
 */
import jsQR from 'jsqr';
import { encodeQrMatrix, QR_LEVEL, renderQrSvg } from './qr-code';

/** Draws the symbol as a scanner sees it: four pixels a module, with a quiet zone. */
function scan(matrix: number[][]) {
  const scale = 4;
  // Four light modules on either side: version 1 has 21 modules, which makes (21 + 8) × 4 = 116
  // pixels.
  const size = (matrix.length + 8) * scale;
  const pixels = new Uint8ClampedArray(size * size * 4).fill(255);
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const dark = matrix[Math.floor(y / scale) - 4]?.[Math.floor(x / scale) - 4];
      // Only red, green and blue are set to 0; alpha stays at 255.
      if (dark) pixels.fill(0, (y * size + x) * 4, (y * size + x) * 4 + 3);
    }
  }
  return jsQR(pixels, size, size);
}

describe('QR code', () => {
  it.each([
    [1, 14],
    [2, 15],
    [3, 42],
    [4, 62],
    [5, 84],
    [6, 106],
    [7, 122],
    [8, 152],
    [9, 180],
    [10, 213],
  ])('is read back at version %i with %i bytes', (version, length) => {
    // "É" takes two bytes and the padding one each, so `length - 1` characters make `length`
    // bytes.
    const text = 'É'.padEnd(length - 1, 'tablissement ');
    const matrix = encodeQrMatrix(text, QR_LEVEL.M);
    expect(matrix.length).toBe(17 + 4 * version);
    expect(scan(matrix)).toMatchObject({ data: text, version });
  });

  it('keeps the first 213 bytes of a longer text', () => {
    expect(scan(encodeQrMatrix('x'.repeat(500), QR_LEVEL.M))?.data).toBe('x'.repeat(213));
  });

  it.each([
    ['é', 212, 212],
    ['é', 211, 213],
    ['€', 211, 211],
    ['😀', 210, 210],
  ])('cuts before "%s" when it does not fit after %i bytes', (letter, before, length) => {
    // 211 bytes and a two-byte "é" make exactly 213 and fit; after 212 the letter would end at
    // 214, so all of it goes.
    const seen = scan(encodeQrMatrix('x'.repeat(before) + letter + 'xx', QR_LEVEL.M));
    expect(seen?.binaryData).toHaveLength(length);
    expect(seen?.data).toBe('x'.repeat(before) + (length > before ? letter : ''));
  });

  it.each(Object.entries(QR_LEVEL))('is read back at level %s', (_, level) => {
    // 100 bytes, which level H can hold only in version 10.
    const text = 'Reçu RC2603-000042 '.repeat(5);
    expect(scan(encodeQrMatrix(text, level))?.data).toBe(text);
  });

  it('draws an empty text, with or without a background', () => {
    // An empty text still takes version 1: 21 modules and a margin of 2 on each side make 25.
    expect(renderQrSvg('')).toContain('viewBox="0 0 25 25"');
    expect(renderQrSvg('')).toContain('<rect');
    expect(renderQrSvg('', 85, '#000', 'transparent')).not.toContain('<rect');
  });
});
