using System.Collections;

namespace Purlpaws;

/// <summary>The pillow under a chip, one or two layers thick.</summary>
public sealed class Jelly : Component, IPoolObject, ICounterResetter
{
    /// <summary>Marks that lie on pillows have this drawing order or more, in the layer of the cells.</summary>
    public const int OrderAbove = 130;

    const int Score = 50, TargetScore = 1000;

    HitGuard hits;
    Skeleton art = null!;
    Slot slot = null!;

    /// <summary>How many layers the pillow still has.</summary>
    public int level { get; set; } = 1;

    /// <summary>Hits reach what lies under or over the chips of this cell.</summary>
    public static bool CanCrushOnSlot(Slot? slot) => slot is { hasBlock: false }
        && slot.chip is null or { isBlock: false, chipType: not (ChipType.Thimble or ChipType.ExtraMoves) };

    /// <summary>
    /// Finds the pillow's cell and shows its layers. Pillows further up lie on those below them, and in a row the left
    /// one on the right one.
    /// </summary>
    public void Initialize()
    {
        slot = Node.GetAbove<Slot>()!;
        // The largest board has 12 rows.
        art.SortingOrder = OrderAbove - 111 + 10 * slot.coord.y - slot.coord.x;
        ResetCounter();
        art.Play(level == 1 ? "pillow_static" : "pillow2_static");
    }

    /// <summary>Hits the pillow.</summary>
    public void JellyCrush()
    {
        AnalyticHelper.LogFtue(FTUEEventType.destroy_pillow);
        if (level < 1 || !hits.Pass() || !CanCrushOnSlot(slot)) return;
        level--;
        Core.Map<SessionEventBus>(bus => bus.JellyCrush(level == 0, slot.coord));
        if (level > 0) art.Play("pillow2_transform_to_pillow1");
        else StartRoutine(Burst());
    }

    /// <summary>The board event in which the pillow takes no more hits.</summary>
    public int birth => hits.lastEvent;

    /// <summary>Protects the pillow from further hits in this board event.</summary>
    public void ResetCounter() => hits.Close();

    protected override void OnCreate() => art = Node.GetBelow<Skeleton>()!;

    public void Release() => PoolManager.ReleaseOrDestroy(this);

    IEnumerator Burst()
    {
        AudioAssistant.Shot("JellyCrush");
        PoolManager.GetParticles("fx-destroy-pillow", Node.Position);
        yield return Wait.Seconds(art.PlayFor("pillow_destroy"));

        int points = LevelInPlay.Profile?.target == FieldTarget.Jelly ? TargetScore : Score;
        slot.SetScore(points * M3Helper.GetBonusMultiplier());
        slot.jelly = null;
        Release();
    }
}
