import type { PageEnvelope } from '@/services/http/businessRequest'

/** As a body or a query names them. */
type Paging = { page?: number | string | null; size?: number | string | null }

/** A page of rows, for an endpoint whose first page is 0. */
export function pageFrom0<Row>(rows: Row[], { page, size }: Paging): PageEnvelope<Row> {
  const [number, length] = [Number(page ?? 0), Number(size ?? 20)]
  const totalPages = Math.ceil(rows.length / length)
  return {
    content: rows.slice(number * length, (number + 1) * length),
    totalElements: rows.length,
    totalPages,
    last: number + 1 >= totalPages,
    number,
  }
}

/** A page of rows, for an endpoint whose first page is 1. */
export const pageFrom1 = <Row>(rows: Row[], { page, size }: Paging) => pageFrom0(rows, { page: Number(page ?? 1) - 1, size })
