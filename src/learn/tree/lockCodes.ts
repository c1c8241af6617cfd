/** By these codes the site locks what no completed step opens. Both odd spellings are the site's. */
export const prerequisiteCodes: readonly unknown[] = [
  'learndash_json_course_prerequities',
  'learndash_json_course_points_access',
];

export const unauthorizedCodes: readonly unknown[] = [
  'learndash_json_memberpress_course_access_invaild',
  'learndash_json_memberpress_course_access_invalid',
];
