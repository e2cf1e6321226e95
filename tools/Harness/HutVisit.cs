namespace Purlpaws.Tools;

/// <summary>A player at the fashion contest, in the designers' own weeks and with the local backend.</summary>
public static class HutVisit
{
    /// <summary>The contest is open to it.</summary>
    const int Level = 30;

    public static FashionHutLobbyUI Lobby => Nodes.First<FashionHutLobbyUI>()!;

    public static IFashionWeekController Contest => Core.Get<IFashionWeekController>()!;

    static PersistedData Saved => Core.Get<ProfileAssistant>()!.userProfile.persistedData;

    /// <summary>Gives the game the designers' weeks, live or not, and lets the clock run on to that day of one.</summary>
    /// <param name="day">From 0 to 4 the week runs; up to 7 its gifts wait.</param>
    public static IFashionWeekData AwaitWeek(double day = 2)
    {
        Shopper.Become(Level, coins: 600);
        Saved.importantData.fwInfoGraphicsWasShown = true;
        Drive.StepUntil(static () => Core.GetOrDefault<IGlobalConfig>() is { IsReady: true }, 5);
        var weeks = ContestRounds.Read(UnbiasedTime.ServerTime)!;
        ((FashionWeekDataProvider)Core.Get<IGlobalConfig>()!.FashionWeek).Setup(new() { fashionWeeks = weeks });
        var week = Contest.NextFashionWeek!;
        Drive.MoveClock(week.Start.AddDays(day) - UnbiasedTime.ServerTime);
        Drive.Play(0.1);
        return week;
    }

    /// <summary>Dresses the pet in what the week was announced with, or in nothing at all.</summary>
    public static void Dress(IFashionWeekData week, bool suits = true)
    {
        Outfitter.Adopt("cat_tabby");
        if (!suits) return;
        var cloth = week.ConditionCloth!;
        var piece = Outfitter.Give(Core.Get<ItemDB>()!.GetItem(cloth.ClothItemGuid)!.name);
        piece.itemViewParams.ApplyClothParams(cloth, ItemTag.KnittingItem);
        Core.Get<Character>()!.DressItem(piece, withSound: false);
    }

    public static void Enter(FashionHutLobbyUI.HutTabs tab = FashionHutLobbyUI.HutTabs.None)
    {
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.FashionHut,
            new FashionHutSceneContext { EnterTab = (int)tab, DoStatusUpdateOnEnter = true });
        Drive.AwaitScreen(SceneName.FashionHut);
        Drive.Play(2);
    }

    /// <summary>Enters the pet as it is, without the way through the hut.</summary>
    public static void TakePart()
    {
        bool? isIn = null;
        Contest.SubmitMe(() => isIn = true, _ => isIn = false);
        Drive.StepUntil(() => isIn != null, 5);
        if (isIn == false) throw new InvalidOperationException("The look has not been taken");
    }

    /// <summary>Takes part in a week, and comes back when its gifts wait.</summary>
    /// <param name="votes">Given to the look besides those of the others: 50 are enough for five stars.</param>
    public static void AwaitGifts(int votes = 0)
    {
        var week = AwaitWeek(1);
        Dress(week);
        TakePart();
        if (votes > 0) Favour(week.Id, votes);
        Drive.MoveClock(week.End.AddHours(1) - UnbiasedTime.ServerTime);
        Drive.Play(0.1);
    }

    /// <summary>A development build may do that.</summary>
    static void Favour(string week, int votes)
    {
        var kind = PurlpawsEnvironment.origEnvType;
        PurlpawsEnvironment.origEnvType = EnvType.Dev1;
        bool isDone = false;
        Core.Get<Client>()!.Send(
            FashionWeekAPI.Vote(week, new Dictionary<string, int> { [Contest.GetParticipatedLook()!] = votes }),
            _ => isDone = true, null);
        Drive.StepUntil(() => isDone, 5);
        PurlpawsEnvironment.origEnvType = kind;
    }
}
