using System.Collections;
using Purlpaws.MonthlyCollection;

namespace Purlpaws;

// What wants the player's attention on arrival comes one at a time, in the order of Greet.
public sealed partial class Map
{
    const int LastLevelWithoutNotifications = 6;

    internal readonly Greetings greetings = new();
    bool isGreeting;

    /// <summary>The player was sent here for something, or a popup has come since.</summary>
    bool isEventful;

    /// <summary>The screen that the player has left for this visit, whatever has opened over the map since.</summary>
    Scene cameFrom;

    public event Action? OnProgressClick;

    public bool HasRoomForNews => !isGreeting || cameFrom == Scene.MapEvent || greetings.HasRoom;

    /// <summary>Popups may still come. The flight to a new world, which ends the greeting, brings none.</summary>
    public bool IsTellingNews => isGreeting && !isTravelling;

    public static void RequestNotificationsPermissions()
    {
        if (Core.GetOrDefault<ProfileAssistant>()?.CurrentLevel <= LastLevelWithoutNotifications) return;
        Core.GetOrDefault<NotificationsController>()?.RequestPermision();
        EngineLog.Info("RequestNotificationsPermissions");
    }

    /// <summary>
    /// Of the timed quests that have moved since the last visit, shows the one that has come furthest.
    /// </summary>
    public async Task CheckProgressDelta()
    {
        if (Core.GetOrDefault<TimeLimitedEventsController>() is not { } events) return;
        if (events.GetQuestsProgressDelta() is [var delta, ..]
            && await Helpers.CreateInstanceAsync<QuestProgressUpdate>(Footprint.QuestProgressUpdateUI) is { } note)
        {
            await note.Setup(delta.Quest, delta.CurrProgress, delta.PrevProgress);
            note.OnProgressClick += () => OnProgressClick.SafeInvoke();
            note.TryShow();
            isEventful = true;
        }
        events.SyncDailyQuestsProgress();
    }

    IEnumerator OnEnterPostProcess()
    {
        if (CanShowMapScroll() || CanShowCatNameTutorial()) yield break;

        isGreeting = true;
        Bar.AcceptInput(false);
        StartRoutine(WatchForPopups());
        // In a routine of its own: whichever step fails, the input comes back.
        yield return StartRoutine(GreetUntilLeft());
        if (!Screens.IsInTransition) yield return StartRoutine(FlyToNewWorld());
        isGreeting = false;
        Core.GetOrDefault<DailyDealsController>()?.EndMapVisit();
        _acceptInput = true;
        Bar.AcceptInput(!IsBusy);
        Core.GetOrDefault<UpdateDetectionManager>()?.StartUpdatesCheckAsync();
    }

    IEnumerator WatchForPopups()
    {
        while (isGreeting)
        {
            var front = Popups.BackKey.FrontHandler();
            isEventful |= Popups.IsShowingPopup || front != this;
            // The calendar is one, with all that belongs to it.
            greetings.Watch(Calendar is { IsShowingRewardsCalendar: true } calendar ? calendar
                : Popups.ActivePopup ?? (object?)(front == this ? null : front));
            yield return null;
        }
    }

    /// <summary>A popup can lead the player away, and no other must follow there.</summary>
    IEnumerator GreetUntilLeft()
    {
        var greeting = Greet();
        while (!Screens.IsInTransition && greeting.MoveNext()) yield return greeting.Current;
    }

    IEnumerator Greet()
    {
        while (_promotionUi.IsAlive()) yield return null;
        yield return OfferUpdate();
        yield return ShowRewardsCalendar();
        if (greetings.HasRoom) yield return TryShowDogsIntroPopup();
        yield return WaitForDailyReward();
        if (greetings.HasRoom && CheckCompleteKnitting())
        {
            yield return Wait.For(() => _mapFullyLoaded);
            greetings.Watch(GarmentOnNeedles());
            FinishTimeKnitting();
            yield break;
        }

        _showingArrowsCount = 0;
        questController?.onQuestCompleteFinish += QuestCompleteFinish;
        yield return null;

        if (cameFrom == Scene.MapEvent) yield return ShowQuestGifts();
        // The player wants to go on to the next world: the news wait for the visit after the flight.
        if (WorldToFlyTo != null) yield break;
        var news = TellNews();
        while (greetings.HasRoom && news.MoveNext()) yield return news.Current;
    }

    IEnumerator TellNews()
    {
        yield return Core.GetOrDefault<GoldenFishesController>()?.TryShowGoldenFishPopup(
            canShowActive: cameFrom.IsGameScene());
        if (Core.GetOrDefault<MonthlyCollectionLogicInstaller>()?.CollectionLogic is { } collection)
        {
            if (EventNews.HasRoom) yield return collection.ShowNewMonthlyCollectionPopup();
            yield return collection.ShowRewardPopup();
            yield return collection.TryShowCompensationPopup();
        }
        yield return ShowQuestNews();
        yield return CheckProgressDelta();
        if (isEventful || Core.GetOrDefault<DailyDealsController>() is not { IsAnyDue: true }) yield break;

        // Announcements of quests wait for this, too. After one, there is no deal.
        yield return Wait.For(() => _mapFullyLoaded);
        yield return Wait.Frames(3);
        if (!isEventful) yield return ShowDeal();
    }

