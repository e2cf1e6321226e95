using System.Collections;

namespace Purlpaws;

/// <summary>The multicolour chip: fires at all chips of one colour. See <c>MultiColorBomb.Mixes</c> for what it does
/// with other specials, and <c>MultiColorBomb.Shots</c> for how it aims and shoots.</summary>
public sealed partial class MultiColorBomb : IBomb, IMixingLogic
{
    const int Score = 500;

    /// <summary>Sparks now and then, so that it is seen at once what it is worth.</summary>
    static readonly ParticleSettings glitter = new()
    {
        Loops = true, Rate = 2.5f, Most = 4, Shape = EmitterShape.Circle(70), Lifetime = (0.5f, 0.9f),
        Size = (36, 60), SizeOverLife = [0, 1, 0], Rotation = (0, 90), Spin = 60,
    };

    Particles? idleFx;

    /// <summary>The multicolour chip begins to open.</summary>
    public event Action? OnMulticolorDestroyStart;

    /// <summary>The multicolour chip has been taken from the pool.</summary>
    public event Action? OnGetPoolObject;

    /// <summary>When the clip that ends its show is over.</summary>
    double closesAt;

    protected override string CreationSound => "CreateMulticolorBomb";

    /// <summary>Factor on the times of its shots and pauses.</summary>
    static float Speed => Match3SettingsProxy.ChipDestroySpeed;

    public override ChipType GetChipType() => ChipType.MultiColorBomb;
    public override int GetPotencial() => Slot.AllCount * Match3PotentialsMap.MultiColorBomb;

    public override void OnGet()
    {
        base.OnGet();
        SetIdleFxEnabled(true);
        OnGetPoolObject.SafeInvoke();
    }

    /// <summary>Switches the sparks of a waiting multicolour chip on or off.</summary>
    public void SetIdleFxEnabled(bool isEnabled) => idleFx?.Node.Active = isEnabled;

    /// <summary>Doesn't call the base: a multicolour chip has no colour that could count.</summary>
    public override void Release() => DestroyLightning();

    /// <summary>Destroys the chip. Struck by another special, it first fires at that one's colour.</summary>
    public override IEnumerator Destroying(object? sender)
    {
        if (Survives()) yield break;
        if (sender is Chip striker && Chip.IsPowerup(striker.chipType))
        {
            yield return SimpleMixRoutine(striker.color);
        }
        else
        {
            chip.busy = true;
            float seconds = chip.animator.PlayFor("Destroying");
            CheckReward();
            if (chip.slot is { } slot) chip.TellDestroyed(slot.coord);
            chip.FreeCell();
            LogStep(FTUEEventType.destroy_multicolor);
            yield return Wait.Seconds(seconds);
            Leave();
        }
    }

    /// <summary>Plays the whole show: the chip opens, fires at a colour, and disappears.</summary>
    IEnumerator SimpleMixRoutine(ChipColor color)
    {
        yield return PreMix("ball_match_start");
        yield return DestroyChipsCor(color);
        yield return PostMix();
    }

    /// <summary>Strikes all chips of a colour at once, wherever they lie. The multicolour chip stays.</summary>
    public void DestroyChips(ChipColor color)
    {
        if (IsNewborn) return;
        LoopThroughChipsForColor(target =>
        {
            CreateLightning(chip.Node.Position, target.Node, GetShotDuration());
            target.movedByPlayer = target.thimbleImmuned = true;
            Board.ChipCrush(target);
        }, color);
        AddScore(Score);
    }

    protected override void AddStruck(HashSet<Chip> stack, Chip? secondary, bool isMix, List<int2>? toCrush)
    {
        if (secondary == null) return;

        var type = secondary.chipType;
        bool isAll = type == ChipType.MultiColorBomb || isMix && Bird.IsSupportedDistantType(type);
        foreach (var struck in Slot.allIndexed)
        {
            if (struck?.chip is not { } other) continue;
            if (isAll)
            {
                if (other.chipType != ChipType.Sugar) stack.Add(other);
            }
            else if (type == ChipType.Duck ? other.chipType == type : other.color == secondary.color)
            {
                other.GetDangeredChips(stack, toCrush: toCrush);
            }
        }
    }

    /// <summary>Plays the clip before a mix. The board stands still until <see cref="PostMix"/>.</summary>
    IEnumerator PreMix(string clip)
    {
        AudioAssistant.Shot("MultiColorSwap");
        chip.SetRenderersLayer(DrawLayers.SlotFront, 300);
        chip.busy = chip.destroying = true;
        chip.gravity = chip.destroyable = false;
        SetIdleFxEnabled(false);
        OnMulticolorDestroyStart.SafeInvoke();
        float seconds = chip.animator.PlayFor(clip);
        if (chip.slot != null) yield return Wait.Seconds(seconds);
    }

    IEnumerator DestroyChipsCor(ChipColor color)
    {
        chip.animator?.Play("ball_match_loop", loop: true);
        Session.EventCounter();
        var targets = FindTargets(color);
        if (targets.Count == 0) targets = FindTargets(color = M3Helper.GetFirstAvailableColor(color));
        yield return ShootAll(targets, MarkStruck);

        int destroyed = StrikeAll(targets);
        yield return Wait.Seconds(0.35f * Speed);
        chip.AllowGravity();
        AddScore(WorthOf(color) * (destroyed + 1) * M3Helper.GetBonusMultiplier() + Score);
    }

    /// <summary>Strikes several chips at once; returns how many are destroyed.</summary>
    int StrikeAll(List<Chip> targets)
    {
        chip.BlockGravity();
        DestroyLightning();
        int destroyed = Board.ChipsCrush(targets);
        Session.ShakeBoard(strength: 1, duration: 0.2f);
        ShowEnd("ball_match_end");
        return destroyed;
    }

    float ShowEnd(string clip)
    {
        float seconds = chip.animator.PlayFor(clip);
        closesAt = Time.Now + seconds;
        return seconds;
    }

    /// <summary>
    /// Notes the cell: if this chip completes a quest, the coins appear over it. Call it before the chip's end is told.
    /// </summary>
    void CheckReward()
    {
        if (chip.slot is { } slot) Session.mcRewardManager?.lastCoord = slot.coord;
    }

    /// <summary>Takes the chip off its cell at once. It is seen until its clip ends.</summary>
    IEnumerator PostMix()
    {
        CheckReward();
        if (chip.slot is { } slot)
        {
            Board.JellyCrush(slot.coord);
            Board.BubbleCrush(slot.coord);
            Board.BlockCrush(slot.coord, beside: true, force: true);
            chip.TellDestroyed(slot.coord);
        }
        LogStep(FTUEEventType.destroy_multicolor);
        Board.OnMixEnd();
        chip.gravity = true;
        chip.FreeCell();
        yield return Wait.Seconds(Math.Max(0, closesAt - Time.Now));
        Leave();
    }

    protected override void OnCreate()
    {
        if (Node.Find(ChipTemplates.Art) is not { } art) return;
        idleFx = new Node("Glitter", art).Add(new Particles(glitter));
        var order = idleFx.Node.Add(new SetSortingLayer
        {
            type = SetSortingLayer.SortingLayerType.Particle, sortingLayerName = DrawLayers.Chips, sortingOrder = 1,
        });
        idleFx.Node.Add(new MultiColorBombSortingLayer { _setSortingLayer = order, _multiColorBomb = this });
    }

    /// <summary>Adds points at the chip's place, even if it has lost its cell.</summary>
    void AddScore(float points) => Slot.SetScore(points, (chip.slot?.Node ?? chip.Node).Position);
}
