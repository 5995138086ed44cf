/** QR codes (ISO/IEC 18004, model 2): byte mode, versions 1 to 10, always mask 000. */

/** The standard's two-bit indicators. */
export const QR_LEVEL = { L: 1, M: 0, Q: 3, H: 2 } as const;
type QrLevel = (typeof QR_LEVEL)[keyof typeof QR_LEVEL];

/**
 * Data and error correction together, at index `version - 1`.
 */
const TOTAL_CODEWORDS = [26, 44, 70, 100, 134, 172, 196, 242, 292, 346];

/** Error-correction codewords in each block, and the number of blocks, for versions 1 to 10. */
const BLOCKS: Record<QrLevel, { correction: number[]; count: number[] }> = {
  [QR_LEVEL.L]: {
    correction: [7, 10, 15, 20, 26, 18, 20, 24, 30, 18],
    count: [1, 1, 1, 1, 1, 2, 2, 2, 2, 4],
  },
  [QR_LEVEL.M]: {
    correction: [10, 16, 26, 18, 24, 16, 18, 22, 22, 26],
    count: [1, 1, 1, 2, 2, 4, 4, 4, 5, 5],
  },
  [QR_LEVEL.Q]: {
    correction: [13, 22, 18, 26, 18, 24, 18, 22, 20, 24],
    count: [1, 1, 2, 2, 4, 4, 6, 6, 8, 8],
  },
  [QR_LEVEL.H]: {
    correction: [17, 28, 22, 16, 22, 28, 26, 26, 24, 28],
    count: [1, 1, 2, 4, 4, 4, 5, 6, 8, 8],
  },
};

/**
 * Going higher takes more than this number: both tables end at version 10, and `functionPatterns`
 * knows at most three alignment centres a side.
 */
const LAST_VERSION = 10;

export function qrSvgDataUri(text: string, size = 180, dark = '#1a365d', light = '#ffffff') {
  // `btoa` accepts only characters up to 255, so the SVG is turned into UTF-8 bytes first. Base64
  // also keeps the `#` of the colours from starting a fragment in the URI.
  const svg = new TextEncoder().encode(renderQrSvg(text, size, dark, light));
  return `data:image/svg+xml;base64,${btoa(String.fromCharCode(...svg))}`;
}

export function renderQrSvg(text: string, size = 180, dark = '#1a365d', light = '#ffffff') {
  const margin = 2;
  const matrix = encodeQrMatrix(text, QR_LEVEL.M);
  const units = matrix.length + 2 * margin;
  // Each dark module becomes a square of one unit, light ones add nothing. The column comes first
  // because SVG paths take x before y.
  const path = matrix
    .flatMap((line, row) =>
      line.map((dark, column) => (dark ? `M${column + margin} ${row + margin}h1v1h-1z ` : '')),
    )
    .join('');
  const background =
    light === 'transparent' ? '' : `<rect width="100%" height="100%" fill="${light}"/>`;
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${units} ${units}" ` +
    `width="${size}" height="${size}" shape-rendering="crispEdges">` +
    `${background}<path fill="${dark}" d="${path}"/></svg>`
  );
}

/** The symbol as rows of modules, 1 for dark. A text too long for version 10 loses its end. */
export function encodeQrMatrix(text: string, level: QrLevel): number[][] {
  const bytes = new TextEncoder().encode(text);
  let version = 1;
  // Takes the smallest version that holds the bytes, not the characters: at level M 14 bytes fit
  // version 1 and 15 need version 2. At version 10 it stops whether they fit or not.
  while (version < LAST_VERSION && bytes.length > byteCapacity(version, level)) version++;

  // `end` is the first byte left out. With 212 times "x" and "é" it starts at 213, the second byte
  // of "é", and falls to 212. If nothing is cut, `bytes[end]` is undefined and the loop below ends
  // at once.
  let end = Math.min(bytes.length, byteCapacity(version, level));
  // Phones read nothing of a text that ends inside a letter.
  while (isInsideLetter(bytes[end])) end--;
  const data = dataCodewords(bytes.slice(0, end), version, level);
  // The fixed patterns must be in place before the data, since `placeData` fills only what they
  // leave `FREE`.
  const symbol = functionPatterns(version, level);
  placeData(symbol, interleavedBlocks(data, version, level));
  return symbol;
}

/** In UTF-8 every byte of a letter but its first begins with the bits 10. */
const isInsideLetter = (byte: number | undefined) => byte !== undefined && byte >> 6 === 0b10;

/**
 * Polynomial division in a shift register: each codeword drives out the leading term, and what is
 * left after the last one is the error correction.
 */
