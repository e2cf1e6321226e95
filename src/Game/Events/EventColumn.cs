namespace Purlpaws;

/// <summary>
/// The badges of the running events, one below the other at the screen's left edge: in the same place on the map and at
/// home. The map's levels keep clear of it, as <c>content/art/map/README.md</c> says.
/// </summary>
public sealed class EventColumn : Component
{
    const float Margin = 10, HighestBadges = 1100;

    /// <summary>How far the badges reach into the screen from its edge.</summary>
    internal const float Reach = Margin + EventRibbonView.Size;

    public EventRibbonView AddContest() =>
        EventRibbonView.Add(this, "Contest", "home/contest", "contest/icon", "pink");

    public EventRibbonView AddFishes() =>
        EventRibbonView.Add(this, "Fishes", "home/fishes", "board/chips/golden_fish", "blue");

    /// <summary>Below the button of the menu.</summary>
    internal static EventColumn Add(IHasNode screen)
    {
        var column = screen.AddColumn("Events", new(EventRibbonView.Size, HighestBadges), Theme.Space.Small)
            .WithPivot(Anchor.TopLeft).At(Anchor.TopLeft, Margin, -CoinView.Height - Theme.Space.Normal);
        column.Alignment = Anchor.Top;
        return column.Node.Add(new EventColumn());
    }
}
