using System.Collections;
using Sorrel.M3Helpers;

namespace Purlpaws;

/// <summary>A special that blasts along straight arms. See <c>LineBomb.Mixes</c> for what it does with others, and
/// <c>LineBomb.Prediction</c> for what it would strike.</summary>
public abstract partial class LineBomb : IBomb, IDistantBomb, IMixingLogic
{
    const float PushTime = 0.5f, PushRadius = 864, PushForce = 0.5f;

    /// <summary>The chips above wait until the blast has been seen.</summary>
    const float Hold = 0.2f;

    /// <summary>How fast the light runs along an arm.</summary>
    const float NextCell = 0.02f;

    protected static readonly Side[] allArms = [Side.Left, Side.Right, Side.Top, Side.Bottom];

    /// <summary>Where its arms go.</summary>
    public abstract Side[] sides { get; }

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

    public void DistantExplode(int2 coord)
    {
        if (Slot.GetSlot(coord) is { } slot) StartRoutine(ExplodeAt(slot));
        else chip.Release();
    }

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
        Core.Map<SessionEventBus>(static bus => bus.GameScreenEvent(GameScreenEventType.UseSpecialChip));
        chip.SetRenderersLayer("GameUITop", 1);
        chip.animator?.Play("JumpStart");
    }

    /// <summary>All arms at once, and the end of this chip.</summary>
    IEnumerator Blast(int2 coord)
    {
        yield return null;
        var color = Types.GetChipColor(chip.color);
        float seconds = chip.animator.PlayFor("Destroying");
        M3PowerupHelper.SpawnBumps(sides, color, chip.Node.Position);
        AudioAssistant.Shot("CrossBombCrush");
        M3PowerupHelper.DestroyEntries(sides, chip, ParamsFor(coord, PushTime, ChipColor.None), LightOf(NextCell));
        chip.ParentRemove();

        float hold = Hold * Match3SettingsProxy.MultichipMatchSpeedKoef;
        yield return Wait.Seconds(hold);
        chip.AllowGravity();
        yield return Wait.Seconds(MathF.Max(0, seconds - hold));
        LogStep(FTUEEventType.destroy_button);
        Leave();
    }

    ChipCrushParams ParamsFor(int2 coord, float pushTime, ChipColor extraColor) =>
        new(coord, chip.color, extraColor, pushTime, PushRadius, PushForce, chip.Node.Position);
}

/// <summary>The button: blasts its row and its column.</summary>
public sealed class CrossBomb : LineBomb
{
    public override Side[] sides => allArms;
    public override ChipType GetChipType() => ChipType.CrossBomb;
}

/// <summary>Blasts its row.</summary>
public sealed class HorBomb : LineBomb
{
    static readonly Side[] row = [Side.Left, Side.Right];
    public override Side[] sides => row;
    public override ChipType GetChipType() => ChipType.HorBomb;
}

/// <summary>Blasts its column.</summary>
public sealed class VertBomb : LineBomb
{
    static readonly Side[] column = [Side.Top, Side.Bottom];
    public override Side[] sides => column;
    public override ChipType GetChipType() => ChipType.VertBomb;
}
