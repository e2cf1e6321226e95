namespace Purlpaws.Tools;

/// <summary>Takes an <see cref="Entrant"/> into the fashion hut.</summary>
public static class HutVisit
{
    public static FashionHutLobbyUI Lobby => Nodes.First<FashionHutLobbyUI>()!;

    /// <summary>Lets the clock run on to that day of the next week, with a tabby that wears what suits it.</summary>
    /// <param name="day">From 0 to 2.75 the week runs; up to 7 its gifts wait.</param>
    public static IFashionWeekData AwaitWeek(double day = 2, bool isDressed = true)
    {
        var week = Entrant.AwaitWeek(coins: 600);
        Stage.AwaitSave().importantData.fwInfoGraphicsWasShown = true;
        Outfitter.Adopt("cat_tabby");
        if (isDressed) Entrant.Dress();
        Entrant.SkipTo(week.Start.AddDays(day));
        return week;
    }

    /// <summary>Takes part in a week, and comes back when its gifts wait.</summary>
    /// <param name="score">As the backend tells it: 10 are five stars. By default what the others have voted.</param>
    public static void AwaitGifts(int? score = null)
    {
        AwaitWeek(day: 1);
        Entrant.Submit();
        Entrant.AwaitEnd();
        if (score is { } told)
            LocalBackend.Map("GET", "vote/{week}/get/{look}",
                call => BackendCall.Json(new CatLookStats { CatLook = call["look"], Score = told }));
    }

    public static void Enter(FashionHutLobbyUI.HutTabs tab = FashionHutLobbyUI.HutTabs.None)
    {
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionHut,
            new FashionHutSceneContext { EnterTab = (int)tab, DoStatusUpdateOnEnter = true });
        Drive.AwaitScreen(SceneName.FashionHut);
        Drive.Play(2);
    }
}
