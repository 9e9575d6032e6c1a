/** The service keeps the id with the goal. */
const subjects: [id: number, altText: string][] = [
  [11, 'Rainy day'],
  [12, 'Holiday'],
  [13, 'Presents'],
  [14, 'Moving'],
  [15, 'Clothing'],
  [16, 'Children'],
  [17, 'Technology'],
  [18, 'Engagement'],
  [19, 'Universe'],
  [20, 'Home'],
  [0, 'Waves crashing against rocks'],
  [1, 'A woodland copse with bluebells'],
  [2, 'Assorted coloured pebbles and stones'],
  [3, 'Close-up of dandelion seeds'],
  [4, 'Brown leaves on the ground'],
  [5, 'Swirling grass viewed from above'],
  [6, 'Blossom on a tree'],
  [7, 'A field of crops'],
  [8, 'A field of red flowers'],
  [9, 'A cup of coffee on a tray'],
  [10, 'Plain blue background'],
]

/** The pictures that a member can choose for a savings goal, in this order. Their files lie in resources/images/savingsgoal/. */
export const savingsGoalImages = subjects.map(([id, altText]) => ({
  id,
  altText,
  image: `savings_goal_bg_${String(id + 1).padStart(2, '0')}.svg`,
}))
