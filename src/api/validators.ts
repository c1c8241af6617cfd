import type { RequestRecord, SiteRecord, SiteResponse, Validator } from './types';

export const isArray = (value: unknown): value is unknown[] => Array.isArray(value);

/** A record: neither a list nor null. */
export const isObject = (value: unknown): value is SiteRecord =>
  typeof value === 'object' && value !== null && !isArray(value);

/** PHP sends a list that has lost an entry as a record of the others by their places. */
export const asList = (value: unknown) => {
  const places = isObject(value) ? Object.keys(value) : [];
  return places.length > 0 && places.every((place) => /^\d+$/.test(place)) ? Object.values(value as object) : value;
};

/** How the message about a reply of the wrong shape begins. */
export const VALIDATION_ERROR = 'API response validation error.';

const asText = (body: unknown) => (typeof body === 'string' ? body : JSON.stringify(body));

export const each = (isRight: (entry: unknown) => boolean) => (body: unknown) => isArray(body) && body.every(isRight);

const validator =
  (isRight: (body: unknown) => boolean, complaint: string): Validator =>
  (_request, { data }) =>
    isRight(data) ? undefined : `${complaint}\n${asText(data)}`;

export const objectValidation = validator(
  isObject,
  `${VALIDATION_ERROR} JSON Object is expected in api response but actual response was`,
);

export const arrayValidation = validator(
  (body) => isArray(asList(body)),
  `${VALIDATION_ERROR} JSON Array is expected in api response but actual response was`,
);

export const arrayOfObjectsValidation = validator(
  (body) => each(isObject)(asList(body)),
  `${VALIDATION_ERROR} JSON Array or Objects is expected in api response but actual response was`,
);

export const hasPropertyInObjectValidator = (name: string) =>
  validator(
    (body) => isObject(body) && Object.hasOwn(body, name),
    `${VALIDATION_ERROR} Property ${name} is missing in api response`,
  );

export const tessarineApiObjectValidation: Validator = (_request, { data }) =>
  isObject(data) && data.update && data.data?.[0] ? undefined : 'Tessarine api failed to complete with correct data';

/** Gives the first message that one of the validators finds. */
export const combineValidations =
  (validators: Validator[]): Validator =>
  (request: RequestRecord, response: SiteResponse) => {
    for (const validate of validators) {
      const message = validate(request, response);
      if (message) return message;
    }
    return undefined;
  };
