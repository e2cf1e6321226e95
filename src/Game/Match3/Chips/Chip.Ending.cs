using System.Collections;

namespace Purlpaws;

public sealed partial class Chip
{
    /// <summary>How fast a chip shrinks away: the length of its scale loses so much in a second.</summary>
    const float ShrinkSpeed = 4.9f;

    bool hasToldDestroyed;

    /// <summary>The chip leaves no puff this time.</summary>
    public bool skipFx { get; set; }

    /// <summary>The pet or a pin hits the chip: it bursts on the spot, without gathering itself first.</summary>
    public bool BurstsAtOnce { get; set; }

    /// <summary>Destroys the chip, if nothing protects it. A net takes the hit instead.</summary>
    public void DestroyChip(object? sender = null)
    {
        SetGlow(false);
        if (!CanDestroy() || StrikeCover()) return;
        // A firework has taken it from under the moth that has just left.
        if (destroying) return;
        destroying = true;
        StartRoutine(End(sender));
    }

    /// <summary>Tells the level that the chip of that cell is destroyed; once in a chip's life.</summary>
    /// <param name="asColor">What listeners hear in place of its own colour.</param>
    public void TellDestroyed(int2 coord, ChipColor? asColor = null)
    {
        if (hasToldDestroyed) return;
        hasToldDestroyed = true;
        Core.Map<SessionEventBus>(bus => bus.ChipDestroy(chipType, asColor ?? color, coord));
    }

    /// <summary>
    /// Takes the chip off its cell, and returns it to the pool when it has shrunk away. Also works while it is being
    /// destroyed.
    /// </summary>
    /// <param name="collection">A special still counts for the goal.</param>
    public void HideChip(bool collection)
    {
        if (IsReleasing) return;
        destroying = true;
        if (!collection) canCollectTarget = false;
        ParentRemove();
        StartRoutine(ShrinkAway());
    }

    /// <summary>Lets the chip shrink away without ending it. The caller has to see to its end.</summary>
    public void Minimize() => StartRoutine(Shrink());

    /// <summary>Lets the cell be filled and the board go on while the rest of the chip's end is still seen.</summary>
    public void FreeCell()
    {
        ParentRemove();
        busy = false;
        AllowGravity();
    }

    /// <summary>Calls off the destruction of the chip.</summary>
    public void Stay() => destroying = willDestroy = false;

    /// <summary>Grows in from nothing.</summary>
    public void ShowChip(float duration, float delay = 0)
    {
        Node.LocalScale = Vector2.Zero;
        Node.ScaleTo(1, duration).After(delay);
    }

    /// <summary>Shows a puff in the chip's colour when the chip has shrunk away.</summary>
    public void TrySpawnDestroyFx()
    {
        if (skipFx || color == ChipColor.Fish) return;
        skipFx = true;
        float speed = Match3SettingsProxy.ChipDestroySpeed;
        Core.Map<SessionAssistant>(session => session.DisableGravityForSecond(speed * 0.5f));

        var place = Node.Position;
        float delay = speed * RandomSource.Shared.Range(0.22f, 0.34f);
        if (BurstsAtOnce) delay = 0;
        if (chipType == ChipType.SimpleChip && ChipBursts.Show(color, place, delay)) return;
        // Chips that aren't plain turn to dust.
        var dust = Types.GetChipColor(IsColored(color) ? color : ChipColor.None).WithAlpha(0.7f);
        Slot.CallLater(delay, () => PoolManager.GetParticles("fx-chip-destroy", place, dust));
    }

    /// <summary>Ends the chip because another one has taken its cell.</summary>
    void EndWithoutCell()
    {
        skipFx = true;
        // The other kinds do something to their cell when they go; and a special may be too young to go off.
        if (chipType == ChipType.SimpleChip || IsPowerupOrMulti(chipType)) DestroyChip();
        if (!destroying) HideChip(collection: false);
    }

    /// <summary>Gives a net or a moth over the chip its hit.</summary>
    /// <returns>Whether that was a net, which saves the chip.</returns>
    bool StrikeCover()
    {
        if (chipType is ChipType.Thimble or ChipType.ExtraMoves || slot?.block is not { } block) return false;
        bool isNet = block.type == BlockType.Net;
        if (isNet || block.type == BlockType.Branch) block.BlockCrush(force: false, BlockCrushParams.None);
        if (isNet) willDestroy = busy = false;
        return isNet;
    }

    IEnumerator End(object? sender)
    {
        StopFlashing();
        var cell = slot?.coord;
        BlockGravity();
        // On its own, so that a fault in it doesn't keep the board waiting for ever.
        yield return StartRoutine(logic.Destroying(sender));
        if (destroying && cell is { } coord) TellDestroyed(coord);
        AllowGravity();
        if (destroying && slot != null) HideChip(collection: false);
    }

    IEnumerator ShrinkAway()
    {
        yield return Shrink();
        Release();
    }

    IEnumerator Shrink()
    {
        while (Node.LocalScale.X > 0)
        {
            float size = Node.LocalScale.Length();
            float left = size - ShrinkSpeed * Match3SettingsProxy.AnimationSpeed * Time.Delta;
            Node.LocalScale = left > 0 ? Node.LocalScale * (left / size) : Vector2.Zero;
            yield return null;
        }
    }
}
