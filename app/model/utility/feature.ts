import { boolean, record, text } from '#screen/record'

/** A feature switch. */
export class FeatureModel extends record(
  'Quillmarsh.model.Utility.FeatureModel',
  {
    Name: text,
    On: boolean,
  },
  'Name',
) {}
