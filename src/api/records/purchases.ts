import type { Id } from '@/lib/id';

/** What the site says of one of its products in one phone's store. */
interface InStore {
  /** False where the product isn't set up for this store. */
  status?: string | false;
  store_product_id?: string;
  store_product_type?: string;
}

/** A product as the site sells it. */
export interface SiteProduct {
  product_id: string | number;
  name: string;
  tagline?: string;
  description?: string;
  benefits?: string[];
  /** The member owns it already. */
  has_access?: boolean;
  ios?: InStore;
  android?: InStore;
}

/** A purchase as the site keeps it. */
export interface Order {
  store_product_id: string | number;
  tqapp_product_id: string | number;
  transaction_date_ms: number | string;
  order_status?: string;
}

export interface CreatedOrder {
  order_id?: Id;
}
