// Routes, by how they begin, and journeys of this area that others name already.
export const unbuilt = [
  'helpandcontact',
  'termsAndConditions',
  'accessiblityStatement',
  'helpfaqcontentpage',
  'abouttheappcontentpage',
  'lostandstolencards',
  'showliveperson',
  'receptionpage',
  'switchmortgagedealfromprompt',
  'tour',
  'Communication.HelpAndContactUsController',
  'Campaigns.CampaignController',
  'Communication.TourController',
]
