using System.Collections;

namespace Purlpaws;

/// <summary>Holds a chip in place and takes the hits that are meant for it.</summary>
public sealed class Net : IBlock
{
    const int Score = 100;

    /// <summary>What will stand here when the net is gone, to be seen under it: an obstacle, or a chip that has one in
    /// it.</summary>
    IBlock? dummyBlock;
    Chip? dummyChip;

    Chip? savedChip;

    public override void Initialize()
    {
        art.Play($"static_{level}");
        BeginLife();
        PreviewSpawnObjects();
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (!TakeHit(force)) return;
        AudioAssistant.Shot("net_removed");
        if (level > 1)
        {
            level--;
            ResetChipMarks();
            art.PlayFor("transform_2_to_1", GetAnimSpeed());
            return;
        }
        Free(totalCrush: false);
        TellHit(isGone: true);
        StartRoutine(SaveChip());
        StartRoutine(FallApart("destroy"));
    }

    public override void TotalCrush(Action? onComplete)
    {
        CallWhenGone(onComplete);
        if (isLeaving) return;
        AudioAssistant.Shot("net_removed");
        Session.totalObstaclesKilled += level;
        Free(totalCrush: true);
        TellHit(isGone: true);
        StartRoutine(FallApart(level == 1 ? "destroy" : "destroy_2"));
    }

    public override bool AllowsActivation()
    {
        if (!isLeaving) art.Play($"press_{level}");
        return false;
    }

    /// <summary>A freed chip is safe for one more frame; this ends it early.</summary>
    public void UnlockChipDestruction()
    {
        if (savedChip != null) savedChip.destroyable = true;
        savedChip = null;
    }

    public override void Release()
    {
        UnlockChipDestruction();
        RemoveDummyBlock();
        base.Release();
    }

    void Free(bool totalCrush)
    {
        isLeaving = true;
        AddScore(Score);
        slot.block = null;
        RemoveDummyBlock();
        ResetChipMarks();
        ChipUnlock();
        if (totalCrush) this.SpawnToChip();
        else this.SpawnBomb();
        SlotGravity.Reshading();
    }

    /// <summary>The hit was meant for the chip; it stays as if nothing had been.</summary>
    void ResetChipMarks()
    {
        if (slot.chip is not { } chip) return;
        (chip.logic as ICounterResetter)?.ResetCounter();
        chip.willDestroy = chip.busy = chip.movedByPlayer = chip.autoMatch = false;
    }

    /// <summary>Protects the chip for this frame, in which whatever tore the net would strike it, too.</summary>
    IEnumerator SaveChip()
    {
        if (slot.chip is not { destroyable: true } chip) yield break;
        savedChip = chip;
        chip.destroyable = false;
        yield return null;
        UnlockChipDestruction();
    }

    /// <summary>The chip falls when half of the net is gone.</summary>
    IEnumerator FallApart(string clip)
    {
        float seconds = art.PlayFor(clip, GetAnimSpeed());
        PoolManager.GetParticles("fx-tear-net", Node.Position);
        BlockGravity();
        yield return Wait.Seconds(seconds / 2);
        AllowGravity();
        yield return Wait.Seconds(seconds / 2);
        Leave();
    }

    static float GetAnimSpeed() =>
        MathF.Min(Match3SettingsProxy.BlockAnimSpeed, ProjectParameters.AnimationTimescaleKoef);

    void PreviewSpawnObjects()
    {
        if (spawns is not [{ spawnBlock: true } next, ..]) return;
        var preview = next.GetClone();
        preview.spawnParams &= ~SpawnParams.Chip;
        dummyBlock = SpawnForShow(preview);
        if (preview.isChipBlock && slot.chip is { isBlock: true } chip) dummyChip = chip;
    }

    void RemoveDummyBlock()
    {
        dummyBlock?.Release();
        dummyChip?.Release();
        dummyBlock = null;
        dummyChip = null;
    }
}