function reedSolomonEcCodewords(data: readonly number[], count: number): number[] {
  const generator = generatorPolynomial(count);
  const remainder = new Array<number>(count).fill(0);
  for (const codeword of data) {
    const factor = codeword ^ (remainder.shift() ?? 0);
    remainder.push(0);
    generator.forEach((coefficient, i) => (remainder[i] ^= multiply(coefficient, factor)));
  }
  return remainder;
}

/** Coefficients of (x - 1)(x - 2)(x - 4)…, highest power first, without the leading 1. */
function generatorPolynomial(degree: number): number[] {
  // Starts as the constant 1 in the last place. Each round multiplies by one more factor, and the
  // last pushes the leading 1 out at the front. Degree 2 goes from [0, 1] through [1, 1] to [3,
  // 2], that is x² + 3x + 2.
  const polynomial = [...new Array<number>(degree - 1).fill(0), 1];
  for (let i = 0, root = 1; i < degree; i++, root = multiply(root, 2)) {
    for (let j = 0; j < degree; j++) {
      // `j` has to rise, because the old value at `j + 1` is still needed here.
      polynomial[j] = multiply(polynomial[j], root) ^ (polynomial[j + 1] ?? 0);
    }
  }
  return polynomial;
}

/** In GF(256) over x⁸ + x⁴ + x³ + x² + 1. */
function multiply(a: number, b: number): number {
  let product = 0;
  for (let bit = 7; bit >= 0; bit--) {
    // Doubles the product; if its bit 7 was set, the XOR removes the ninth bit and keeps it below
    // 256. So 128 times 2 gives 256 ^ 0x11d = 29.
    product = (product << 1) ^ ((product >> 7) * 0x11d);
    if ((b >> bit) & 1) product ^= a;
  }
  return product;
}

function dataCapacity(version: number, level: QrLevel): number {
  const { correction, count } = BLOCKS[level];
  return TOTAL_CODEWORDS[version - 1] - correction[version - 1] * count[version - 1];
}

const countBits = (version: number) => (version < 10 ? 8 : 16);

/**
 * The mode takes 4 bits and the length 8, or 16 from version 10. Version 1 at level M has 26 - 10
 * = 16 data codewords, so (128 - 12) / 8 leaves 14 whole bytes.
 */
const byteCapacity = (version: number, level: QrLevel) =>
  Math.floor((8 * dataCapacity(version, level) - 4 - countBits(version)) / 8);

function dataCodewords(bytes: Uint8Array, version: number, level: QrLevel): number[] {
  const binary = (value: number, length: number) => value.toString(2).padStart(length, '0');
  const capacity = dataCapacity(version, level);
  const bits = [
    '0100',
    binary(bytes.length, countBits(version)),
    ...Array.from(bytes, (byte) => binary(byte, 8)),
  ].join('');
  // The four closing zeros also complete the last byte, as the mode before them is four bits long.
  // 14 bytes in version 1 at level M make 4 + 8 + 112 + 4 = 128 bits, just the capacity.
  const codewords = (bits + '0000').slice(0, 8 * capacity).match(/.{1,8}/g) ?? [];
  const used = codewords.map((codeword) => parseInt(codeword.padEnd(8, '0'), 2));
  // Fills up to the full capacity, which `interleavedBlocks` relies on when it divides the data by
  // its length.
  const padding = Array.from({ length: capacity - used.length }, (_, i) => (i % 2 ? 0x11 : 0xec));
  return [...used, ...padding];
}

function interleavedBlocks(data: number[], version: number, level: QrLevel): number[] {
  const count = BLOCKS[level].count[version - 1];
  const shortLength = Math.floor(data.length / count);
  // The number of short blocks, which come first; the others hold one codeword more. Version 8 at
  // level M splits 154 codewords into 38, 38, 39 and 39. An even split makes every block short.
  const firstLong = count - (data.length % count);
  const blocks = Array.from({ length: count }, (_, i) => {
    // Each long block before this one moves the start by one: in that example the fourth begins at
    // 3 × 38 + 1 = 115.
    const start = i * shortLength + Math.max(0, i - firstLong);
    return data.slice(start, start + shortLength + (i < firstLong ? 0 : 1));
  });
  const correction = blocks.map((block) =>
    reedSolomonEcCodewords(block, BLOCKS[level].correction[version - 1]),
  );
  return [...interleave(blocks), ...interleave(correction)];
}

/**
 * Takes the first codeword of each block, then the second, and so on; short blocks drop out of the
 * last round. [1, 2] and [3, 4, 5] give 1, 3, 2, 4, 5.
 */
function interleave(blocks: number[][]): number[] {
  const longest = Math.max(...blocks.map((block) => block.length));
  return Array.from({ length: longest }, (_, i) =>
    blocks.filter((block) => i < block.length).map((block) => block[i]),
  ).flat();
}

