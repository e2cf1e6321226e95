using System.Collections;
using System.Globalization;
using Purlpaws.QuestFormat;

namespace Purlpaws.Tools;

/// <summary>
/// Plays the whole game in haste until a certain payment, then at the game's own speed until the process is killed.
/// Whatever the player comes to own is told on the standard output, after the frame that brought it.
/// </summary>
sealed class Customer(Payment wish) : Component
{
    const int FramesBetweenLooks = 10;

    /// <summary>
    /// The most payments of other kinds before the wished one; after that the player is content with the next.
    /// </summary>
    const int MostOthers = 3;

    /// <summary>The belongings of a player who has come far.</summary>
    const int Coins = 100_000, Gems = 1000, Yarn = 500, Coupons = 500;

    static readonly ESaveCaterogy[] categories = Enum.GetValues<ESaveCaterogy>();

    Balance last = new();
    DateTime lastSave;
    int others;
    bool isAtLeisure;

    /// <param name="level">The player starts there at least, and rich; 0 to go on as they are.</param>
    public static void Run(string folder, Payment wish, int seed, int level)
    {
        Logged += static entry =>
        {
            if (entry.Kind >= LogKind.Error) Complain(Faults.Describe(entry));
        };
        Task.Run(static () =>
        {
            // It ends when nobody is left to kill this game.
            Console.In.ReadToEnd();
            Environment.Exit(1);
        });
        RenderImage.AreDrawn = false;
        using var faults = new Faults();
        // Claims and gifts need a new day.
        bool isTomorrow = wish is Payment.Claim or Payment.Gift;
        var later = LastSeen(folder) + (isTomorrow ? TimeSpan.FromDays(1) : TimeSpan.FromSeconds(10));
        var stage = new Stage(seed: seed, data: folder, lessons: true, later: later);
        StepUntil(static () => Core.Exists<SaveGameAssistant>());
        if (level > 0) GrowUp(level);
        // Right behind the component that writes the save: what is told is what is written.
        Core.Get<SaveGameAssistant>()!.Node.Add(new Customer(wish));

        var journey = new Journey(stage, seed, faults) { StaysToday = true, Errand = ErrandFor(wish, seed) };
        try
        {
            journey.TravelTo(int.MaxValue, Console.WriteLine);
        }
        catch (Exception error) when (error is TimeoutException or InvalidOperationException)
        {
            string picture = Path.Combine(folder, "stuck.png");
            stage.Save(picture);
            Complain($"Stuck at {Journey.Describe()}: {error.Message}; see {picture}");
            Complain($"In reach: {string.Join(", ", Journey.InReach().Select(static it => PathOf(it.Node)))}");
        }
    }

    protected override void OnCreate()
    {
        Tell("finds", last = Balance.Of(PlayerSave.Document), Payment.None);
        this.WaitForSubsystem<QuestController>(
            static screens => screens.SubscribedToEvents, static _ => FindLostGifts());
        StartRoutine(LookAfterFrames());
    }

