/** The functions and tables that the main script publishes by these names, whether or not one of our scripts asks for them. */
export {
  _getEmpireUpgradeCost,
  BUILD_WORK,
  BUILDING_DATA,
  ESSENTIAL_BUILDING_ORDER,
  getBuildingArtSlug,
  getBuildingData,
  getBuildingLevelData,
  getEssentialBuildingIds,
  getUpgradeCost,
  isBuildingDeprecated,
  isBuildingEssential,
} from '../empire/catalogue/building-data';
export { ECONOMY, econGold } from '../empire/catalogue/economy-tuning';
export { SPRITE_NAME_MAP } from '../empire/catalogue/sprite-names';
export {
  EMPIRE_BUILDINGS,
  getBuildingMaxCount,
  getBuildingMaxLevel,
  TH_AVAILABILITY,
  TH_UPGRADE_COST,
} from '../empire/catalogue/town-hall';
export {
  _getTownHallLevel,
  getActiveBuilderCount,
  getBuilderCount,
  getBuildingCount,
} from '../empire/economy/builders';
export { _advanceConstruction, renderBuilderProgressHUD } from '../empire/economy/construction';
export { _resolveOverlaps } from '../empire/economy/overlaps';
export {
  _checkFarmProduction,
  _tickAllPassiveGold,
  _tickProduction,
} from '../empire/economy/production';
export {
  _migrateEmpireBuildings,
  _migrateInfraV2,
  _migrateInfraV3,
  _migrateInfraV4,
} from '../empire/economy/save-migration';
export { canAfford, getMaxGold, getMaxKP } from '../empire/economy/storage-caps';
export { WALL_COST, WALL_HP, WALL_NAMES } from '../empire/economy/walls';
export { _renderEmpirePalette, _toggleEmpirePaletteShowAll } from '../empire/screen/build-palette';
export { _renderEmpireStats } from '../empire/screen/city-stats';
export { _onEmpireCollect, collectAllResources } from '../empire/screen/collecting';
export { _showEarlyAccessNotice } from '../empire/screen/early-access-notice';
export { editEmpireName } from '../empire/screen/empire-name';
export {
  leaveEmpire,
  renderEmpire,
  toggleEmpirePalette,
} from '../empire/screen/empire-screen';
export { _getAvatarStage, _getPlayerGender } from '../empire/screen/hero-look';
export { _onBuildingTap } from '../empire/screen/interiors/doors';
export { _openLibraryInterior, _toggleLibBook } from '../empire/screen/interiors/library';
export { LIBRARY_BOOKS } from '../empire/screen/interiors/library-books';
export {
  _checkMarketAnswer,
  _closeMarket,
  _openMarketInterior,
  _showNextMarketProblem,
} from '../empire/screen/interiors/market';
export { _genMarketProblem, MARKET_PROBLEMS } from '../empire/screen/interiors/market-problems';
export { _closePalette, closeEmpirePalette } from '../empire/screen/palette-sheet';
export {
  _onEmpireMoved,
  _onEmpirePlaceRequest,
  cancelEmpirePlacement,
  startEmpirePlacement,
} from '../empire/screen/placement';
export { _onEmpireCancel, _onEmpireUpgrade } from '../empire/screen/upgrading';
export {
  _onEmpireWallsDrawn,
  _onEmpireWallTap,
  startWallBuilding,
} from '../empire/screen/wall-building';
export { _empireWelcomeBack } from '../empire/screen/welcome-back';
export {
  _adminStatCard,
  adminLoadStats,
  adminSwitchTab,
  hideAdminPanel,
  isAdmin,
  showAdminPanel,
} from '../online/admin/admin-console';
export { _adminFetch } from '../online/admin/admin-requests';
export {
  _adminBtnStyle,
  adminAdjustGold,
  adminAdjustPoints,
  adminChangePage,
  adminConfirmRemove,
  adminCustomAction,
  adminCustomStreak,
  adminLoadUsers,
  adminQuickGold,
  adminSearch,
} from '../online/admin/user-list';
export { renderLeaderboard } from '../online/boards/leaderboard-screen';
export { updateClassButtons } from '../online/classroom/class-buttons';
export { _genClassCode, copyClassCode, shareClassCode } from '../online/classroom/class-code';
export { loadClassDashboard } from '../online/classroom/class-dashboard';
export { loadClassRoster } from '../online/classroom/class-list';
export { _pushClassStats } from '../online/classroom/class-stats';
export { _classroomFetch } from '../online/classroom/classroom-requests';
export { closeClassJoin, openClassJoin, submitClassCode } from '../online/classroom/join-class';
export {
  becomeTeacher,
  renderTeacherHQ,
  saveClassWeeklyGoal,
} from '../online/classroom/teacher-screen';
export { _zqUserKey } from '../online/identity/user-key';
export {
  openParentDashboard,
  openParentLink,
  submitParentLink,
  unlinkParent,
} from '../online/parent-view/parent-view';
export { logEvent } from '../online/reports/telemetry';
export {
  ADMIN_API,
  API_BASE,
  APP_SECRET_VAL,
  CLASSROOM_API,
  LIVE_CSS_URL,
  LIVE_ISO_URL,
  LIVE_JS_URL,
  VERSION_CHECK_URL,
} from '../platform/build-settings';
export { getActiveFactors } from '../practice/curriculum/active-factors';
export { MULT_PHASES } from '../practice/curriculum/multiplication-phases';
export { checkPhasePromotion, renderPhaseStrip } from '../practice/curriculum/phase-strip';
export { WORLDS } from '../practice/curriculum/worlds';
export { HELP_CONTENT } from '../practice/lessons/help-content';
export { closeHelpPanel, EQE_OP, showHelpPanel } from '../practice/lessons/help-panel';
export { LESSON_HOOKS } from '../practice/lessons/lesson-hooks';
export { speakText } from '../practice/lessons/speak-text';
export { WISDOM_LIBRARY } from '../practice/lessons/wisdom-library';
export { pickWisdom, showWisdom, wisdomIdx } from '../practice/lessons/wisdom-screen';
export { EquationEngine } from '../practice/lessons/worked-solution';
export {
  _hitBoss,
  _updateBossBar,
  closeBossResult,
  endBoss,
  startBossBattle,
} from '../practice/modes/boss-battle';
export { _pickBoss, BOSS_ROSTER } from '../practice/modes/boss-roster';
export {
  closeDecreeResult,
  endDecree,
  startRoyalDecree,
  tickDecree,
  updateDecreeBar,
} from '../practice/modes/daily-decree';
export { FC_TIPS } from '../practice/modes/flashcard-tips';
export {
  _buildFcDeck,
  _fcAnswer,
  _fcKey,
  _fcSelectTable,
  _fcSetMode,
  _fcSymbol,
  _renderFcCard,
  _renderFcTableSelector,
  fcGotIt,
  flipFlashcard,
  showFlashcards,
} from '../practice/modes/flashcards';
export { submitGraphingAnswer } from '../practice/modes/graphing-answer';
export {
  _marathonCorrect,
  _marathonWrong,
  _updateMarathonBar,
  endMarathon,
  startMarathon,
} from '../practice/modes/marathon';
export {
  _updateBlitzBar,
  closeBlitzResult,
  endBlitz,
  startBlitz,
} from '../practice/modes/speed-blitz';
export {
  _drillNextProblem,
  _handleDrillCorrect,
  _handleDrillWrong,
  startTableDrill,
} from '../practice/modes/table-drill';
export { refreshAnswer } from '../practice/play/answer-blank';
export { checkAnswer, handleKey } from '../practice/play/answer-entry';
export { CUSTOMER_LINES, getCustomerLine } from '../practice/play/customer-lines';
export { _fitProblemRow } from '../practice/play/fit-row';
export { renderModeTabs, switchMode } from '../practice/play/mode-tabs';
export { nextProblem } from '../practice/play/next-problem';
export { renderMasteryDots, renderProblemRow } from '../practice/play/problem-row';
export { handleCorrect } from '../practice/play/right-answer';
export { handleWrong } from '../practice/play/wrong-answer';
export { _wrapWordProblem, WORD_TEMPLATES } from '../practice/problems/word-problems';
export { SRS } from '../practice/scheduler/review-boxes';
export {
  _pickProblemSRS,
  _pushRecentKey,
  _recentProblemKeys,
  getAddRange,
  pickProblem,
  pickSmartMultiply,
} from '../practice/selection/choose-problem';
export { _getNarrativeLine, WORLD_NARRATIVE } from '../practice/selection/story-lines';
export { renderVisualArray, shouldShowVisualArray } from '../practice/skill/dot-array';
export { getMastery, initTableMastery } from '../practice/skill/fact-mastery';
export {
  ADAPT_WINDOW,
  diffLabel,
  getTopicAccuracy,
  getTopicDifficulty,
  getTopicRamp,
  recordTopicResult,
} from '../practice/skill/topic-results';
export { ACHIEVEMENTS } from '../rewards/achievements/achievement-table';
export { checkAchievements, showAchievementToast } from '../rewards/achievements/achievements';
export { _achProgress } from '../rewards/achievements/progress-text';
export {
  maybeAskForReview,
  openStoreListing,
  showReviewPrompt,
} from '../rewards/achievements/review-prompt';
export { renderBattlePass } from '../rewards/battle-pass/battle-pass';
export { BP_TIERS, getBPProgress } from '../rewards/battle-pass/tiers';
export {
  closeMysteryOverlay,
  openChest,
  rollChestPrizes,
  showMysteryChest,
} from '../rewards/chest/mystery-chest';
export { MOBS } from '../rewards/customers';
export {
  _resetDailyGoalIfNeeded,
  renderDailyGoal,
  tickDailyGoal,
} from '../rewards/daily-goal/daily-goal';
export { checkDailyLogin } from '../rewards/daily-login/daily-login';
export {
  getDailyReward,
  getDailyRewardPreview,
  MILESTONE_SUBS,
  MILESTONE_TITLES,
  STREAK_MILESTONES,
} from '../rewards/daily-login/daily-reward';
export {
  _showStreakRecoveryOffer,
  _startStreakRecovery,
} from '../rewards/daily-login/recovery-offer';
export {
  closeDailyBonus,
  closeStreakMilestone,
  showDailyBonusCalendar,
  showStreakMilestone,
} from '../rewards/daily-login/streak-overlays';
export { _checkStreakRecovery } from '../rewards/daily-login/streak-recovery';
export { hidePuzzle, renderMathTip, showDailyPuzzle } from '../rewards/daily-puzzle/daily-puzzle';
export { MATH_TIPS } from '../rewards/daily-puzzle/math-facts';
export { DAILY_PUZZLES } from '../rewards/daily-puzzle/puzzles';
export {
  _showGameThemeBar,
  renderDailyThemeBadge,
} from '../rewards/daily-theme/daily-theme';
export { DAILY_THEMES, getDailyTheme } from '../rewards/daily-theme/theme-of-day';
export { getGoldMultiplier } from '../rewards/gold-multiplier';
export { _showRewardedOfferModal } from '../rewards/offers/offer-card';
export { _offerHintAd, _offerStreakSave } from '../rewards/offers/rewarded-offers';
export { useHint } from '../rewards/shop/hints';
export {
  buyGoldRush,
  buyHintScroll,
  buyStreakFreeze,
  buyUpgrade,
  openMysteryChestShop,
  renderShop,
  watchAdForCoins,
} from '../rewards/shop/shop-screen';
export { getUpgradeLevel, UPGRADES } from '../rewards/shop/upgrades';
export { _showShareFallback, shareStats } from '../rewards/stats/share-empire';
export {
  _nextRankHint,
  claimReferral,
  joinFaction,
  renderStats,
  toggleHardMode,
} from '../rewards/stats/stats-screen';
export { checkWeeklyReset, getThisMonday } from '../rewards/weekly';
export { mergeCopies } from '../shared/copies/merge-copies';
export { $ } from '../shared/element';
export { _esc } from '../shared/escape';
export { shuffled as _shuffleArr } from '../shared/random';
export {
  AVATAR_STAGES,
  avatarAnimate,
  getAvatarLabel,
  getAvatarSrc,
  getAvatarStage,
  getNextAvatarStage,
  renderAvatar,
} from '../shell/ground/hud/avatar';
export { celebrateCoinReward } from '../shell/ground/hud/coin-award';
export { coinHtml, coinText, formatCoins } from '../shell/ground/hud/coin-text';
export {
  _recentCompliments,
  _shouldPraise,
  getCompliment,
  showCompliment,
  showEncouragement,
} from '../shell/ground/hud/compliments';
export {
  centerParticles,
  flashScreen,
  PARTICLE_COLORS,
  screenShake,
  spawnGoldFly,
  spawnParticles,
  spawnWelcomeParticles,
} from '../shell/ground/hud/effects';
export {
  _initMuteBtn,
  _updateStreakVisual,
  applyZenTheme,
  toggleSound,
  updateHUD,
} from '../shell/ground/hud/hud';
export { COMPLIMENTS, ENCOURAGEMENTS } from '../shell/ground/hud/praise-lines';
export { colorNum } from '../shell/ground/hud/problem-digits';
export { clearToasts, flushDispatch, showDispatch } from '../shell/ground/hud/toasts';
export { closeDialog, openDialog } from '../shell/ground/overlays/dialog';
export { holdFocus, releaseFocus } from '../shell/ground/overlays/focus';
export { mayShow, takeTurn } from '../shell/ground/overlays/turns';
export {
  _syncNavActive,
  getActiveScreen,
  RUV_HUB_SCREENS,
  showScreen,
} from '../shell/ground/screens/show-screen';
export { FACTIONS, getFaction } from '../shell/ground/standing/factions';
export { GRADE_CURRICULUM } from '../shell/ground/standing/grades';
export { PROJECTS } from '../shell/ground/standing/projects';
export { getRank, getRankFor, RANKS } from '../shell/ground/standing/ranks';
export { DEFAULT_STATE, state, tableMastery } from '../shell/ground/state/player-state';
export { __zqMergeState, loadState, saveState } from '../shell/ground/state/save';
export { takeCloudSave } from '../shell/roof/account/cloud-merge';
export { _finishAccountDeletion, confirmDeleteAccount } from '../shell/roof/account/deletion';
export { logoutPlayer } from '../shell/roof/account/logout';
export {
  _showPlayerCodeIntro,
  ensurePlayerCode,
  generatePlayerCode,
} from '../shell/roof/account/player-code';
export {
  hideRestoreScreen,
  performRestore,
  showRestoreScreen,
} from '../shell/roof/account/restore';
export { askToSignIn, offerSignIn } from '../shell/roof/account/sign-in-again';
export {
  _confirmExit,
  handleBackButton,
  leaveGameScreen,
} from '../shell/roof/navigation/back-button';
export { _showBattleHub, ruvNav } from '../shell/roof/navigation/bottom-nav';
export { openEmpire3D, toggle3DEmpire } from '../shell/roof/navigation/world3d-bridge';
export { applyGradeCurriculum, showGradeScreen } from '../shell/roof/onboarding/grade-screen';
export {
  getQuizSuggestedGrade,
  handleQuizKey,
  quizState,
  renderQuizQuestion,
  showQuizResult,
  startPlacementQuiz,
  submitQuizAnswer,
} from '../shell/roof/onboarding/placement-quiz';
export { QUIZ_GRADE_MAP, QUIZ_QUESTIONS } from '../shell/roof/onboarding/quiz-questions';
export { _isNativeGoogleAvailable } from '../shell/roof/onboarding/welcome-screen';
export {
  openPrivacyPolicy,
  saveSettingsGender,
  saveSettingsGrade,
  saveSettingsName,
  settingsMusicVolume,
  settingsSetVolume,
  settingsToggleHard,
  settingsToggleLessonVoice,
  settingsToggleMusic,
  settingsToggleSound,
  toggleMentorMute,
} from '../shell/roof/settings/changes';
export { openFeedback, submitFeedback } from '../shell/roof/settings/feedback';
export { hideSettings, renderSettings, showSettings } from '../shell/roof/settings/settings';
export { bootStart, endBoot } from '../shell/roof/start/boot';
export { BOOT_QUOTES } from '../shell/roof/start/boot-quotes';
export { bindControls } from '../shell/roof/start/controls';
export { _consumeStudyDeepLink, _handleDeepLink } from '../shell/roof/start/deep-links';
export { showInitialScreen } from '../shell/roof/start/first-screen';
export {
  _checkLiveUpdate,
  _cmpSemver,
  _fetchText,
  checkForUpdate,
  forceUpdate,
} from '../shell/roof/update/live-update';
export { _showUpdateBanner } from '../shell/roof/update/update-banner';
export { ARCADE_MAP, arcadeIsUnlocked, closeArcade } from '../shell/roof/world-map/arcade-gate';
export { openArcade, openArcadeGame } from '../shell/roof/world-map/open-arcade';
export { enterWorld, renderWorldMap } from '../shell/roof/world-map/world-map';
