namespace Purlpaws.Tools;

/// <summary>A player's hand in the wardrobe. Garments go by the names of their items.</summary>
public static class Dresser
{
    public static Item Kind(string name) => Core.Get<ItemDB>()!.GetItemByName(name)!;

    /// <summary>A copy of the garment's view, as in a shop.</summary>
    public static ItemView Picture(string name)
    {
        var loading = ItemLease.Load(Kind(name), default);
        StepUntil(() => loading.IsCompleted);
        loading.Result!.Setup(Kind(name), EItemPartViewMode.ShopBox);
        return loading.Result;
    }

    /// <summary>Goes from the map to the wardrobe, as a player of that level with that many coins.</summary>
    public static void Enter(int level, int coins = 0)
    {
        Stage.SkipAchievements();
        var inventory = Core.Get<Inventory>()!;
        PlayerSave.Important.currentLevel = level;
        inventory.DecCount(inventory.CoinsItem, inventory.CoinsItem.quantity);
        inventory.IncCount(inventory.CoinsItem, coins);
        Core.Get<UIBottomPanelManager>()!.ShowUI(animated: false);
        Play(0.5);
        Tap("Tab wardrobe");
        AwaitScreen(SceneName.Wardrobe);
        Play(1);
    }

    /// <summary>Taps a tab, and waits for its pictures.</summary>
    public static void Open(Wardrobe.WardrobeTabType tab)
    {
        Tap($"Tab {tab}");
        Play(1.5);
    }

    /// <summary>Taps a garment, or a path below it, and waits for what follows.</summary>
    public static void Choose(string name)
    {
        Tap(name);
        Play(0.7);
    }

    /// <summary>Taps through the celebration after a purchase, until the pet is back on its seat.</summary>
    public static void TapThroughCelebration()
    {
        const int mostTaps = 60;
        StepUntil(IsCelebrating);
        for (int taps = 0; IsCelebrating(); taps++)
        {
            if (taps == mostTaps) throw new InvalidOperationException("The celebration never ends");
            TapAt(Screen.Size / 2);
            Play(0.5);
        }

        static bool IsCelebrating() => Nodes.First<UiDressingCatSequenceController>() != null;
    }
}
