export const NO_TEMPLATE = 'Impossible de télécharger le modèle Excel.';

/** The message in the body of a refused download, which comes as text, as a file or as an object. */
export async function readErrorMessage(body: unknown): Promise<string> {
  if (body instanceof Blob) {
    const text = await body.text();
    const parsed = parseJson(text);
    if (parsed !== undefined) return formatBackendError(parsed);
    return body.type === 'application/json' ? NO_TEMPLATE : text;
  }
  if (typeof body !== 'string') return formatBackendError(body);
  const parsed = parseJson(body);
  return parsed !== null && typeof parsed === 'object' ? formatBackendError(parsed) : body;
}

function formatBackendError(body: unknown): string {
  const { message, errors } = Object(body ?? {}) as { message?: unknown; errors?: unknown };
  const reason = message || errors || NO_TEMPLATE;
  return typeof reason === 'string' ? reason : Object.values(Object(reason)).flat().join(', ');
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
