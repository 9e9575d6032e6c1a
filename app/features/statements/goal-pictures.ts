import { getAppImagePath } from '#phone/images'
import { savingsGoalImages } from '../shared/savings-goal-images'

/** A goal's picture: the service knows it by its id, the carousel by its place. */
export type GoalPicture = (typeof savingsGoalImages)[number]

export const pictureOf = (id: number): GoalPicture | null => savingsGoalImages.find((one) => one.id === id) ?? null

export const placeOf = (id: number): number => savingsGoalImages.findIndex((one) => one.id === id)

export const pathOf = ({ image }: GoalPicture): string => getAppImagePath(`savingsgoal/${image}`)
