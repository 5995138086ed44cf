/** The server's answer to a read. */
export interface Reply<T> {
  data?: T | null;
}

/** Where a list that the server pages stands. */
export interface PagedMeta {
  current_page: number;
  last_page: number;
  per_page: number;
  total: number;
}

/** The answer to a write. One kept for later has no record, but the queue's sentence. */
export interface WriteReply<T = unknown> extends Reply<T> {
  offline?: boolean;
  message?: string;
}
