/*
 * Draws one numbered mark and shows its state through animation clips. Build makes the face,
 * number and tick and gives one player four named clips; ShowState then sets the number and picks
 * a clip by name. Both use the same constants for the names, so a clip and its use can't drift
 * apart.
 */
namespace Purlpaws;

/// <summary>A numbered mark on a bar: still ahead, just reached, or ticked.</summary>
public sealed class MacroWinStreakPoint : Component
{
    const string noSign = nameof(noSign), showSign = nameof(showSign);
    const string activeSign = nameof(activeSign), obtainedSign = nameof(obtainedSign);
    const float Size = 116;

    public static Template Template => new(nameof(MacroWinStreakPoint), Build);

    public required ClipPlayer anim { get; init; }
    public required TextProxy numberText { get; init; }

    public void ShowState(int pointValue, int curentProgress, bool withCheker)
    {
        SetValue(pointValue);
        bool isCurrent = pointValue == curentProgress;
        // Being current wins over the tick: ShowState(3, 3, true) plays showSign, while
        // ShowState(2, 3, true) plays obtainedSign and ShowState(4, 3, false) plays noSign.
        anim.Play(isCurrent ? showSign : withCheker ? obtainedSign : noSign);
        // This loop starts and ends at scale 1.1, where showSign stops, so the face doesn't jump.
        if (isCurrent) anim.Queue(activeSign);
    }

    public void SetValue(int pointValue) => numberText.text = Kit.Digits(pointValue);

    static Node Build()
    {
        var mark = new Node(nameof(MacroWinStreakPoint));
        var face = mark.AddOrnament("Face", "win/mark", new(Size));
        var gold = face.AddOrnament("Gold", "win/mark_gold", new(Size));
        var number = face.AddText("Number", "", Theme.Heading with { Size = 50 }, new(0.72f * Size)).At(0, 3);
        var tick = face.AddIcon("Tick", "check", 70).At(80, 0).Mirrored();
        var anim = mark.Add(new ClipPlayer { PlaysByItself = false });
        anim.Clips.AddRange(
            new Clip(noSign, 0.1f).Fade(gold, (0, 0)).Fade(tick, (0, 0)),
            new Clip(obtainedSign, 0.1f).Fade(gold, (0, 1)).Fade(tick, (0, 1)),
            new Clip(showSign, 0.6f).Fade(gold, (0, 0), (0.3f, 1)).Fade(tick, (0, 0))
                .Scale(face.Node, (0, 1), (0.3f, 1.45f), (0.6f, 1.1f)),
            new Clip(activeSign, 1.2f) { Loops = true }.Scale(face.Node, (0, 1.1f), (0.6f, 1.22f), (1.2f, 1.1f)));
        return mark.Add(new MacroWinStreakPoint { anim = anim, numberText = number }).Node;
    }
}
