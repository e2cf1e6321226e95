namespace Purlpaws.Tests;

// The back key goes to the view that a finger would meet: four presses in a row never pass one by.
public partial class SampleTests
{
    /// <summary>These still let it through to what lies behind them.</summary>
    static readonly HashSet<string> LeavingTheKeyToOthers =
    [
        "AbilitiesGuideUi", "AchievementShareUI", "AchievementUI", "BoostersUI", "BuyYarnPopup", "Cards",
        "CatDressingController", "CatInfoWindow", "CatsUI", "Cells", "ChestPopupUI", "ChestUI", "ClothesUI",
        "CollectionFinishedPopupUri", "CreditsPopup", "CurtainMenuUI", "DailyQuitPopup", "DebugPanel",
        "DifficultySurvey", "DifficultySurveyThanks", "FPGuideUi", "FashionWeekResubmitWarningPopup",
        "FashionWeekTutorialPoup", "FinishKnittingUI", "GameScreenMenuUI", "GameSupportUI", "GameWinUI",
        "GoldenFishesGuideUI", "GoldenFishesLeaderboardPopup", "HintPopup", "IncomingUpdatePopup", "InfoDialogPopup",
        "InfoPopup", "InvitationPopup", "Kit", "LicensesPopup", "LogEventUI", "MailBox", "MainMenuSelectorUI", "MenuUI",
        "MonthlyCollectionCompensationUri", "MonthlyCollectionRewardUri", "MonthlyCollectionTutorialUri",
        "NetworkErrorPopup", "NewCollectionPopupUri", "NoConnectionPopup", "NoMoreMovesUI", "Options", "Parade",
        "PopupBoosters", "PopupBuyMissingYarn", "PopupBuyYarnPackage", "PopupCat", "PopupCatName", "PopupCloth",
        "PopupCurrencyGuide", "PopupDailyDeal", "PopupDailyDealTimed", "PopupFashionDailyDeal", "PopupOffer",
        "PopupPattern", "PopupPurchaseFailIAP", "PopupResolveConfirmation", "PopupResolveSave", "PopupReturnKnitYarns",
        "PopupShopPromotions", "PopupSpecial", "PopupWelcomeBack", "PopupYarnOffer", "PriceTag",
        "ProtocolMismatchPopup", "PurchaseUI", "QuestPopup", "QuitGameUI", "QuitLevel", "ReplayLevel",
        "RewardsCalendarTutorialUri", "RewardsCalendarView", "ShareBackground", "SimpleErrorPopup",
        "SpecAbillitiesSettingsWindowUri", "Splash", "StartTroublePopup", "SurveyInfoPopup", "SurveyJoinPopup",
        "SurveyQuestionPopup", "SurveyQuitPopup", "TimeKnittingPopup", "TooltipUI", "ToyStorage", "TutorialUI",
        "UI/ui-downloadingPopup", "UI/ui-rateUsPopup", "UpdateYarnRewardPopup", "UserDeletePopup",
        "VotingCatSubmitPopup", "VotingRewardPopup", "WaitUntilDlcLoadingPopup",
    ];

    static void TryBackKey(Faults faults) => Front.TryBackKey(faults, LeavingTheKeyToOthers);
}
