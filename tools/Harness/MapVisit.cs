namespace Purlpaws.Tools;

/// <summary>Brings the player of a running game to a place of the map.</summary>
public static class MapVisit
{
    /// <summary>The party of the first world.</summary>
    public static Quest Party => PartyCalled("lane_party");

    public static int LastLevel => Core.Get<WorldDB>()!.GetTotalLevels();

    /// <summary>Makes the player one who has won all levels before this one, and has seen their buttons open.</summary>
    public static void Reach(int level)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        for (int won = 1; won < level; won++) profile.userProfile.SetStars(won, 3 - won % 3);
        profile.AddLevel(level - profile.CurrentLevel);
        var saved = PlayerSave.Important;
        saved.lastClickedLevel = saved.previousAvatarLevel = saved.lastVisitedLevel = level;
    }

    /// <summary>
    /// Makes the player one who has won all levels before this one, then enters the map anew and closes all news.
    /// </summary>
    public static void ArriveAt(int level)
    {
        Reach(level);
        EnterMap();
        PassNews();
    }

    /// <summary>
    /// Lets the game believe that a level has been played since the start: until then some of the map's news wait.
    /// </summary>
    public static void BookLevel()
    {
        StepUntil(static () => Core.Exists<SceneManager>());
        Core.Get<SceneManager>()!.GetScene<Map>()!.greetings.HasPlayed = true;
    }

    /// <summary>Presses the back key at every popup, until the map is the player's.</summary>
    public static void PassNews() => StepUntil(static () =>
    {
        if (Core.Get<UIManager>()!.IsShowingPopup)
        {
            PressBack();
            Play(0.6);
        }
        return Core.Get<Map>()!.acceptInput && !Core.Get<UIManager>()!.IsShowingPopup;
    }, awaited: "the map takes input");

    public static void EnterMap(MapSceneContext? context = null)
    {
        // The bar looks for tabs that have opened only when it is shown anew.
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map, context);
        AwaitScreen(SceneName.Map);
    }

    /// <summary>Gives the pet all that it is to wear to a party, by default that of the first world.</summary>
    public static void KnitForParty(Quest? party = null)
    {
        party ??= Party;
        foreach (var (shade, wanted) in party.SuccessConditions.OfType<ConditionInventoryContains>().Index())
            Outfitter.Give(Core.Get<ItemDB>()!.GetItem(wanted.itemGuid)!.name, shade);
        party.ForceComplete();
    }

    public static void GoToParty(string name = "lane_party")
    {
        var (party, worlds) = (PartyCalled(name), Core.Get<WorldDB>()!);
        Reach(worlds.GetEndLevel(worlds.GetWorld(party.PayloadText("world_guid"))!) + 1);
        KnitForParty(party);
        Core.Get<SceneManager>()!.LoadScene(SceneName.MapEvent, new EventSceneContext { QuestGuid = party.guid });
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        AwaitScreen(SceneName.MapEvent);
    }

    static Quest PartyCalled(string name) =>
        Core.Get<QuestManager>()!.GetQuest(Tables.DerivedGuid($"quest/{name}"))!;
}
