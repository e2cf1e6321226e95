namespace Purlpaws.Tools;

/// <summary>A player's hand at the knitting table. Garments and patterns go by the names of their items.</summary>
public static class Knitter
{
    public static Knitting Table => Core.Get<Knitting>()!;
    public static KnittingUI View => Nodes.First<KnittingUI>()!;

    public static string[] AllPatterns => [.. Core.Get<ItemDB>()!.allItems
        .Where(static item => item.itemTag == ItemTag.PatternItem).Select(static item => item.name)];

    static Inventory Belongings => Core.Get<Inventory>()!;

    /// <summary>A player of level 25 with that much of each plain yarn that is open, and of those patterns.</summary>
    public static void Stock(int yarn, int coins = 0, params string[] patterns)
    {
        var saved = PlayerSave.Document;
        (saved.importantData.currentLevel, saved.questProgressData.FTUECompleted) = (25, true);
        foreach (var coil in Inventory.GetAvailableColorCoils().Values) Set(coil, yarn);
        foreach (string name in patterns) Set(Belongings.GetOrCreateInventoryItemByGUID(Dresser.Kind(name).guid), yarn);
        Set(Belongings.CoinsItem, coins);
    }

    public static void Set(InventoryItem stack, int quantity)
    {
        Belongings.DecCount(stack, stack.quantity);
        Belongings.IncCount(stack, quantity);
    }

    /// <summary>Opens the knitting table with a blank of that garment, or with what is on the needles.</summary>
    public static void SitDown(string garment, string back = SceneName.Wardrobe, string next = "")
    {
        var item = Dresser.Kind(garment);
        Belongings.GetOrCreateInventoryItemByGUID(item.guid);
        Open(new KnittingSceneContext
        {
            PatternItem = item,
            PreviousScene = back,
            NextItemGuid = next == "" ? "" : Dresser.Kind(next).guid,
            InventoryReferenceGuid = TimeKnittingManager.GetFirstTimeKnitItem()?.itemRefGuid ?? "",
        });
        AwaitScreen(SceneName.Knitting);
        Play(2);
    }

    public static void Open(KnittingSceneContext context)
    {
        Core.Get<UIBottomPanelManager>()!.DestroyUi();
        Core.Get<SceneManager>()!.LoadScene(SceneName.Knitting, context);
    }

    public static ItemPartView Layer(int number) =>
        View.itemRoot.GetBelow<ItemView>()!.GetItemPart($"{PartNames.Layer}{number}")!;

    /// <summary>The place of a layer on the screen, where its price tag hangs.</summary>
    public static Vector2 PlaceOf(int layer) => ScreenAreaOf(Layer(layer).priceTag!.Node).Center;

    /// <param name="yarn">A colour, or the name of a pattern.</param>
    public static Node Spool(object yarn) =>
        View.Node.FindBelow($"Yarn {(yarn is string pattern ? Dresser.Kind(pattern).guid : yarn)}")!;

    /// <summary>Rolls the mouse's wheel until that spool is in reach.</summary>
    /// <returns>Its place on the screen.</returns>
    public static Vector2 TurnTo(object yarn)
    {
        const float reach = 500;
        const int mostNotches = 60;
        for (int notches = 0; notches < mostNotches; notches++)
        {
            var place = ScreenAreaOf(Spool(yarn)).Center;
            float aside = place.X - Screen.Width / 2;
            if (place.Y > 0 && Math.Abs(aside) < reach) return place;
            Input.FeedMove(new Vector2(Screen.Width / 2, 60));
            Input.FeedWheel(new Vector2(0, -Math.Sign(aside)));
            Play(1.5);
        }
        throw new InvalidOperationException($"The wheel never brings {yarn} into reach");
    }

    public static void Drag(object yarn, int layer)
    {
        Swipe(TurnTo(yarn), PlaceOf(layer));
        Play(1);
    }

    /// <summary>Drags a spool to a point of the screen, and does not let go.</summary>
    public static void Hold(object yarn, Vector2 over)
    {
        Input.FeedPress(true, TurnTo(yarn));
        GameLoop.Step();
        Input.FeedMove(over);
        GameLoop.Step();
    }

    /// <summary>
    /// Taps through the show in which the pet puts the garment on, until the player has left the table.
    /// </summary>
    public static void TapThroughWearing()
    {
        const int mostTaps = 80;
        var view = View;
        StepUntil(() => view.DressItemSequenceStarted);
        for (int taps = 0; view.IsAlive(); taps++)
        {
            if (taps == mostTaps) throw new InvalidOperationException("The wearing sequence never ends");
            if (view.DressItemSequenceStarted) TapAt(new Vector2(40, Screen.Height / 2));
            else Nodes.First<RateUsPopupUI>()?.Back();
            Play(0.5);
        }
        StepUntil(static () => Core.Get<SceneManager>()!.IsSceneFullyLoaded);
    }
}
