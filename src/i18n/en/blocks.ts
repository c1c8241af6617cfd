export const blocks = {
  survey: {
    successMessage: "Well done! You've completed {{title}}",
  },
};
