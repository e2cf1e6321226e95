using System.Collections;

namespace Purlpaws;

/// <summary>
/// A special that blasts along straight arms: the <see cref="CrossBomb"/>, or a <see cref="SingleLineBomb"/>. See
/// <c>LineBomb.Mixes</c> for what their mixes have in common, and <c>LineBomb.Prediction</c> for what one would strike.
/// </summary>
public abstract partial class LineBomb : IBomb, IDistantBomb, IMixingLogic
{
    protected const float PushTime = 0.5f;
    const float PushRadius = 864, PushForce = 0.5f;

    /// <summary>The chips above wait until the blast has been seen.</summary>
    protected const float Hold = 0.2f;

    /// <summary>How fast the light runs along an arm.</summary>
    protected const float NextCell = 0.02f;

    protected static readonly Side[] allArms = [Side.Left, Side.Right, Side.Top, Side.Bottom];

    /// <summary>The directions of the blast's arms.</summary>
    public abstract Side[] sides { get; }

    /// <summary>The template of an effect that it shows when it fires, if it has one.</summary>
    protected virtual string? crushPrefab => null;

    /// <summary>Seconds after the strike in which nothing falls.</summary>
    protected abstract float GravityHoldTime { get; }

    protected override string CreationSound => "CreateCrossBomb";

    public override int GetPotencial() => Slot.AllWidth + Slot.AllHeight - 1;

    public override IEnumerator Destroying(object? sender)
    {
        if (Survives()) yield break;
        var slot = chip.slot ?? M3Helper.GetSlotFromPosition(chip.Node.Position);
        if (chip.slot != null) chip.Node.LocalPosition = Vector2.Zero;
        if (slot != null) chip.TellDestroyed(slot.coord);
        Ignite();
        yield return Blast(slot?.coord ?? int2.Null);
    }

    public void DistantExplode(int2 coord) => GoOffAt(coord, ExplodeAt);

    /// <summary>Hits all that the arms reach from a cell.</summary>
    protected abstract void StrikeArms(ChipCrushParams crushParams);

    IEnumerator ExplodeAt(Slot slot)
    {
        chip.Node.Position = slot.Node.Position;
        Ignite();
        Board.JellyCrush(slot.coord);
        Board.BubbleCrush(slot.coord);
        var color = slot.chip?.color ?? ChipColor.None;
        slot.chip?.DestroyChip();
        Board.BlockCrush(slot.coord, beside: false, byUser: true, color: color);
        yield return Blast(slot.coord);
    }

    void Ignite()
    {
        chip.busy = chip.destroying = true;
        chip.BlockGravity();
        if (crushPrefab != null) ShowEffect(crushPrefab, chip.Node.Position);
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.UseSpecialChip));
        chip.SetRenderersLayer(DrawLayers.GameUITop, 1);
        chip.animator?.Play("JumpStart");
    }

    /// <summary>All arms at once, and the end of this chip.</summary>
    IEnumerator Blast(int2 coord)
    {
        yield return null;
        float seconds = chip.animator.PlayFor("Destroying");
        AudioAssistant.Shot("CrossBombCrush");
        StrikeArms(ParamsFor(coord, PushTime, ChipColor.None));
        chip.ParentRemove();

        float hold = GravityHoldTime;
        yield return Wait.Seconds(hold);
        chip.AllowGravity();
        yield return Wait.Seconds(MathF.Max(0, seconds - hold));
        LogStep(FTUEEventType.destroy_button);
        Leave();
    }

    /// <summary>A new effect in this chip's colour. It removes itself, at the latest with the board.</summary>
    protected Node? ShowEffect(string template, Vector2 position)
    {
        var effect = ContentAssistant.GetItem(template, Slot.flights);
        effect?.Position = position;
        effect?.Get<CrossBumpColorizer>()?.Colorize(chip.color);
        return effect;
    }

    ChipCrushParams ParamsFor(int2 coord, float pushTime, ChipColor extraColor) =>
        new(coord, chip.color, extraColor, pushTime, PushRadius, PushForce, chip.Node.Position);
}
