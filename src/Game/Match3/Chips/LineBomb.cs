using System.Collections;

namespace Purlpaws;

/// <summary>A special that blasts along straight arms. See <c>LineBomb.Prediction</c> for what it would strike.</summary>
public abstract partial class LineBomb : IBomb, IDistantBomb, IMixingLogic
{
    /// <summary>Where its arms go.</summary>
    public abstract Side[] sides { get; }

    public override int GetPotencial() => Slot.AllWidth + Slot.AllHeight - 1;
    public override IEnumerator Destroying(object? sender) => throw new NotImplementedException();
    public void DistantExplode(int2 coord) => throw new NotImplementedException();
    public void Mix(MixFunction function, Chip secondary) => throw new NotImplementedException();
}

/// <summary>The button: blasts its row and its column.</summary>
public sealed class CrossBomb : LineBomb
{
    static readonly Side[] cross = [Side.Left, Side.Right, Side.Top, Side.Bottom];
    public override Side[] sides => cross;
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
