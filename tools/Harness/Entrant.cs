namespace Purlpaws.Tools;

/// <summary>A player in the fashion contest, who needs no screen for it.</summary>
public static class Entrant
{
    static readonly TimeSpan aMoment = TimeSpan.FromMinutes(1);

    public static IFashionWeekController Contest => Core.Get<IFashionWeekController>()!;

    /// <summary>Gives the game the designers' weeks, live or not.</summary>
    public static void Announce()
    {
        Drive.StepUntil(static () => Core.GetOrDefault<IGlobalConfig>() is { IsRemoteReady: true }, 5);
        ((FashionWeekDataProvider)Core.Get<IGlobalConfig>()!.FashionWeek).Setup(
            new() { fashionWeeks = ContestRounds.Read(Device.UtcNow) });
    }

    /// <summary>Makes the player far enough, and lets the clock run on until the next week has just begun.</summary>
    public static IFashionWeekData AwaitWeek(int coins = 0)
    {
        Announce();
        var weeks = Core.Get<IGlobalConfig>()!.FashionWeek;
        Shopper.Become(weeks.UserLevelRequired, coins);
        SkipTo(weeks.NextFashionWeek!.Start + aMoment);
        return Contest.ActiveFashionWeek!;
    }

    /// <summary>Lets the clock run on to the pause after the week.</summary>
    public static void AwaitEnd() => SkipTo(Contest.ActiveFashionWeek!.End + aMoment);

    /// <summary>Lets the clock run on to that time of the server.</summary>
    public static void SkipTo(DateTime time)
    {
        Drive.MoveClock(time - UnbiasedTime.ServerTime);
        Drive.Play(0.1);
    }

    /// <summary>Dresses the pet in the garment with which the week was announced; that is enough to enter.</summary>
    public static void Dress()
    {
        var cloth = Contest.ActiveFashionWeek!.ConditionCloth!;
        var inventory = Core.Get<Inventory>()!;
        var garment = inventory.GetOrCreateInventoryItemByGUID(cloth.ClothItemGuid!);
        if (garment.quantity == 0) inventory.IncCount(garment, 1);
        garment.itemViewParams = new ItemViewParams
        {
            partParams = [.. cloth.Layers.Select(static (layer, number) => new ItemPartParams
            {
                itemPartName = $"{ItemPartParams.LayerPrefix}{number}", color = layer.Colors[0],
            })],
        };
        if (!Core.Get<Character>()!.IsItemDressedByItemGUID(cloth.ClothItemGuid!))
            Core.Get<Character>()!.DressItem(garment, withSound: false);
        Drive.Play(0.5);
    }

    /// <summary>Enters the pet as it is dressed.</summary>
    public static void Submit() => Await(static done => Contest.SubmitMe(done, Refuse));

    /// <summary>Votes on nine looks: the first of each three gets the vote.</summary>
    public static CatLook[] Vote()
    {
        CatLook[] looks = Ask<CatLook[]>(static answer => Contest.GetContestants(answer, Refuse));
        var votes = Array.ConvertAll(looks, look => ((CatLook?)look, Array.IndexOf(looks, look) % 3 == 0 ? 2 : -1));
        Await(done => Contest.SubmitVoteResults(votes, done, Refuse));
        return looks;
    }

    /// <summary>Asks a question that is answered by a callback, and waits for the answer.</summary>
    public static T Ask<T>(Action<Action<T>> question)
    {
        var answers = new List<T>();
        question(answers.Add);
        Drive.StepUntil(() => answers.Count > 0, 20);
        return answers.Single();
    }

    static void Await(Action<Action> question) => Ask<bool>(answer => question(() => answer(true)));

    static void Refuse(NetworkErrorType error) =>
        throw new InvalidOperationException($"The contest's backend has failed: {error}");
}
