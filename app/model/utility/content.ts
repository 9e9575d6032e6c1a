import { json, record, text } from '#screen/record'

/** A bundle of content texts. */
export class CmsBundleContentModel extends record('Quillmarsh.model.Utility.CmsBundleContentModel', {
  Bundle: json<Record<string, unknown>>(),
  Version: text,
}) {}

/** What members read while some accounts are restricted. */
export class ServiceMessage extends record('Quillmarsh.model.Utility.ServiceMessage', {
  Body: json<string>(), // markup
  Title: text,
}) {}
