/** For example "138****8000". Numbers with up to seven digits stay unchanged. */
export function maskPhone(phone: string): string {
  return phone.length > 7 ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : phone;
}
