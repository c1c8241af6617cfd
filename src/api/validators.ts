import type { RequestRecord, SiteRecord, SiteResponse, Validator } from './types';

export const isArray = (value: unknown): value is unknown[] => Array.isArray(value);

/** A record: neither a list nor null. */
export const isObject = (value: unknown): value is SiteRecord =>
  typeof value === 'object' && value !== null && !isArray(value);

/** How the message about a reply of the wrong shape begins. */
export const VALIDATION_ERROR = 'API response validation error.';

const asText = (body: unknown) => (typeof body === 'string' ? body : JSON.stringify(body));

const validator =
  (isRight: (body: unknown) => boolean, complaint: string): Validator =>
  (_request, { data }) =>
    isRight(data) ? undefined : `${complaint}\n${asText(data)}`;

export const objectValidation = validator(
  isObject,
  `${VALIDATION_ERROR} JSON Object is expected in api response but actual response was`,
);

export const arrayValidation = validator(
  isArray,
  `${VALIDATION_ERROR} JSON Array is expected in api response but actual response was`,
);

export const arrayOfObjectsValidation = validator(
  (body) => isArray(body) && body.every(isObject),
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
