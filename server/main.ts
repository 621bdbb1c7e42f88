import { createServer } from './create-server';
import { READY_ACCOUNT, SMS_CODE } from './world/accounts';

const port = Number(process.env.PORT) || 8790;

createServer({ port })
  .listen()
  .then((url) =>
    console.log(`Stand-in server: ${url}
  ready account   ${READY_ACCOUNT.phone}, password ${READY_ACCOUNT.password}
  SMS code        ${SMS_CODE}, for any phone number
  for tests       ${url}/_control, see server/control-routes.ts`),
  )
  .catch((error: NodeJS.ErrnoException) => {
    const isTaken = error.code === 'EADDRINUSE';
    console.error(
      isTaken ? `Port ${port} is in use. Stop the program that uses it, or set PORT.` : error,
    );
    process.exit(1);
  });