    /// <summary>The game writes forced saves at the end of a frame.</summary>
    IEnumerator LookAfterFrames()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (Array.Exists(categories, static category => PlayerSave.Document.Part(category).IsDirty)) Look();
        }
    }

    /// <summary>Looks for gifts that are earned, not yet paid, and don't wait for the player either.</summary>
    static void FindLostGifts()
    {
        string[] listed = [.. PlayerSave.Quests.completedQuestsGUIDs, .. PlayerSave.Quests.consumedQuestsGUIDs];
        foreach (var quest in Core.Get<QuestManager>()!.quests)
        {
            if (quest.questType is not (QuestType.Daily or QuestType.Seasonal or QuestType.General)) continue;
            if (quest.showInQuestsUI && PaidRewards.IsOwed(quest) && !listed.Contains(quest.guid))
                Complain($"The gift of {quest.name} is lost");
        }
    }

    protected override void OnFrame()
    {
        // The game writes its saves beside the frames, so these have to last as long as real ones.
        if (isAtLeisure) Thread.Sleep(1000 / 60);
        // What was written, and now and then what should have been.
        if (PlayerSave.Important.lastSave == lastSave && Time.Frame % FramesBetweenLooks != 0) return;
        lastSave = PlayerSave.Important.lastSave;
        Look();
    }

    void Look()
    {
        var now = Balance.Of(PlayerSave.Document);
        if (now.Equals(last)) return;

        var payment = now.PaidSince(last);
        if (now.FindFaultSince(last) is { } fault) Complain($"{fault}, at {Journey.Describe()}");
        if (payment != Payment.None && !isAtLeisure) isAtLeisure = payment == wish || ++others > MostOthers;
        Tell(isAtLeisure ? "enjoys" : "has", last = now, payment);
    }

    static void Complain(string fault) => Console.WriteLine($"fault {fault.ReplaceLineEndings(" ")}");

    static void Tell(string what, Balance balance, Payment payment) => Console.WriteLine(
        string.Create(CultureInfo.InvariantCulture, $"{what} {Environment.TickCount64} {payment} {balance}"));

    /// <summary>No clock may go back for a player: it goes on from the last save.</summary>
    static TimeSpan LastSeen(string folder)
    {
        ResetGame();
        Folders.Use(folder);
        var saved = UserProfileUtils.ReadPersistedDataFromDevice(SaveGameAssistant.SaveProgressKey).importantData;
        return saved.lastSave > Device.Now ? saved.lastSave - Device.Now : default;
    }

    static void GrowUp(int level)
    {
        Stage.AwaitSave();
        if (Journey.CurrentLevel < level) Days.GrowUp(level);
        StepUntil(static () => Core.GetOrDefault<Inventory>() is { initialized: true });
        var inventory = Core.Get<Inventory>()!;
        inventory.IncCount(inventory.CoinsItem, Coins);
        inventory.IncCount(inventory.DiamondsItem, Gems);
        inventory.IncCount(inventory.CouponsItem, Coupons);
        foreach (var coil in Inventory.GetAvailableColorCoils().Values) inventory.IncCount(coil, Yarn);
        SaveGameAssistant.SaveAll(forceUpload: false);
    }

    static Action? ErrandFor(Payment wish, int seed) => wish switch
    {
        Payment.Purchase => Journey.BuyGarment,
        Payment.Coupons => () => SpendCoupons(seed),
        Payment.Knitting => () => SitDown(seed),
        Payment.Unravelling => Unravel,
        // About half of them by an update that asks for less; the next start asks for more again.
        Payment.Claim => new RandomSource(seed).Range(0, 2) == 0 ? FinishQuest : LowerCount,
        _ => null,
    };

    /// <summary>An update has added offers to the collection. Who can't pay for any earns coupons first.</summary>
    static void SpendCoupons(int seed)
    {
        var collection = Collector.Model;
        if (!collection.IsAvailable) return;
        Collector.AddOffers();
        int coupons = Core.Get<Inventory>()!.CouponsItem.quantity;
        var wishes = collection.ShopModel.GetShopPackages()
            .FindAll(offer => offer.Limit.x < offer.Limit.y && offer.Package.Price.amount <= coupons
                && GarmentWay.Find(offer.Package.FirstItem()?.guid) is not { HasPattern: true });
        if (wishes.Count == 0)
        {
            for (int i = 0; collection.MonthlyTasks!.GetTaskAt(i) != null; i++)
                Collector.Progress(collection.MonthlyTasks, i, 1);
            return;
        }
        collection.State.SetTutorialShowState(true);
        Collector.Open();
        Collector.OpenOffer(wishes[seed % wishes.Count].PackageGuidForLimit);
        Tap("Buy");
    }

    /// <summary>
    /// Opens the knitting table with what is on the needles, or else with any garment that takes its time.
    /// </summary>
    static void SitDown(int seed)
    {
        if (TimeKnittingManager.GetFirstTimeKnitItem() is { } knitting)
        {
            Knitter.SitDown(Core.Get<Inventory>()!.GetInventoryItemByGUID(knitting.itemRefGuid)!.item!.name);
            return;
        }
        var garments = Core.Get<ItemDB>()!.allItems.Where(static item => item.KnittingTimeSeconds > 0).ToList();
        Knitter.SitDown(garments[seed % garments.Count].name);
    }

    static void Unravel()
    {
        SitDown(0);
        if (Nodes.Named("Stop") is not { } stop || !CanTap(stop)) return;
        Tap("Stop");
        Play(1);
        Tap("Return");
    }

    static void FinishQuest()
    {
        if (RunningDaily() is not { } daily) return;
        QuestCheats.Drive(daily);
        QuestCheats.Drive(daily);
    }

    static void LowerCount()
    {
        if (RunningDaily() is not { targetProgress: > 1 } daily) return;
        // One short of its end
        QuestCheats.Drive(daily);
        var quests = QuestTables.Read(new Tables());
        quests.Single(quest => quest.guid == daily.guid).SuccessConditions[0].targetProgress = daily.currentProgress;
        Core.Get<QuestDB>()!.LoadDocument(QuestDocument.Write(quests));
    }

    static Quest? RunningDaily() => Quester.Dailies.Find(static daily => daily.state == Quest.State.Active);
}
