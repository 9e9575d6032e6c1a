/** The address of one of the application's own pictures, such as "paym/paym_sml.png". */
export const getAppImagePath = (file: string): string => `resources/images/${file}`
