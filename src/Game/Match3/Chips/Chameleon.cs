using System.Collections;

namespace Purlpaws;

/// <summary>A chip that can change its colour where it lies: the old one fades over the new one.</summary>
public sealed class Chameleon : Component, IChipLogic, IDynamicColor, IPoolObject
{
    const float FadeTime = 0.5f, FadeDelay = 0.1f;

    static readonly HashSet<Chameleon> inPlay = new();

    static Chameleon() => Statics.OnReset(inPlay.Clear);

    /// <summary>How many chameleons are in play.</summary>
    public static int ActiveCount => inPlay.Count;

    /// <summary>Shows the colour that goes.</summary>
    public required Skeleton oldArt { get; init; }

    /// <summary>The effects of a chameleon that bursts, by its colour.</summary>
    public IReadOnlyList<ChameleonCrush> crushEffects { get; init; } = [];

    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.None;
    public int GetPotencial() => 1;

    Skeleton art => chip.animator!.skeleton;

    /// <summary>The chip has the colour at once; what is seen follows.</summary>
    public void SetColor(ChipColor color, bool animate)
    {
        var old = Chip.IsColored(chip.color) && chip.color != ChipColor.Random ? chip.color : color;
        chip.color = color;
        Tweens.Kill(art);
        Tweens.Kill(oldArt);
        art.Skin = Types.ChipColorToName(color);
        art.Alpha = animate ? 0 : 1;
        oldArt.Alpha = animate ? 1 : 0;
        if (!animate) return;

        AudioAssistant.Shot("chameleon_turn");
        oldArt.Skin = Types.ChipColorToName(old);
        oldArt.FadeTo(0, FadeTime);
        art.FadeTo(1, FadeTime).After(FadeDelay);
    }

    public IEnumerator Destroying(object? sender)
    {
        chip.busy = true;
        chip.animator?.Play("Destroying");
        if (Core.Get<SessionAssistant>()!.currentState != SessionAssistant.State.BonusGame)
            AnalyticHelper.LogFtue(FTUEEventType.destroy_nightlight_chip);
        yield return Wait.Seconds(0.05f);

        foreach (var (color, effect) in crushEffects)
            if (color == chip.color) PoolManager.GetParticles(effect, Node.Position);
        StartRoutine(chip.CollectAndDestroyChip(1));
        chip.FreeCell();
    }

    public void OnGet()
    {
        inPlay.Add(this);
        oldArt.Alpha = 0;
    }

    public void Release() => inPlay.Remove(this);

    protected override void OnDestroy() => Release();
}

public readonly record struct ChameleonCrush(ChipColor color, string effect);
