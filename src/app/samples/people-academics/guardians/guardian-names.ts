/** Those whom the choices on the guardian pages offer, as in the file of the list. */
export const GUARDIANS = ['Adama', 'Beatriz', 'Clara'];
export const CHILDREN = ['Lina', 'Mateo', 'Noel', 'Ruth'];
