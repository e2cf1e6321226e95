using Purlpaws.RewardsCalendar;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>What lies over the map: a place for the money, and the ribbons of the running events.</summary>
public sealed class MapSceneUI : BaseUI
{
    public required UIRect content { get; init; }

    /// <summary>What <see cref="Hide"/> fades.</summary>
    public required List<Image> images { get; init; }
    public required List<Label> texts { get; init; }

    public List<BlockableObject> blockObjs { get; init; } = [];
    public required Node coinsParent { get; init; }

    /// <summary>Keeps the place of the collection's ribbon while that is hidden.</summary>
    public required Node coinSpacer { get; init; }

    public required EventRibbonView FashionWeekRibbon { get; init; }
    public required EventRibbonView GoldenFishesRibbon { get; init; }
    public required EventRibbonView MonthlyCollectionRibbon { get; init; }
    public required CalendarRibbonView RewardsCalendarRibbon { get; init; }
    public required EventRibbonViewSurvey SurveyRibbon { get; init; }

    public override void Show(Action? cb = null, params object?[] args) => cb.SafeInvoke();

    /// <param name="args">How many seconds the fade takes; without that it calls back at once.</param>
    public override void Hide(Action? cb = null, params object?[] args)
    {
        if (args is not [float seconds, ..])
        {
            cb.SafeInvoke();
            return;
        }
        foreach (var part in images.Concat<Drawable>(texts)) part.FadeTo(0, seconds);
        Tweens.After(seconds, () => cb.SafeInvoke(), Clock.Unscaled);
    }

    internal static Node Build()
    {
        var screen = Kit.NewScreen("MapUI", DrawLayers.UI);
        var content = screen.AddRect("Content").Fill();
        // Levels that scroll by would show between the counters.
        content.AddImage("Band", Art.Get("ui/nav/band")).WithPivot(Anchor.Bottom).At(Anchor.Top, 0, 24)
            .Node.LocalScale = new Vector2(1, -1);
        var (left, right) = (AddRibbonColumn("Left", Anchor.TopLeft), AddRibbonColumn("Right", Anchor.TopRight));
        var contest = EventRibbonView.Add(left, "Contest", "home/contest", "contest/icon");
        var fishes = EventRibbonView.Add(left, "Fishes", "home/fishes", "board/chips/golden_fish");
        var spacer = right.AddRect("Spacer").Node;
        var collection = EventRibbonView.Add(right, "Collection", "map/ribbon_collection", "collection/icon");
        var calendar = CalendarRibbonView.Add(right, "Calendar");
        // A third one on the left would reach the sign at a world's end.
        var survey = EventRibbonViewSurvey.Add(right, "Survey", "map/ribbon_survey", "pencil");
        EventRibbonView[] ribbons = [contest, fishes, survey, collection, calendar];

        return screen.Node.Add(new MapSceneUI
        {
            content = content,
            images = content.Node.GetAllBelow<Image>(inactive: true),
            texts = content.Node.GetAllBelow<Label>(inactive: true),
            blockObjs = [.. ribbons.Select(static ribbon => ribbon.Node.Add(new BlockableButton()))],
            coinsParent = content.AddRect("Coins").Fill().Node,
            coinSpacer = spacer,
            FashionWeekRibbon = contest,
            GoldenFishesRibbon = fishes,
            MonthlyCollectionRibbon = collection,
            RewardsCalendarRibbon = calendar,
            SurveyRibbon = survey,
        }).Node;

        // Smaller than at home: they lie over the path.
        Node AddRibbonColumn(string name, Vector2 corner)
        {
            var column = content.AddColumn(name, new Vector2(480, 760), Theme.Space.Tiny).WithPivot(corner)
                .At(corner, 0, -CoinView.Height - Theme.Space.Large);
            column.Alignment = Anchor.Top;
            column.Node.LocalScale = new Vector2(0.84f);
            return column.Node;
        }
    }
}
