/*
 * Reads the list of features from the service, each as a FeatureModel.
 */
import { FeatureModel } from '#model/utility/feature'
import { list } from '../operation'

export const FeatureConfiguration = {
  getFeatures: list('Utility/FeatureConfiguration/GetConfiguration', FeatureModel),
}
