/*
 * Two pictures of quest goals, each known to QuestTargets under its own target type. Register
 * hands over a builder that draws the parts into a given field and returns a view with that field
 * as its container. Setup then reads the loosely typed data through GetData, after the base has
 * had it, and decides what is seen.
 */
namespace Purlpaws.Quests;

/// <summary>The goal of watching a film: in a row it is the button that starts it, in a popup only a picture.</summary>
public sealed class QuestTargetViewRewardedVideo : QuestTargetView
{
    public required Button adButton { get; init; }
    public required Image icon { get; init; }

    public override void Setup(params object?[] data)
    {
        base.Setup(data);
        // QuestPopup leaves only the icon on and QuestUi only the button; for any other place both
        // are on.
        var place = GetData<QuestLoadType>();
        (adButton.Node.Active, icon.Node.Active) = (place != QuestLoadType.QuestPopup, place != QuestLoadType.QuestUi);
    }

    internal static void Register() => QuestTargets.Register(QuestTargetType.RewardedVideo, static field =>
        new QuestTargetViewRewardedVideo
        {
            mainViewContainer = field,
            icon = field.AddOrnament("Icon", "quests/film", new(Size)),
            adButton = AddFilm(field),
        });

    /// <summary>
    /// The click is wired once, on creation; Setup only switches nodes and may run again without
    /// touching it.
    /// </summary>
    protected override void OnCreate() => adButton.Wired = FireCustomClick;

    static Button AddFilm(Node field)
    {
        var button = field.AddButton("Watch", Art.Get("quests/film"), new(Size));
        button.Node.Add(new ButtonClickSound());
        return button;
    }
}

/// <summary>The goal of a streak's stage: so many wins in a row.</summary>
public sealed class QuestTargetViewStreak : QuestTargetView
{
    public required TextProxy text { get; init; }

    public override void Setup(params object?[] data)
    {
        base.Setup(data);
        // Counts below 1 clear the text, so a view that is set up again keeps no old number: 3
        // gives its digits, 0 gives "".
        text.text = GetData<int>() is var wins and >= 1 ? Kit.Digits(wins) : "";
    }

    internal static void Register() => QuestTargets.Register(QuestTargetType.WinStreak, static field =>
    {
        field.AddOrnament("Icon", "quests/streak", new(Size));
        return new QuestTargetViewStreak
        {
            mainViewContainer = field,
            text = field.AddText("Wins", "", Theme.Title with { Size = 110 }, new(Size * 0.7f))
                .At(Size * 0.3f, -Size * 0.3f),
        };
    });
}
