namespace Purlpaws;

/// <summary>What the pet thinks of: a move that the player could make, and what it would bring.</summary>
public abstract class CatHintUI : Component
{
    public enum CatHintType
    {
        None = 0,
        FourInARow = 1,
        FiveInARow = 2,
        CrossCombo = 3,
        TwoXTwo = 4,
        Mix = 5,
        CrossComboT = 6,
        Simple = 7,
        SimpleFlower = 8,
        SimpleButton = 9,
        SimpleBird = 10,
        FishCombo = 11,
    }

    public required CatHintType _hintType { get; init; }

    /// <summary>The places of the chips.</summary>
    public IReadOnlyList<Node> chips { get; init; } = [];

    /// <summary>The hint belongs to a lesson, and is drawn above the overlay that dims everything else.</summary>
    public bool isTutorial
    {
        get => Node.Get<Canvas>()!.SortingLayer == DrawLayers.TutorialUI;
        set => Node.Get<Canvas>()!.SortingLayer = value ? DrawLayers.TutorialUI : DrawLayers.GameUITop;
    }

    public virtual void Setup(Move move)
    {
        Node.LocalScale = Vector2.Zero;
        Node.ScaleTo(1, Theme.Motion.Slow).WithEase(Theme.Motion.Come);
    }

    /// <summary>A figure that looks like a chip, without being one.</summary>
    protected static Skeleton GetChip(ChipType type, ChipColor color, Node place)
    {
        var figure = SkeletonData.Get(ChipTemplates.FigureOf(type));
        var chip = place.AddRect("Chip").Node.Add(new Skeleton { Data = figure });
        if (Chip.IsColored(color)) chip.Skin = Types.ChipColorToName(color);
        chip.Play("static");
        return chip;
    }

    protected static void Dress(Skeleton? special, ChipColor color)
    {
        if (special != null && Chip.IsColored(color)) special.Skin = Types.ChipColorToName(color);
    }
}

/// <summary>Which template shows a kind of hint.</summary>
public readonly record struct CatHintUIEntry(CatHintUI.CatHintType type, string template);

/// <summary>Chips of one colour, and the special that they make.</summary>
public sealed class SimpleChipCatHintUI : CatHintUI
{
    public Skeleton? _resultChip { get; init; }

    public override void Setup(Move move)
    {
        base.Setup(move);
        foreach (var place in chips) GetChip(ChipType.SimpleChip, move.solution!.color, place);
        if (_hintType != CatHintType.FiveInARow) Dress(_resultChip, move.solution!.color);
    }
}

/// <summary>Exactly the chips of the move, for first lessons.</summary>
public sealed class SimpleFTUEHintUI : CatHintUI
{
    public override void Setup(Move move)
    {
        base.Setup(move);
        var found = move.solution!.chips;
        for (int i = 0; i < Math.Min(found.Count, chips.Count); i++)
            GetChip(found[i].chipType, move.solution.color, chips[i]);
    }
}

/// <summary>Two specials that can be swapped with each other, or a multicolour chip and a plain one.</summary>
public sealed class MixCatHintUI : CatHintUI
{
    public override void Setup(Move move)
    {
        if (move.solution is not { mix: true } solution) return;
        base.Setup(move);
        if (chips.Count != 2) EngineLog.Error($"Incorrect setup of {_hintType} CatHintUI");
        for (int i = 0; i < Math.Min(solution.chips.Count, chips.Count); i++)
        {
            var figure = GetChip(solution.chips[i].chipType, solution.chips[i].color, chips[i]);
            // A plain chip, which mixes with a multicolour one, lies still.
            if (figure.HasClip("ball_idle")) figure.Play("ball_idle", loop: true);
        }
    }
}

/// <summary>Fish for the plate; the template has the whole picture.</summary>
public sealed class FishCatHintUI : CatHintUI;
