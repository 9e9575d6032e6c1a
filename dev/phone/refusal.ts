/** Thrown where the phone answers through the failure callback, with what that receives. */
export class Refusal {
  readonly value: unknown

  constructor(value: unknown) {
    this.value = value
  }
}
