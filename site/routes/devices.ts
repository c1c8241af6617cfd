import { generateKeyPairSync, randomUUID, sign, type KeyPairSyncResult } from 'node:crypto';
import { Refusal, signedIn, type Call, type Routes } from '../server/route.ts';

/** A phone proves by its secret that a record is its own. */
function ownDevice({ db, body }: Call, uuid: unknown) {
  const device = db.devices.find((one) => one.uuid === uuid && one.secret_key === body.secret_key);
  if (!device) throw new Refusal(404, 'tqapp_device_not_found', 'This device is not registered.');
  return device;
}

let keys: KeyPairSyncResult<string, string> | undefined;

/** What the site signs its configurations with. The pair is made at first use and never leaves the process. */
export const signingKeys = () =>
  (keys ??= generateKeyPairSync('rsa', {
    modulusLength: 2048,
    publicKeyEncoding: { type: 'spki', format: 'pem' },
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
  }));

/** Phones that want push messages, and the signed configurations that replies may announce to them. */
export const devices: Routes = {
  'POST tessarine-app/core/v1/device_token': (call) => ({ success: true, user_id: signedIn(call).id }),
  'POST tessarine-app/auth/v2/app-device': ({ db, body, viewer }) => {
    if (!body.device_token) throw new Refusal(400, 'rest_missing_callback_param', 'Missing parameter(s): device_token');
    const device = {
      uuid: randomUUID(),
      secret_key: randomUUID(),
      device_token: body.device_token,
      user_id: viewer?.id ?? 0,
    };
    db.devices.push(device);
    return device;
  },
  'POST tessarine-app/auth/v2/app-device/:uuid': (call) =>
    Object.assign(ownDevice(call, call.params.uuid), {
      device_token: call.body.device_token,
      user_id: call.viewer?.id ?? 0,
    }),
  'POST tessarine-app/auth/v2/delete-app-device': (call) => {
    const gone = ownDevice(call, call.body.uuid);
    call.db.devices = call.db.devices.filter((one) => one !== gone);
    return { deleted: true, uuid: gone.uuid };
  },

  'GET /push-live/:version': ({ params }) => {
    const data = JSON.stringify({ config: { app_name: `Orvane, édition ${params.version}` } });
    return { data, sign: sign('sha256', Buffer.from(data), signingKeys().privateKey).toString('base64') };
  },
};
