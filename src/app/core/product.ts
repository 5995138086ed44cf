/**
 * Holds the name of the product as a constant to import.
 */
export const PRODUCT_NAME = 'Velmora Redezir';
