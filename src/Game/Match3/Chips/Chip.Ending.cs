using System.Collections;

namespace Purlpaws;

public sealed partial class Chip
{
    /// <summary>How fast a chip shrinks away, in sizes a second.</summary>
    const float ShrinkSpeed = 6;

    bool hasToldDestroyed;

    /// <summary>No puff this time.</summary>
    public bool skipFx { get; set; }

    /// <summary>Its end, if nothing protects it; a net takes the hit instead.</summary>
    public void DestroyChip(object? sender = null)
    {
        SetGlow(false);
        if (!CanDestroy() || IsSavedByNet()) return;
        destroying = true;
        StartRoutine(End(sender));
    }

    /// <summary>Tells the level that the chip of that cell is destroyed; once in a chip's life.</summary>
    public void TellDestroyed(int2 coord)
    {
        if (hasToldDestroyed) return;
        hasToldDestroyed = true;
        Core.Map<SessionEventBus>(bus => bus.ChipDestroy(chipType, color, coord));
    }

    /// <summary>Leaves its cell, shrinks away and goes back to the pool, also when it is being destroyed.</summary>
    /// <param name="collection">It still counts for the goal.</param>
    public void HideChip(bool collection)
    {
        if (IsReleasing) return;
        destroying = true;
        if (!collection) canCollectTarget = false;
        ParentRemove();
        StartRoutine(ShrinkAway());
    }

    /// <summary>Its cell can be filled, and the board goes on, while the rest of its end is seen.</summary>
    public void FreeCell()
    {
        ParentRemove();
        busy = false;
        AllowGravity();
    }

    /// <summary>It was to be destroyed, but lives on.</summary>
    public void Stay() => destroying = willDestroy = false;

    /// <summary>Grows in from nothing.</summary>
    public void ShowChip(float duration, float delay = 0)
    {
        Node.LocalScale = Vector2.Zero;
        Node.ScaleTo(1, duration).After(delay);
    }

    /// <summary>The puff in its colour, when the chip has shrunk away.</summary>
    public void TrySpawnDestroyFx()
    {
        if (skipFx || color == ChipColor.Fish) return;
        skipFx = true;
        float speed = Match3SettingsProxy.ChipDestroySpeed;
        Core.Map<SessionAssistant>(session => session.DisableGravityForSecond(speed * 0.5f));

        var (place, tint) = (Node.Position, Types.GetChipColor(color).WithAlpha(0.7f));
        Tweens.After(speed * RandomSource.Shared.Range(0.22f, 0.34f), () => PoolManager.GetParticles("fx-chip-destroy", place, tint));
    }

    bool IsSavedByNet()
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
        yield return logic.Destroying(sender);
        if (destroying && cell is { } coord) TellDestroyed(coord);
        AllowGravity();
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