const FREE = -1;

/** Where the format bits 0 to 14 stand beside the first finder: down the column, then along the row. */
const FORMAT_BITS = [0, 1, 2, 3, 4, 5, 7, 8, 7, 5, 4, 3, 2, 1, 0];

/** Everything but the data; modules left for the data are `FREE`. */
function functionPatterns(version: number, level: QrLevel): number[][] {
  const size = 17 + 4 * version;
  const symbol = Array.from({ length: size }, () => new Array<number>(size).fill(FREE));

  /** Concentric squares: dark but for the rings named light. */
  const square = (row: number, column: number, radius: number, ...lightRings: number[]) => {
    for (let r = -radius; r <= radius; r++) {
      for (let c = -radius; c <= radius; c++) {
        // The outer ring of a finder reaches beyond the edge of the symbol, and that part is
        // skipped.
        if (symbol[row + r]?.[column + c] === undefined) continue;
        const ring = Math.max(Math.abs(r), Math.abs(c));
        symbol[row + r][column + c] = lightRings.includes(ring) ? 0 : 1;
      }
    }
  };

  for (let i = 8; i < size - 8; i++) symbol[6][i] = symbol[i][6] = (i + 1) % 2;
  // Finders: a dark core, a light ring 2, a dark ring 3, and ring 4 as the light border towards
  // the data.
  square(3, 3, 4, 2, 4);
  square(3, size - 4, 4, 2, 4);
  square(size - 4, 3, 4, 2, 4);

  const last = size - 7;
  const centres = version === 1 ? [] : version < 7 ? [last] : [6, (size - 1) / 2, last];
  for (const row of centres) {
    for (const column of centres) {
      // With three centres a side, three of the nine crossings fall on finders and must not be
      // overdrawn. Version 7 has centres 6, 22 and 38; (6, 22) is drawn, (6, 38) is not.
      const onFinder = (row === 6 && column !== centres[1]) || (column === 6 && row !== centres[1]);
      if (!onFinder) square(row, column, 2, 1);
    }
  }

  // The lowest three of the five value bits name the mask and stay 000. The XOR keeps the field
  // from being blank: level M would otherwise give 15 zeros.
  const format = withRemainder(level << 3, 10, 0x537) ^ 0x5412;
  FORMAT_BITS.forEach((near, i) => {
    const bit = (format >> i) & 1;
    // Every bit is written twice, once around the first finder and once split between the other
    // two, so one damaged corner doesn't lose it.
    if (i < 8) symbol[near][8] = symbol[8][size - 1 - i] = bit;
    else symbol[8][near] = symbol[size - 15 + i][8] = bit;
  });
  // This module is always dark. Left `FREE` it would take a data bit and shift all that follow.
  symbol[size - 8][8] = 1;

  // From version 7 on the symbol states its version in 18 bits, in two blocks that mirror each
  // other across the diagonal.
  if (version >= 7) {
    const information = withRemainder(version, 12, 0x1f25);
    for (let i = 0; i < 18; i++) {
      const near = Math.floor(i / 3);
      const far = size - 11 + (i % 3);
      symbol[near][far] = symbol[far][near] = (information >> i) & 1;
    }
  }
  return symbol;
}

/** A value followed by its BCH remainder of so many bits. */
function withRemainder(value: number, bits: number, generator: number): number {
  let remainder = value;
  // One bit of division a round. For level L the value 8 leaves 0x3d6, so the result is 0x23d6.
  for (let i = 0; i < bits; i++)
    remainder = (remainder << 1) ^ ((remainder >> (bits - 1)) * generator);
  return (value << bits) | remainder;
}

/** Fills the free modules in the standard's zigzag, masked. */
function placeData(symbol: number[][], codewords: number[]): void {
  const size = symbol.length;
  let next = 0;
  let upwards = true;
  for (let right = size - 1; right > 0; right -= 2) {
    // Column 6 belongs to the timing pattern. Skipping it keeps the remaining pairs whole: 5 and
    // 4, 3 and 2, 1 and 0.
    if (right === 6) right--;
    for (let step = 0; step < size; step++) {
      const row = upwards ? size - 1 - step : step;
      for (const column of [right, right - 1]) {
        if (symbol[row][column] !== FREE) continue;
        // The highest bit of a codeword goes first. Past the last codeword the lookup is
        // undefined, which the shift turns into 0; that fills the modules left over in some
        // versions.
        const bit = (codewords[next >> 3] >> (7 - (next & 7))) & 1;
        // Inverts the bit where row and column add up to an even number. Fixed patterns never get
        // here, so they stay unmasked.
        const masked = (row + column + 1) % 2;
        symbol[row][column] = bit ^ masked;
        next++;
      }
    }
    upwards = !upwards;
  }
}
