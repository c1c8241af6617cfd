/**
 * What each replaceable part gets from its place, by the screen on which it is met first. The inputs that every part
 * gets stand in docs/writing-custom-code.md. `customParts.test.tsx` compares this with the running app.
 */
export const parts = {
  login: {
    'authApi.LoginLogo': 'source headerStyle logoStyle',
    'authApi.LoginButton': 'doLogin stateUsername statePassword auth screenProps',
  },
  SignupScreen: {
    'screenHooksApi.BackButtonComponent': 'headerColor',
    'indexScreenApiHooks.AnimatedListHeaderTitleComponent': '',
    'authApi.UserAgreementTextComponent':
      'register termsOfService privacyPolicy withCheckbox agreementChecked onAgreementChecked onPress',
    'authApi.SignupButton':
      'disabled doSignup label loading spinnerColor visibleFields fieldValues formState getValues',
    'authApi.UserAgreementModalComponent':
      'hideModal onClose onClosed refModal onPress agreementChecked onAgreementChecked',
  },
  home: {
    'navigationApi.bottomTabBar': 'state descriptors insets',
    'activitiesScreenApi.HeaderActionComponent': 'canCreateActivity onPress',
    'searchScreenApiHooks.BeforeSearchInputComponent':
      'searchTerm setSearchTerm searchToggled inputProps containerStyle renderAdvancedSearch cancelSearchTextStyle lightStyle SearchComponent',
    'searchScreenApiHooks.SearchInputComponent':
      'searchTerm setSearchTerm searchToggled inputProps containerStyle renderAdvancedSearch cancelSearchTextStyle lightStyle SearchComponent',
    'searchScreenApiHooks.AfterSearchInputComponent':
      'searchTerm setSearchTerm searchToggled inputProps containerStyle renderAdvancedSearch cancelSearchTextStyle lightStyle SearchComponent',
    'filterScreenApiHooks.BeforeFilterComponent':
      'filter getIsLastPage getLastLoadedPage getLoadingState getErrorMessage getCount data fetchRequest getListProps online',
    'filterScreenApiHooks.FilterComponent':
      'screenTitle filterType filters defaultRenderer filter subFilters activeSubFilters filterLoading renderFilter getIsLastPage getLastLoadedPage getLoadingState getErrorMessage getCount data fetchRequest getListProps online',
    'filterScreenApiHooks.AfterFilterComponent':
      'filter getIsLastPage getLastLoadedPage getLoadingState getErrorMessage getCount data fetchRequest getListProps online',
    'indexScreenApiHooks.AfterHeaderComponent':
      'filter getIsLastPage getLastLoadedPage getLoadingState getErrorMessage getCount data fetchRequest getListProps online',
    'indexScreenApiHooks.ScrollHeaderTitleComponent': 'headerProps',
    'activitiesScreenApi.BeforeActivitySingleComponent': 'item index currentUser',
    'activitiesScreenApi.ActivityHeaderComponent':
      'privacyModalVisible activityPageType attemptDeepLink onShouldStartLoadWithRequest onChangePrivacy item tagsStyles renderActivityOptions user showAvatar',
    'activitiesScreenApi.AfterActivityContentComponent': 'item currentUser',
    'activitiesScreenApi.AfterActivitySingleComponent': 'item index currentUser',
    'activitiesScreenApi.ActivityImageComponent': 'source thumbnail style resizeMode',
  },
  BlockScreen: {
    'appPagesHooksApi.ForumsWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title isDataLoading error forums WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'appPagesHooksApi.ActivitiesWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title isDataLoading error activities onActivitySeeAllClick WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'appPagesHooksApi.ActivitiesItemWidgetComponent':
      'tagsStyles baseFontStyle attemptDeepLink item user hidePrivacy lightStyle showAvatar avatarSize',
    'appPagesHooksApi.BlogWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title isDataLoading error blogs WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'appPagesHooksApi.BlogItemWidgetDetailsComponent': 'blog styles',
    'appPagesHooksApi.NotificationsWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title isDataLoading error notifications WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'appPagesHooksApi.TopicsWidgetComponent':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title selectors data isDataLoading error onTopicSeeAllClick onTopicClick onAvatarClick',
    'appPagesHooksApi.CoursesWidgetComponent': 'lastItem title onCourseClick onCourseSeeAllClick',
    'appPagesHooksApi.ActivitiesWidgetComponent':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title selectors data isDataLoading error onActivitySeeAllClick',
    'appPagesHooksApi.LinksWidgetTitle': 'title quickLinks WidgetIcon seeMoreHidden',
    'appPagesHooksApi.MembersWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title selectors data isDataLoading error users WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'appPagesHooksApi.TopicsWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title selectors data isDataLoading error topics onTopicSeeAllClick onTopicClick onAvatarClick WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'appPagesHooksApi.TopicItemWidgetComponent': 'topic isLast',
    'appPagesHooksApi.TopicsItemWidgetDetailsComponent': 'topic styles',
    'appPagesHooksApi.CoursesWidgetTitle':
      'lastItem title onCourseClick onCourseSeeAllClick WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
    'coursesHooksApi.WidgetItemCourseComponent': 'viewModel inList wStyles',
    'screenHooksApi.ProgressBarComponent': 'isCompleted progress width height color unfilledColor style',
    'appPagesHooksApi.CoursesItemWidgetDetailsComponent': 'styles course hideAuthor',
    'appPagesHooksApi.GroupsWidgetTitle':
      'dispatch auth calcFontSize fontFamilyStyle colorClasses isNavActive toUserBasedOnSettings htmlHandleClicks handleLinkClicks onShouldStartLoadWithRequest block id viewWidth wrapStyle lastItem renderBlock blocksLoading title selectors data isDataLoading error groups WidgetIcon seeMoreHidden seeMoreHandler seeMoreLabel',
  },
  MembersScreen: {
    'membersListHooksApi.MemberItemComponent': 'item index lastItem locale actions groupMember rawData',
  },
  ProfileScreen: {
    'profileScreenHooksApi.HeaderRightComponent': '',
    'profileScreenHooksApi.ProfileHeaderWrapper': 'styles',
    'profileScreenHooksApi.BeforeDetailsComponent': 'user',
    'profileScreenHooksApi.UserFullNameComponent': 'user isUserProfile topicLoading',
    'profileScreenHooksApi.UserTypeComponent': 'user isUserProfile',
    'profileScreenHooksApi.UserHandleComponent': 'user isUserProfile hideHandle',
    'profileScreenHooksApi.UserRegisteredComponent': 'user isUserProfile formatDateFunc',
    'profileScreenHooksApi.AfterDetailsComponent': 'user',
    'profileScreenHooksApi.UserFollowingComponent': 'user isUserProfile',
    'profileScreenHooksApi.UserAvatarContainer': 'styles',
    'profileScreenHooksApi.UserAvatar': 'user isUserProfile isOwnAccount',
    'profileScreenHooksApi.AfterProfileHeader': 'user',
  },
  ProfileXprofile: {
    'profileScreenHooksApi.XProfileUserAvatar': 'isOwnAccount user size imagePickerProps',
    'profileScreenHooksApi.XProfileUserTypeComponent': 'user styles',
    'profileScreenHooksApi.XProfileUserFullNameComponent': 'user styles',
    'profileScreenHooksApi.XProfileUserHandleComponent': 'hideHandle name styles',
    'profileScreenHooksApi.XProfileUserRegisteredComponent': 'user formatDateFunc',
    'profileScreenHooksApi.XProfileUserFollowingComponent': 'user styles',
    'profileScreenHooksApi.AchievementsComponent':
      'badges onPress style styles ContainerComponent achievements navigateToAchievements',
    'profileScreenHooksApi.GroupFieldsTitle': 'group styles',
    'profileScreenHooksApi.ProfileItem': 'attemptDeepLink formatDateFunc field isLast firstItem styles',
    'profileScreenHooksApi.ProfileItemValue': 'data type options ProfileItemValue formatDateFunc attemptDeepLink',
  },
  ProfileGroups: {
    'groupsListHooksApi.GroupItemComponent':
      'defaultGroupAvatarType defaultCustomGroupAvatar defaultGroupCoverType defaultCustomGroupCover item index actions currentUserId disableGroupAvatarUpload',
  },
  ProfileForums: {
    'topicsApi.TopicItemComponent': 'topic actionButtons firstItem formatDateFunc styles',
  },
  ProfileDocuments: {
    'documentsScreenApi.DocumentItemComponent': 'item viewModel profileUserId currentUserId formatDateFunc token',
  },
  ProfileCourses: {
    'coursesHooksApi.CourseTitleComponent': 'styles title',
    'coursesHooksApi.CourseAuthorComponent': 'userId hideAuthor',
    'coursesHooksApi.CourseDateComponent': 'showDate styles date',
  },
  EditXprofile: {
    'profileScreenHooksApi.EditProfileItem': 'handleInput handleVisibility fields values formItem styles',
    'profileScreenHooksApi.EditProfileInputComponent':
      'handleInput handleVisibility fields values formItem styles DefaultComponent',
  },
  MoreScreen: {
    'moreScreenApi.MoreScreenProfileItem': 'user styles hideHandle showProfile navigateToUserProfile',
    'screenHooksApi.customMoreScreenRenderer':
      'auth online pressItem linkHandling toUserBasedOnSettings attemptDeepLink urlRequiresLogin authModal isFeatureEnabled menuSettings ref onMenuItemPress sections user searchTerm setSearchTerm userObject isAppSharingEnabled screenTitle showSearch hideNavigationHeader hideScrollHeader containerPaddingTop',
  },
  ActivitySingleScreen: {
    'activitiesScreenApi.ActivityCommentAvatar': 'item handleAuthorClick source userId size',
    'activitiesScreenApi.ActivityCommentHeaderComponent': 'item handleAuthorClick styles',
  },
  ActivitiesCreatePostScreen: {
    'addActivityScreenApi.ToolbarHeader': 'renderToolBarHeader globalStyles',
    'addActivityScreenApi.KeyboardOptionsButtons':
      'takePicture pickImage takeVideo pickVideo pickFile tqMedia tqMediaLocal tqVideos tqVideosLocal tqFiles tqFilesLocal gifParam isUploading mediaActive videoActive fileActive photosInactive videosInactive docsInactive gifsInactive mediaViewHeight defaultGifRenderer defaultLocalMediaRenderer defaultUploadedMediaRenderer defaultLocalVideoRenderer defaultUploadedVideoRenderer defaultLocalFilesRenderer defaultUploadedFilesRenderer getPreviewUrl onUploadImagePress photosEnabled videosEnabled gifsEnabled docsEnabled textInputRef toggleGifSelector hookApi iconSpacing richTextEnabled isRichTextToolbarEnabled renderMoreOptions RichTextButton PhotoButton VideoButton DocButton GifButton richTextButtonOnPress photoButtonOnPress videoButtonOnPress docButtonOnPress',
    'addActivityScreenApi.PostInComponent': 'disableSelection globalStyles styles togglePostInOptions icon label',
  },
  NotificationsScreen: {
    'notificationsScreenApi.NotificationsListHeaderComponent':
      'screenTitle filterProps adjustedScroll enableMarkAllRead onMarkAllRead styles _globalStyles selectedFilter headerIsDark fontSizeAdjustment',
    'notificationsScreenApi.NotificationsItemWrapperComponent':
      'swipeRef collapseExpandedItem actionsExpandedCallback thisRowCollapsed setIsMoving pressOrCollapse item renderRightActions wrapperProps onItemPress',
    'notificationsScreenApi.NotificationsItemWidgetAvatarComponent': 'item notificationAvatarSource styles',
    'notificationsScreenApi.NotificationsItemRowComponent':
      'item formatDateFunc styles renderContent DefaultMetadataComponent',
    'notificationsScreenApi.NotificationsItemWidgetContentComponent':
      'item truncate textStyle textProps capitalizedStrippedTitle',
    'notificationsScreenApi.NotificationsItemWidgetMetadataComponent': 'item formatDateFunc',
  },
  GroupsSingleScreen: {
    'socialGroupSingleApi.HeaderRightComponent':
      'canPost openCreateActivityScreen group onLinkPress isSubscribed canSubscribe subscriptionLoading subscribeToGroup styles fontIconName fontIconWeight fontIconSubscribeName fontIconSubscribeWeight colorForUnsubscribedState headerColor actionButtons',
    'socialGroupSingleApi.BeforeDetailsComponent': 'group',
    'socialGroupSingleApi.GroupDetailsComponent': 'group truncated showGroupType headerStyle styles',
    'socialGroupSingleApi.AfterDetailsComponent': 'group',
    'socialGroupSingleApi.GroupHeaderButtons':
      'group currentUser canJoin filteredActions onLinkPress styles OldButtonComponent joinGroup joinGroupLoading deleteJoinRequest deleteJoinLoading isAdmin buttonTextColor buttonStyle',
    'socialGroupSingleApi.ParentGroupBar': 'group styles',
    'socialGroupSingleApi.AfterProfileHeader': 'group',
    'socialGroupSingleApi.TabBadge': 'item text styles',
  },
  ForumsScreen: {
    'forumsHooksApi.ForumItemComponent': 'forum actionButtons formatDateFunc',
  },
  ForumsSingleScreen: {
    'forumSingleHooksApi.HeaderRightComponent':
      'headerColor withUnderlay underlayTheme opacity underlayColor forum actionButtons',
    'forumSingleHooksApi.BeforeDetailsComponent': 'forum',
    'forumSingleHooksApi.ForumDetailsComponent':
      'forum actionButtons disableActionButtons HEADER_HEIGHT contentStyle hideShortContent formatDateFunc navigateToGroup textStyle forumShortContent ForumBottomSheetWrapper',
    'forumSingleHooksApi.AfterDetailsComponent': 'forum',
    'forumSingleHooksApi.AfterProfileHeader': 'forum',
  },
  TopicsScreen: {
    'forumSingleHooksApi.ForumHeaderRenderer':
      'forum actionButtons disableActionButtons HEADER_HEIGHT contentStyle hideShortContent formatDateFunc navigateToGroup',
  },
  TopicsSingleScreen: {
    'topicsApi.TopicItemHeader':
      'formatDateFunc item textColor linkColor light alignItems avatarSize actionButtons titleStyle',
    'topicsApi.ReplyItemAvatar': 'reply isNested',
    'topicsApi.ReplyItemHeader': 'reply formatDateFunc headerTitleStyle',
    'topicsApi.ReplyItemContent':
      'reply content attachmentMarginTop attemptDeepLink token tagsStyles imagesInitialDimensions formatTextForDisplay filterContentCss aTagRenderer iframeRender preview readMoreContentSize computedWidth referer',
    'topicSingleApi.TopicTitleComponent': 'topic',
    'topicSingleApi.TopicContentComponent':
      'topic tagsStyles attemptDeepLink fonts contentNative content preview computedWidth',
    'topicSingleApi.TopicItemHeader':
      'formatDateFunc item textColor linkColor light alignItems avatarSize actionButtons titleStyle',
    'topicSingleApi.TopicReplyButton': 'topic topicCloseForUser openClosedDiscussionModal',
    'topicSingleApi.TopicMetadataComponent': 'topic',
    'topicSingleApi.ReplyItemAvatar': 'reply isNested',
    'topicSingleApi.ReplyItemHeader': 'reply formatDateFunc headerTitleStyle',
    'topicSingleApi.ReplyItemContent':
      'reply content attachmentMarginTop attemptDeepLink token tagsStyles imagesInitialDimensions formatTextForDisplay filterContentCss aTagRenderer iframeRender preview readMoreContentSize computedWidth referer',
  },
  BlogScreen: {
    'blogApi.BlogItemComponent': 'post index isSavedItems item currentUserId allowBookmark bookmarkActions',
    'blogApi.BookmarkComponent': 'styles loading isBookmarked onPress',
  },
  NewReplyScreen: {
    'newReplyScreenHooksApi.KeyboardOptionsButtons':
      'takePicture pickImage takeVideo pickVideo pickFile tqMedia tqMediaLocal tqVideos tqVideosLocal tqFiles tqFilesLocal gifParam isUploading mediaActive videoActive fileActive photosInactive videosInactive docsInactive gifsInactive mediaViewHeight defaultGifRenderer defaultLocalMediaRenderer defaultUploadedMediaRenderer defaultLocalVideoRenderer defaultUploadedVideoRenderer defaultLocalFilesRenderer defaultUploadedFilesRenderer getPreviewUrl onUploadImagePress photosEnabled videosEnabled gifsEnabled docsEnabled textInputRef toggleGifSelector richTextEnabled hookApi isRichTextToolbarEnabled iconSpacing RichTextButton PhotoButton VideoButton DocButton GifButton richTextButtonOnPress photoButtonOnPress videoButtonOnPress docButtonOnPress',
  },
  BlogSingleScreen: {
    'blogSingleApi.BeforeDetailsComponent': 'blog',
    'blogSingleApi.BlogDetailsComponent': 'blog globalStyle textStyle animatedOpacity',
    'blogSingleApi.AfterDetailsComponent': 'blog',
    'blogSingleApi.BlogHeaderAvatar': 'blog globalStyle textStyle',
    'blogSingleApi.BookmarkComponent': 'styles loading isBookmarked onPress',
    'blogSingleApi.AfterProfileHeader': 'blog',
    'blogSingleApi.BeforeBlogSingleBody': 'ref blog',
    'blogSingleApi.BlogSingleBody':
      'blog tagsStyles baseFontStyle onShouldStartLoadWithRequest online token fonts computedWidth linkClickHandler',
    'blogSingleApi.AfterBlogSingleBody': 'ref blog',
    'blogSingleApi.CommentsModalHeader': 'closeCommentsModal allowComments globalStyle title modalHeaderContainerStyle',
    'blogSingleApi.CommentAvatar': 'avatarUrl size navigateToUserProfile',
    'blogSingleApi.CommentHeader': 'commentVM navigateToUserProfile nameDateContainerStyle',
    'blogSingleApi.CommentContent': 'commentVM attemptDeepLink blogCommentTagStyles onLinkPress',
    'blogSingleApi.CommentButtons':
      'comment onComment navigateToReport item component allowComments onDelete replyPress',
    'blogSingleApi.CommentReplyAvatar': 'avatarUrl size navigateToUserProfile',
    'blogSingleApi.CommentReplyHeader': 'commentVM navigateToUserProfile nameDateContainerStyle',
    'blogSingleApi.CommentReplyContent': 'commentVM attemptDeepLink blogCommentTagStyles onLinkPress',
    'blogSingleApi.CommentReplyButtons':
      'comment onComment navigateToReport item component allowComments onDelete replyPress',
  },
  CoursesSingleScreen: {
    'courseSingleApi.HeaderRightComponent':
      'headerColor withUnderlay underlayTheme opacity underlayColor courseVM isShowingOpenCourseForGuestUser completionPageLoading contentStyle',
    'courseSingleApi.DownloadIcon':
      'postId size iconColor lightStyle underlayTheme hookApi postType siteId userId enrollCourse openOptions hitSlop offlineSupportEnabled start cancel idleIconColor',
    'courseSingleApi.CourseTitleComponent': 'course _globalStyles styles lightStyle animatedOpacity',
    'courseSingleApi.headerAuthorRenderer': 'userId onPress lightStyle',
    'courseSingleApi.CourseDescriptionSectionTitle': 'labels shouldRenderBlocks courseVM',
    'courseSingleApi.WebViewDescriptionComponent': 'online source',
    'courseSingleApi.CourseMaterialsSectionTitle': 'labels',
    'courseSingleApi.CourseMaterialsComponent': 'materials onLinkPress tagsStyles baseFontStyle materialsStyles',
    'courseSingleApi.CourseStartedHeaderDetails': 'courseVM formatDateFunc styles',
    'screenHooksApi.ProgressCircleComponent': 'size isCompleted progress progressColor unfilledColor',
    'courseSingleApi.CourseContentTitle': 'labels isCollapsable expanded globalStyle hideAll expand',
    'courseSingleApi.CourseSectionItem':
      'item allowNavigation count icon blockType progression globalStyle onItemPress showAlertMessage StepsComponent IconComponent',
    'courseSingleApi.LessonProgressStepsComponent': 'item count blockType completedSteps',
    'courseSingleApi.QuizSectionTitle': '',
    'courseSingleApi.CourseQuizItem': 'item style skipProgress allowNavigation onPress IconComponent',
  },
  CourseSectionScreen: {
    'screenHooksApi.ProgressListItemComponent': 'item allowNavigation onPress rightSideJSX',
  },
  LessonSingleScreen: {
    'lessonSingleScreenApi.PrevNextPlaceholder': '',
    'lessonSingleScreenApi.LessonScreenHeader':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading lesson paddingTop backToCourse onTimePassed hidePrevNext prevNext headerLeftStyle style headerRightAuthWrapperProps',
    'lessonSingleScreenApi.PrevNextComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading',
    'lessonSingleScreenApi.LessonTitleComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading lesson paddingTop backToCourse onTimePassed hidePrevNext prevNext title subtitle',
    'lessonSingleScreenApi.AfterMaterialsComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading lesson',
    'lessonSingleScreenApi.LessonActionComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading lesson onCompleteButtonClick kind markIncomplete completing showComplete completeDisabled completed onPress',
    'lessonSingleScreenApi.LessonMaterialsSectionTitle': '',
    'lessonSingleScreenApi.MaterialsComponent': 'materials onLinkPress tagsStyles baseFontStyle materialsStyles',
    'lessonSingleScreenApi.WebViewContentComponent': 'online source',
    'lessonSingleScreenApi.AssignmentsHeader': 'totalAssignments approved',
    'lessonSingleScreenApi.AssignmentItemIcon': 'icon styles',
    'lessonSingleScreenApi.AssignmentItemTitle': 'title style',
    'lessonSingleScreenApi.AssignmentItemStatus': 'text containerStyle textStyle',
    'lessonSingleScreenApi.AssignmentItemComment': 'tintColor size count pressHandler',
    'lessonSingleScreenApi.AssignmentItemDownload': 'tintColor size pressHandler',
  },
  LearnTopicSingleScreen: {
    'learnTopicSingleScreenApi.LearnTopicScreenHeader':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading topic lessonOrder setHeaderHeight paddingTop backToCourse onTimePassed hidePrevNext prevNext headerLeftStyle style headerRightAuthWrapperProps',
    'learnTopicSingleScreenApi.PrevNextComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading',
    'learnTopicSingleScreenApi.LearnTopicTitleComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading topic lessonOrder setHeaderHeight paddingTop backToCourse onTimePassed hidePrevNext prevNext title subtitle',
    'learnTopicSingleScreenApi.WebViewContentComponent': 'online source',
    'learnTopicSingleScreenApi.AfterMaterialsComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading topic lessonOrder lesson',
    'learnTopicSingleScreenApi.LearnTopicActionComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert loading topicVM onCompleteTopicClick kind markIncomplete completing showComplete completeDisabled completed onPress',
  },
  QuizSingleScreen: {
    'quizApi.QuizScreenHeader':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert backToCourse prevNext hidePrevNext headerLeftStyle style',
    'quizApi.QuizTitleComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert quiz questions currentSwiperPosition setHeaderHeight hasParent quizTotalCount hideQuestionNumbering renderQuizTimer',
    'quizApi.QuizStartButton': 'quiz quizStartLoading startQuiz labels styles showStart isResumeQuiz checkForm',
    'quizApi.WebViewContentComponent': 'online source',
    'quizApi.MaterialsComponent': 'materials onLinkPress tagsStyles baseFontStyle materialsStyles',
    'questionApiHooks.QuestionNumberComponent':
      'item title isMarked accessibilityLabel itemSize markItemSize markColor titleColor backgroundColor onPress',
    'questionApiHooks.QuestionNumberIndicators': 'styles',
    'quizApi.QuestionOverviewButtons':
      'labels onSummaryPress style reviewQuestionLabel summaryQuestionLabel disableSummaryButton onReviewPress',
    'questionApiHooks.HTMLQuestionTitle': 'html tagsStyles baseFontStyle imageMaxWidth onLinkPress classesStyles',
    'quizAnswersApi.RadioContainer': 'Component onPress styles index selected',
    'quizAnswersApi.RadioDescription': 'description styles index color baseFontStyle renderers',
    'quizAnswersApi.RadioIcon': 'radio selected color checkedIcon uncheckedIcon multipleChoiceIcon styles',
    'questionApiHooks.QuestionHintComponent': 'question htmlStylesCss htmlAdjustedCss typography showFooter',
    'questionApiHooks.QuestionSubmitButton':
      'quiz hasAnswer hasBackButton isLastQuestion completing styles submitQuiz onLastQuestionCompleteClick label submitting showNoAnswerAlert onQuestionOverviewSummaryPress onQuestionSubmitClick',
    'quizAnswersApi.FreeAnswerComponent': 'Wrapper wrapperOnPress question editable styles onChangeText',
    'quizAnswersApi.QuestionClosedComponent':
      'contentId source webViewStyle baseStyle domVisitors renderersProps renderers typography htmlStylesCss htmlAdjustedCss computedWidth isWebView inputChange tagsStyles',
    'quizAnswersApi.QuestionSortItemComponent': 'Component icon styles data active disableSort',
    'quizAnswersApi.QuestionAssessmentHTML': 'styles tagsStyles item index',
    'quizAnswersApi.QuestionEssayComponent': 'styles showLoading showIcon icon title onPress',
  },
  QuizResults: {
    'quizResultApi.CircleProgressResult': 'unfilledColor size width progress progressColor',
    'quizResultApi.ArcContent': 'size result quizVM progress arcColor',
    'quizResultApi.ResultCorrectCount': 'quizVM result labels correctAnswers',
    'quizResultApi.AverageResult': 'quizVM result styles progressColor',
    'quizResultApi.ResultQuizTime': 'quizVM result',
    'quizResultApi.RestartQuizButton': 'quizVM result styles onAgainClick',
    'quizResultApi.ViewDetailsQuizButton': 'styles onDetailsClick',
    'quizResultApi.ViewCertificateButton':
      'result styles downloading token setIsDownloadingState setIsNotDownloadingState',
    'quizResultApi.QuizCompleteButton': 'showContinue',
  },
  QuizDetails: {
    'quizDetailApi.DetailCategoryTitle': 'result quizVM',
    'quizDetailApi.CategoryScoreComponent': 'result quizVM',
    'quizDetailApi.ResultPointsComponent': 'result quizVM',
    'quizDetailApi.ResultIconComponent': 'result quizVM',
    'quizDetailApi.ResultMessage': 'result quizVM onLinkPress',
    'quizDetailApi.RecapMessage': 'result quizVM',
    'quizDetailApi.ReviewQuizButton': 'result quizVM bottomSafeArea onReviewClick labels',
  },
  QuizReview: {
    'quizReviewApi.QuestionCountComponent': 'labels total questionNumber styles',
    'quizReviewApi.HTMLQuestionTitle': 'html tagsStyles baseFontStyle imageMaxWidth onLinkPress classesStyles',
    'quizReviewApi.RadioDescription': 'description styles index color baseFontStyle renderers',
    'quizReviewApi.RadioIcon':
      'radio selected multiselect color checkedIcon uncheckedIcon isWrong isRight multipleChoiceIcon styles',
    'quizReviewApi.AnswerResultMessage': 'answer',
  },
  MessagesScreen: {
    'messagesScreenApi.MessageSingleComponent':
      'toThread archiveThread refreshThread isHidden collapseRowMap blockingEnabled user toUserBasedOnSettings navigateToReport item index isScreenFocused',
  },
  MessagesCreatePostScreen: {
    'messagesSingleScreenApi.ThreadItemAvatar': 'message thread item size source',
    'messagesSingleScreenApi.ThreadItemHeader': 'message thread item',
    'messagesSingleScreenApi.ThreadItemText': 'message thread item referer computedWidth attemptDeepLink size',
  },
  ProductsScreen: {
    'inappProductsHooksApi.ProductsListComponent': 'products loading productLocation onProductPress screenProps',
  },
  PageScreen: {
    'pageScreenHooksApi.PageScreenTitle': 'title titlePromise styles',
  },
  SettingsScreen: {
    'settingsScreenApi.BeforeListComponent':
      'calcFontSize _globalStyles platform logo auth online isFeatureEnabled ref',
    'settingsScreenApi.AfterListComponent': 'calcFontSize _globalStyles platform logo auth online isFeatureEnabled ref',
    'settingsScreenApi.SandBoxResetComponent': 'listProps textColor iconColor arrowTint',
    'settingsScreenApi.LogoutComponent': '_globalStyles isLoggingOut logout',
    'settingsScreenApi.SandBoxReportComponent': '',
  },
  SettingsAboutScreen: {
    'settingsScreenApi.AfterAboutTabListComponent': 'itemProps listProps',
  },
  otherMember: {
    'profileScreenHooksApi.ActionButton': 'button color withLabel object size loading',
  },
  forumOfGroup: {
    'forumSingleHooksApi.AssociatedGroupComponent': 'subtitle name navigate',
  },
  postWithoutBlocks: {
    'blogSingleApi.BlogWebView': 'blog online source',
  },
  courseForSale: {
    'courseSingleApi.CourseHeaderDetails': '',
  },
  lessonWithVideo: {
    'lessonSingleScreenApi.VideoProgressionComponent':
      'lesson completeLesson onCompleteButtonClick lessonVideoStyle width isNavActive showVideo videoWatched setVideoWatched url height controls autoPlay videoCallback',
  },
  topicWithVideo: {
    'learnTopicSingleScreenApi.VideoProgressionComponent':
      'topic completeTopic onCompleteTopicClick topicVideoStyle width isNavActive showVideo videoWatched setVideoWatched url height controls autoPlay videoCallback',
  },
  topicWithAssignment: {
    'learnTopicSingleScreenApi.LearnTopicMaterialsSectionTitle': '',
    'learnTopicSingleScreenApi.MaterialsComponent': 'materials onLinkPress tagsStyles baseFontStyle materialsStyles',
    'learnTopicSingleScreenApi.AssignmentsHeader': 'totalAssignments approved',
    'learnTopicSingleScreenApi.AssignmentItemIcon': 'icon styles',
    'learnTopicSingleScreenApi.AssignmentItemTitle': 'title style',
    'learnTopicSingleScreenApi.AssignmentItemStatus': 'text containerStyle textStyle',
    'learnTopicSingleScreenApi.AssignmentItemComment': 'tintColor size count pressHandler',
    'learnTopicSingleScreenApi.AssignmentItemDownload': 'tintColor size pressHandler',
  },
  PendingInvites: {
    'groupsListHooksApi.GroupPendingMemberItemComponent': 'item index groupInvite',
  },
  checkedAnswer: {
    'quizApi.PrevNextComponent':
      'onLessonClick onTopicClick onQuizClick labels course courseId prevObject nextObject nextLockedAlert',
    'quizReviewApi.AnswerResultModalMessage':
      'answerResult correctIcon inCorrectIcon styles showSummaryMessage iconColor',
  },
  timedQuiz: {
    'quizApi.QuizTimer': 'timerRef secondsLimit styles showTimer item autoStart onTimePassed onTimeOver',
  },
  reviewOfEachKind: {
    'quizReviewApi.FreeAnswerComponent': 'answer correct',
    'quizReviewApi.QuestionClosedComponent': '',
    'quizReviewApi.QuestionSortItemComponent': '',
    'quizReviewApi.QuestionAssessmentHTML': 'item index styles',
    'quizReviewApi.QuestionEssayComponent': '',
  },
  optionsSheet: {
    'filterScreenApiHooks.FilterItemComponent': 'isSelected text style index onPress',
  },
  audioBar: {
    'trackPlayerApi.controllerIconRenderer': '',
    'trackPlayerApi.miniControllerMenuRenderer': 'toggleMenu closePlayer currentTrackId',
  },
  offline: {
    'quizApi.OfflineComponent': 'wrapperCompsStyle renderNav',
    'lessonSingleScreenApi.OfflineComponent': 'containerStyle emptyListStyle',
    'learnTopicSingleScreenApi.OfflineComponent': 'containerStyle emptyListStyle',
    'courseSingleApi.WebViewOfflineComponent': 'containerStyle emptyListStyle',
  },
} satisfies Record<string, Record<string, string>>;
