// The field in which formulas are typed; fetched with the first one.
import { MathfieldElement } from 'mathlive';

// Its letters are those that formulas are drawn with, and come with their style sheet.
MathfieldElement.fontsDirectory = null;
MathfieldElement.soundsDirectory = null;

export { MathfieldElement };
