/** The server's answer to a read. */
export interface Reply<T> {
  data?: T | null;
}

/** The answer to a write. One kept for later has no record, but the queue's sentence. */
export interface WriteReply<T = unknown> extends Reply<T> {
  offline?: boolean;
  message?: string;
}
