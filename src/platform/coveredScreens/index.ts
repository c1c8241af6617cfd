// Phones keep covered screens as they were.
export {};
