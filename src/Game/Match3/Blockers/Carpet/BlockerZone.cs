using System.Collections;

namespace Purlpaws;

/// <summary>
/// One cell of a carpet. It takes no hits: chips of its colour, collected anywhere, fill it (<c>BlockerZone.Fill</c>),
/// and when there are enough it leaves. One cell, the root, counts for all. <c>BlockerZone.Edges</c> hems it.
/// </summary>
public sealed partial class BlockerZone : IBlock
{
    public const BlockType Type = BlockType.BlockerZone;
    public const int MaxChipsCount = 99;

    const float _destroyScale = 0, _destroyDuration = 0.35f;

    const int LiftedBy = BlockerTemplates.LeavingOrder - BlockerTemplates.SortingOrder;

    static readonly List<BlockerZone> roots = new();

    bool _allChipsCollected, isLastCrushStarted;

    static BlockerZone() => Statics.OnReset(ResetStatics);

    /// <summary>Raised whenever <see cref="isRoot"/> is set.</summary>
    public event Action? OnRootChanged;

    /// <summary>The roots of the board, until they are released.</summary>
    public static IReadOnlyList<BlockerZone> Roots => roots;
    public static int RootsCount => roots.Count;

    /// <summary>Shows on the root which chips it wants.</summary>
    public required Skeleton tag { get; init; }

    public ChipColor zoneColor { get; private set; } = ChipColor.None;
    public int chipsCount { get; private set; }

    /// <summary>Only on the root: how many chips the carpet has got so far.</summary>
    public int collectedColor { get; private set; }

    public int2 rootCoord { get; private set; } = int2.Null;
    public BlockerZone? root { get; private set; }

    /// <summary>Only on the root: all cells of the carpet. Empty on the others.</summary>
    public List<int2> coords { get; private set; } = [];
    public BlockerZone[] zone { get; private set; } = [];

    public bool isRoot
    {
        get;
        private set
        {
            field = value;
            OnRootChanged?.Invoke();
        }
    }

    public static void ResetStatics() => roots.Clear();

    public void Setup(BlockerZoneSettings settings)
    {
        (chipsCount, zoneColor, rootCoord) = (settings.chipsCount, settings.color, settings.rootCoord);
        coords = [.. settings.coords ?? []];
        isRoot = settings.isRoot;
    }

    public override void OnSpawn(LevelSpawnBlockData spawnData)
    {
        level = 1;
        Setup(new BlockerZoneSettings(spawnData.rootCoord == slot.coord, spawnData.rootCoord, color)
        {
            chipsCount = spawnData.blockIdentity.level, coords = spawnData.coords,
        });
    }

    public override void Initialize()
    {
        isLeaving = false;
        // No special is to aim at it.
        isTakenTarget = true;
        Session.totalObstaclesMade += coords.Count;
        Bus?.onMultiBlockerInitReady += OnMultiBlockerInitReady;
        tag.Node.Active = isRoot;
        if (!isRoot) return;
        Session.onColorCollected += OnColorCollected;
        roots.Add(this);
    }

    public override void BlockCrush(bool force, BlockCrushParams args) { }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation() => false;

    public override void Release()
    {
        // Without one of its cells the carpet must not go on counting.
        if (root != this && root is { isRoot: true, IsOnSlot: true }) root.Release();
        if (IsOnSlot) ClearSlot();
        Setup(new BlockerZoneSettings(isRoot: false, int2.Null, ChipColor.None));
        (root, zone, collectedColor) = (null, [], 0);
        _allChipsCollected = isLastCrushStarted = false;
        ResetFill();
        art.Initialize();
        base.Release();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        art.EventReached += OnAnimationEvent;
    }

    protected override void OnDisable()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        if (roots.Remove(this)) Core.GetOrDefault<SessionAssistant>()?.onColorCollected -= OnColorCollected;
    }

    void OnMultiBlockerInitReady()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        CacheBlockerZones();
        if (isRoot) LinkRows();
        SetupAnimations();
        art.Skin = tag.Skin = zoneColor.ToString().ToLowerInvariant();
    }

    void CacheBlockerZones()
    {
        root = PartAt<BlockerZone>(Slot.GetSlot(rootCoord));
        zone = [.. coords.Select(static coord => PartAt<BlockerZone>(Slot.GetSlot(coord))).OfType<BlockerZone>()];
    }

    void OnColorCollected(ChipType chipType, ChipColor collected, int count)
    {
        if (isLeaving || collected != zoneColor || zone.Length == 0) return;
        collectedColor += count;
        UpdateFillVisual(count);
        if (count > 0) tag.Play("collect");
        AudioAssistant.Shot("blocker_zone_fill");
        if (collectedColor >= chipsCount) OnColorFullyCollected();
    }

    void OnColorFullyCollected()
    {
        _allChipsCollected = true;
        foreach (var cell in zone) cell.Explode();
        foreach (var cell in zone) cell.Spawn();
        this.FinishedCrush();
        Session.totalObstaclesMade -= zone.Length;
        SlotGravity.Reshading();
        TryLastCrush();
    }

    void Explode()
    {
        if (isLeaving) return;
        isLeaving = true;
        ClearSlot();
        // Obstacles that lay under the carpet are on their cells already, and show when it is gone.
        art.SortingOrder += LiftedBy;
        tag.SortingOrder += LiftedBy;
        if (isRoot) BlockGravity();
    }

    void Spawn()
    {
        if (this.SpawnBomb(notify: true, isDone: false))
            slot.chip?.ShowChip(ShowTime, _allZonesAnimationsFilled ? 0.05f : 0.45f);
    }

    void TryLastCrush()
    {
        if (!_allChipsCollected || !_allZonesAnimationsFilled || isLastCrushStarted) return;
        isLastCrushStarted = true;
        StartRoutine(LastCrushRoutine());
    }

    IEnumerator LastCrushRoutine()
    {
        foreach (var cell in zone)
        {
            PoolManager.GetParticles("fx-blockerzone-destroy", cell.Node.Position, Types.GetChipColor(zoneColor));
            cell.Node.ScaleTo(_destroyScale, _destroyDuration).WithEase(Ease.InBack);
        }
        AllowGravity();
        Session.GetMovementID();
        yield return Wait.Seconds(_destroyDuration);

        AudioAssistant.Shot("blocker_zone_destroy");
        foreach (var cell in zone) cell.Release();
    }
}

/// <summary>All that a cell of a carpet has to know; only the root has <see cref="coords"/>.</summary>
public sealed record BlockerZoneSettings(bool isRoot, int2 rootCoord, ChipColor color)
{
    public int chipsCount { get; init; }
    public List<int2>? coords { get; init; } = isRoot ? [] : null;
}
