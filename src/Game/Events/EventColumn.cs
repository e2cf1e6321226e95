namespace Purlpaws;

/// <summary>
/// The badges of the running events, one below the other at the screen's left edge: in the same place on the map and at
/// home. Levels and path keep clear of it, as <c>content/art/map/README.md</c> says.
/// </summary>
public sealed class EventColumn : Component
{
    const float Margin = 10, HighestBadges = 1100;

    /// <summary>How far the badges reach into the screen from its edge.</summary>
    internal const float Reach = Margin + EventRibbonView.Size;

    bool isFolded;

    public EventRibbonView AddContest() =>
        EventRibbonView.Add(this, "Contest", "home/contest", "contest/icon", "pink");

    public EventRibbonView AddFishes() =>
        EventRibbonView.Add(this, "Fishes", "home/fishes", "board/chips/golden_fish", "blue");

    /// <summary>Lets the badges slip out at the screen's edge, or come back.</summary>
    public void Fold(bool folded)
    {
        if (isFolded == folded) return;
        isFolded = folded;
        var group = Node.GetOrAdd<CanvasGroup>();
        group.CatchesTouches = !folded;
        Tweens.Kill(this);
        group.FadeTo(folded ? 0 : 1, Theme.Motion.Normal).Id(this);
        Node.Rect!.SlideXTo(folded ? -EventRibbonView.Size : Margin, Theme.Motion.Normal)
            .WithEase(folded ? Theme.Motion.Go : Theme.Motion.Come).Id(this);
    }

    /// <summary>Below the button of the menu.</summary>
    internal static EventColumn Add(IHasNode screen)
    {
        var column = screen.AddColumn("Events", new(EventRibbonView.Size, HighestBadges), Theme.Space.Small)
            .WithPivot(Anchor.TopLeft).At(Anchor.TopLeft, Margin, -CoinView.Height - Theme.Space.Normal);
        column.Alignment = Anchor.Top;
        return column.Node.Add(new EventColumn());
    }
}
