using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Shows a popup for each completed part of an achievement, one after the other and when nothing else is in the way.
/// Screens ask for a check when it suits them. A part is paid as its popup opens; the button only shows that.
/// </summary>
public sealed class AchievementController : SingleCoreController
{
    public const string SHOWPLACE_KEY = "showplace_key";

    /// <summary>Seconds for a counter to run up before its popup goes.</summary>
    const float CountingTime = 0.5f;

    QuestEventBus? _questEventBus;

    /// <summary>For code that opens and closes an <see cref="AchievementUI"/>; this controller opens none.</summary>
    public Action? onUiClose { get; set; }

    /// <summary>Set by whoever starts a check; called once its popups are over, and never if it has none.</summary>
    public Action? onShowComplete { get; set; }

    public bool IsShowingRoutine { get; private set; }

    public AchievementPopupUI? uiPopup { get => field.Alive(); private set; }

    public bool HaveCompletedAchievements => Queue.Count > 0;

    static List<string> Queue => AchievementManager.Saved?.completedAchievements ?? [];

    static string? CurrentScene => Core.GetOrDefault<SceneManager>()?.CurrentScene?.SceneName;

    static bool IsScreenBusy => Core.GetOrDefault<UIManager>() is { IsScreenFree: false }
        || Core.GetOrDefault<SceneManager>()?.SceneByName(SceneName.Shop) is ShopController { showsAnyPopup: true }
        || Core.GetOrDefault<IPetHome>() is { IsShowingCatEditingPopup: true };

    /// <summary>A purchase in a level or while knitting is no moment for a popup.</summary>
    public static bool CanCheckAfterPurchase() => CurrentScene is not (SceneName.Game or SceneName.Knitting);

    /// <returns>Null if a check runs already, or if this is no moment for one.</returns>
    public Routine? CheckCompletedAchievements(bool afterPurchase)
    {
        if (IsShowingRoutine || (afterPurchase && !CanCheckAfterPurchase())) return null;
        IsShowingRoutine = true;
        return StartRoutine(Check());
    }

    public void OnCatScreenEnter()
    {
        StartRoutine(CheckWhenReady());

        IEnumerator CheckWhenReady()
        {
            while (_questEventBus == null) yield return null;
            yield return Helpers.WaitForSubsystemCor<AchievementManager>(static manager => manager.isReady);
            yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);
            CheckCompletedAchievements(afterPurchase: false);
        }
    }

    public void OnPhotoShared() => CheckCompletedAchievements(afterPurchase: false);

    public void PopupRewardOnClick(string questGuid)
    {
        uiPopup?.SetRewardButton(false);
        uiPopup?.CollectReward(Core.Get<QuestManager>()?.GetQuest(questGuid), OnRewardCollected);
    }

    public void OnRewardCollected()
    {
        var bar = uiPopup?.coinView.Alive();
        SetLive(bar, true);
        Tweens.After(bar != null ? CountingTime : 0, DestroyPopup, Clock.Unscaled).LivingWith(this);
    }

    public void DestroyPopup()
    {
        if (uiPopup is not { } popup) return;
        popup.HideAndDestroy(() => popup.onRewardClick -= PopupRewardOnClick);
    }

    public void CanHide() => uiPopup?.canHideThankYou -= CanHide;

    public static void LogAchievementCollect(Payload payload)
    {
        Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogCollectAchievement(payload);
        AnalyticHelper.rewardCollectGroupData.Clear();
    }

    protected override void OnRegister()
    {
        Node.KeepAcrossScenes();
        StartRoutine(Init());
    }

    protected override void OnUnregister() => _questEventBus?.onQuestCompleted -= OnQuestCompleted;

    IEnumerator Init()
    {
        while (CurrentScene is null or SceneName.SplashScreen) yield return null;
        yield return Helpers.WaitForSubsystemCor<QuestEventBus>(
            action: bus => (_questEventBus = bus).onQuestCompleted += OnQuestCompleted);
    }

    void OnQuestCompleted(Quest quest)
    {
        if (quest.questType == QuestType.AchievementPart && CurrentScene == SceneName.Cat
            && Core.Get<AchievementManager>()?.GetMasterAchievement(quest) != null)
            CheckCompletedAchievements(afterPurchase: false);
    }

    /// <summary>Parts that are completed meanwhile wait for the next check.</summary>
    IEnumerator Check()
    {
        // The manager may hear of a completed part after this controller has.
        yield return null;
        int due = Queue.Count;
        try
        {
            for (int shown = 0; shown < due; shown++)
            {
                yield return Wait.While(static () => IsScreenBusy);
                if (Core.GetOrDefault<IMapScreen>() is { HasRoomForNews: false }) break;
                if (Queue is [var guid, ..]) yield return ShowPopup(guid);
            }
        }
        finally
        {
            // Taken out, or the next screen's check would go on with this caller's flow.
            var waiting = onShowComplete;
            (onShowComplete, IsShowingRoutine) = (null, false);
            if (due > 0) waiting.SafeInvoke();
        }
    }

    IEnumerator ShowPopup(string guid)
    {
        if (Core.Get<QuestManager>()?.GetQuest(guid) is not { } part
            || Core.Get<AchievementManager>()?.GetMasterAchievement(part) is not { } master)
        {
            GameLogger.Quests.Warn("The completed achievement {0} no longer exists", guid);
            AchievementManager.Consume(guid);
            SaveGameAssistant.Save(ESaveCaterogy.Quest, force: false);
            yield break;
        }
        if ((uiPopup = Helpers.CreateInstance<AchievementPopupUI>(Footprint.AchievementPopup)) is not { } popup)
            yield break;

        popup.coinView = BorrowBar(popup);
        popup.questGuid = guid;
        popup.FillPopup(part, AchievementManager.LevelOf(part, master));
        popup.onRewardClick += PopupRewardOnClick;
        Pay(part);
        Core.Get<UIManager>()?.ShowPopup(popup);

        // This also ends if the popup is destroyed with its scene.
        while (popup.IsAlive()) yield return null;
    }

    /// <summary>The mark and the items go into one save.</summary>
    static void Pay(Quest part)
    {
        AchievementManager.Consume(part.guid);
        if (!PaidRewards.TryMark(part, PaidRewards.Occasion.Claim)) return;
        foreach (var reward in part.GetItemRewards())
        {
            var payload = new Payload
            {
                ["event_id"] = "achievementData",
                ["is_reward"] = true,
                ["locationName"] = AnalyticHelper.GetLocationName(),
            };
            reward.CollectReward(payload);
            LogAchievementCollect(payload);
        }
        SaveGameAssistant.Save(ESaveCaterogy.Quest, force: true);
    }

    static CoinView BorrowBar(AchievementPopupUI popup)
    {
        var loan = new CoinViewLoan(popup);
        loan.Lift();
        loan.Bar.SetAnchor(CoinView.Anchor.AchievementPopup);
        SetLive(loan.Bar, false);
        return loan.Bar;
    }

    static void SetLive(CoinView? bar, bool live)
    {
        bar?.SetCoinLiveLabel(live);
        bar?.SetGemLiveLabel(live);
    }
}
