import { record } from '#screen/record'
import * as content from '../utility/content'
import * as feature from '../utility/feature'

/** A feature switch of the consent service. */
export class FeatureModel extends record(
  'Quillmarsh.model.CA.Utility.FeatureModel',
  feature.FeatureModel.fields,
  'Name',
) {}

/** A bundle of content texts of the consent service. */
export class CmsBundleContentModel extends record(
  'Quillmarsh.model.CA.Utility.CmsBundleContentModel',
  content.CmsBundleContentModel.fields,
) {}
