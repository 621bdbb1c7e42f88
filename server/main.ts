import { createServer } from './create-server';
import { READY_ACCOUNT, SMS_CODE } from './world/accounts';

const server = createServer({ port: Number(process.env.PORT) || 8790 });

void server.listen().then((url) =>
  console.log(`Stand-in server: ${url}
  ready account   ${READY_ACCOUNT.phone}, password ${READY_ACCOUNT.password}
  SMS code        ${SMS_CODE}, for any phone number
  control         GET ${url}/_control/requests, and POST delay, fail, trouble, pace,
                  expire-tokens, refuse-refresh, end-logins and reset there`),
);
