namespace Purlpaws.Tools;

/// <summary>Brings the player of a running game to a place of the map.</summary>
public static class MapVisit
{
    static PersistedData Saved => Core.Get<SaveGameAssistant>()!.userProfile.persistedData;

    public static Quest Party => Core.Get<QuestManager>()!.GetQuest(Tables.DerivedGuid("quest/lane_party"))!;

    public static int LastLevel => Core.Get<WorldDB>()!.GetTotalLevels();

    /// <summary>As one who has won all levels before this one, and has seen their buttons open.</summary>
    public static void Reach(int level)
    {
        var profile = Core.Get<ProfileAssistant>()!;
        for (int won = 1; won < level; won++) profile.userProfile.SetStars(won, 3 - won % 3);
        profile.AddLevel(level - profile.CurrentLevel);
        var saved = Saved.importantData;
        saved.lastClickedLevel = saved.previousAvatarLevel = saved.lastVisitedLevel = level;
    }

    /// <summary>The same, and enters the map anew, past all that greets the player.</summary>
    public static void ArriveAt(int level)
    {
        Reach(level);
        EnterMap();
        PassNews();
    }

    /// <summary>Presses the back key at every popup, until the map is the player's.</summary>
    public static void PassNews() => StepUntil(static () =>
    {
        if (Core.Get<UIManager>()!.IsShowingPopup) PressBack();
        return Core.Get<Map>()!.acceptInput && !Core.Get<UIManager>()!.IsShowingPopup;
    }, awaited: "the map takes input");

    public static void EnterMap(MapSceneContext? context = null)
    {
        // The bar looks for tabs that have opened only when it is shown anew.
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map, context);
        AwaitScreen(SceneName.Map);
    }

    /// <summary>The pet gets all that it is to wear to the first world's party.</summary>
    public static void KnitForParty()
    {
        string[] garments = ["hat_teapot_cosy", "jumper_digging", "scarf_tape_measure"];
        for (int i = 0; i < garments.Length; i++) Outfitter.Give(garments[i], shade: i);
        Party.ForceComplete();
    }

    public static void GoToParty()
    {
        Reach(41);
        KnitForParty();
        Core.Get<SceneManager>()!.LoadScene(SceneName.MapEvent, new EventSceneContext { QuestGuid = Party.guid });
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        AwaitScreen(SceneName.MapEvent);
    }
}