    static IEnumerator ShowRewardsCalendar()
    {
        // The daily gift may have been quicker.
        yield return Wait.While(static () => Core.GetOrDefault<DailyRewardController>() is { IsShowing: true });
        yield return Core.GetOrDefault<RewardsCalendar.RewardsCalendarLogic>()?.AutoShowRewardsCalendar();
    }

    /// <summary>
    /// The gift opens by itself, once the curtain has gone. One that is due but kept away holds the map up only for a
    /// while.
    /// </summary>
    IEnumerator WaitForDailyReward()
    {
        const float patience = 5;
        if (Core.GetOrDefault<DailyRewardController>() is not { } gift) yield break;
        if (gift.ShouldShow) yield return Wait.For(() => _mapFullyLoaded);
        double until = Time.Real + patience;
        while (gift.IsShowing || (gift.ShouldShow && Time.Real < until)) yield return null;
    }

    IEnumerator OfferUpdate()
    {
        if (!ForceUpdateHelper.ForceUpdate && !ForceUpdateHelper.RecommendedUpdate) yield break;
        BlockMapScroll(true);
        yield return Wait.For(() => _mapFullyLoaded);
        var answer = ForceUpdateHelper.TryShowForceUpdate();
        yield return Wait.For(() => answer.isDone);
        BlockMapScroll(false);
    }

    static IEnumerator TryShowDogsIntroPopup()
    {
        if (!ABHelper.ShouldShowDogsIntroPopup)
        {
            GameLogger.Info("[DogsPopup] Should not show Dogs intro popup");
            yield break;
        }

        yield return Wait.For(static () => Popups.IsScreenFree);
        GameLogger.Info("[DogsPopup] Showing Dogs intro popup with coin reward - user must claim");
        if (Helpers.CreateInstance<BaseUI>(Footprint.DogsIntroPopup) is not { } popup)
        {
            GameLogger.Error("[DogsPopup] Failed to create Dogs intro popup");
            yield break;
        }
        Popups.ShowPopup(popup);
        // A popup in the queue is switched off too.
        yield return Wait.While(() => popup.IsAlive() && (popup.Node.Active || Popups.HasQueuedPopup));
        GameLogger.Info("[DogsPopup] Dogs intro popup claimed and closed, continuing map logic");
    }

    /// <summary>Whether a garment on the needles is ready. One that the player no longer owns is dropped.</summary>
    static bool CheckCompleteKnitting()
    {
        if (!TimeKnittingManager.HaveReadyKnitting()) return false;
        if (GarmentOnNeedles() != null) return true;
        OrphanedKnittings.Drop(Core.Get<Inventory>()!);
        Bar.ForceRemoveTimerBadge();
        return false;
    }

    static InventoryItem? GarmentOnNeedles() =>
        Core.Get<Inventory>()?.GetInventoryItemByGUID(TimeKnittingManager.GetFirstTimeKnitItem()?.itemRefGuid);

    static void FinishTimeKnitting()
    {
        if (GarmentOnNeedles() is not { } garment) return;
        bool knowsMap = FirstHour.FTUECompleted || FirstHour.currentFTUEStep > FTUEStepType.Knitting;
        LeaveFor(Purlpaws.SceneName.Knitting, new KnittingSceneContext
        {
            PatternItem = garment.item,
            PreviousScene = knowsMap ? Purlpaws.SceneName.Map : Purlpaws.SceneName.Game,
            InventoryReferenceGuid = garment.referenceGUID,
            WasAccelerated = true,
            CanShowAchievementsAndQuests = false,
        });
    }

    IEnumerator ShowQuestNews()
    {
        if (questController is not { } quests) yield break;

        yield return ShowQuestGifts();
        yield return Core.GetOrDefault<AchievementController>()?.CheckCompletedAchievements(afterPurchase: false);

        if (!greetings.HasRoom) yield break;
        quests.CheckAnnounce();
        quests.CheckNewStreaks();
        // A streak's popup comes a frame after the last announcement has gone.
        do
        {
            yield return Wait.While(() => quests.SomethingShows);
            yield return Wait.Frames(2);
        }
        while (quests.SomethingShows);
    }

    IEnumerator ShowQuestGifts()
    {
        questController?.CheckCompletedQuests(afterPurchase: false);
        yield return Wait.Frames(2);
        while (questController is { SomethingShows: true })
        {
            Bar.AcceptInput(false);
            yield return null;
        }
    }

    void QuestCompleteFinish()
    {
        if (questController is { createdUI: false }) SetupCoinView();
    }
}
