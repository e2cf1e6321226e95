/*
 * Build makes the screen once: it lays out the band, the column of ribbons and the holders for
 * coins, then adds a MapSceneUI that keeps references to them. Show has no animation and calls
 * back straight away. Hide fades the images and labels that Build collected, and calls back when
 * the time is up.
 */
using Purlpaws.RewardsCalendar;
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>What lies over the map: a place for the money, and the ribbons of the running events.</summary>
public sealed class MapSceneUI : BaseUI
{
    public required UIRect content { get; init; }

    /// <summary>The images that <see cref="Hide"/> fades.</summary>
    public required List<Image> images { get; init; }
    public required List<Label> texts { get; init; }

    public List<BlockableObject> blockObjs { get; init; } = [];
    public required Node coinsParent { get; init; }

    /// <summary>Switched on while the collection's ribbon is hidden.</summary>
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
        // Only a float matches: Hide(cb, 0.5f) fades for half a second, but an int, as in Hide(cb,
        // 1), takes the branch that calls back at once.
        if (args is not [float seconds, ..])
        {
            cb.SafeInvoke();
            return;
        }
        foreach (var part in images.Concat<Drawable>(texts)) part.FadeTo(0, seconds);
        // One timer carries the callback instead of the fades, so it comes once however many parts
        // there are. The unscaled clock keeps it coming while game time is slowed or stopped.
        Tweens.After(seconds, () => cb.SafeInvoke(), Clock.Unscaled);
    }

    internal static Node Build()
    {
        var screen = Kit.NewScreen("MapUI", DrawLayers.UI);
        var content = screen.AddRect("Content").Fill();
        // Levels that scroll by would show between the counters.
        content.AddImage("Band", Art.Get("ui/nav/band")).WithPivot(Anchor.Bottom).At(Anchor.Top, 0, 24)
            .Node.LocalScale = new Vector2(1, -1);
        var events = EventColumn.Add(content);
        var (contest, fishes) = (events.AddContest(), events.AddFishes());
        var collection =
            EventRibbonView.Add(events, "Collection", "map/ribbon_collection", "collection/icon", "darkgreen");
        var calendar = CalendarRibbonView.Add(events, "Calendar");
        var survey = EventRibbonViewSurvey.Add(events, "Survey", "map/ribbon_survey", "pencil", "yellow");
        // Searched after the ribbons are added, because one added later would be missed and get no
        // BlockableButton. Inactive ribbons count too.
        var ribbons = events.Node.GetAllBelow<EventRibbonView>(inactive: true);

        // The lists are filled once, here, so an image or label that is put under Coins later does
        // not fade with Hide.
        return screen.Node.Add(new MapSceneUI
        {
            content = content,
            images = content.Node.GetAllBelow<Image>(inactive: true),
            texts = content.Node.GetAllBelow<Label>(inactive: true),
            blockObjs = [.. ribbons.Select(static ribbon => ribbon.Node.Add(new BlockableButton()))],
            coinsParent = content.AddRect("Coins").Fill().Node,
            coinSpacer = content.AddRect("Spacer").Node,
            FashionWeekRibbon = contest,
            GoldenFishesRibbon = fishes,
            MonthlyCollectionRibbon = collection,
            RewardsCalendarRibbon = calendar,
            SurveyRibbon = survey,
        }).Node;
    }
}
