namespace Purlpaws;

/// <summary>
/// One cell of a straight needle. Hits charge it from the eye to the tip, two for each cell; full, it blasts along and
/// across itself (<c>ChargedNeedle.Discharge</c>). The root takes all hits, and every part's level is the number of
/// hits that are still missing.
/// </summary>
public sealed partial class ChargedNeedle : IBlock
{
    public const int HitsPerCell = 2;

    readonly List<ChargedNeedle> _needles = new();
    ChargedNeedle? root;
    HitGuard hits;
    SideBit _side;
    string _animStartName = "";

    /// <summary>The level at which this part begins to charge.</summary>
    int _chargeIndex;

    /// <summary>Carries the figure, which points downwards, and turns it along the needle.</summary>
    public required Node _artHolder { get; init; }

    public bool isRoot { get; private set; }
    public int2 rootCoord { get; private set; }

    /// <summary>Only on the root: all cells, from the eye to the tip.</summary>
    public List<int2> coords { get; } = new();

    /// <summary>The place of this part in <see cref="coords"/>.</summary>
    public int multiblockIndex { get; private set; }

    /// <summary>How full this part is: up to 0 empty, 1 half, from 2 on full.</summary>
    int ChargeState => _chargeIndex - level;

    public override void OnSpawn(LevelSpawnBlockData spawnData)
    {
        rootCoord = spawnData.rootCoord;
        isRoot = rootCoord == slot.coord;
        if (isRoot) coords.AddRange(spawnData.coords);
    }

    public override void Initialize()
    {
        // Unlike other obstacles it can be hit in the board event that has uncovered it.
        (isLeaving, hits) = (false, default);
        art.Initialize();
        Bus?.onMultiBlockerInitReady += OnMultiBlockerInitReady;
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (!isRoot)
        {
            root?.BlockCrush(force, args);
        }
        else if (!isLeaving && hits.Pass())
        {
            isTakenTarget = false;
            TakeDamage(1, totalCrush: false);
        }
    }

    public override void TotalCrush(Action? onComplete)
    {
        if (root == null)
        {
            onComplete.SafeInvoke();
            return;
        }
        root.CallWhenGone(onComplete);
        if (!root.isLeaving) root.TakeDamage(root.level, totalCrush: true);
    }

    public override bool AllowsActivation()
    {
        if (root == null) return false;
        foreach (var part in root._needles)
            if (part.ChargeState <= 0) part.Play("empty_tap");
        AudioAssistant.Shot("needle_tap");
        return false;
    }

    protected override void OnDisable()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        (isRoot, root) = (false, null);
        coords.Clear();
        _needles.Clear();
    }

    void OnMultiBlockerInitReady()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        if (PartAt<ChargedNeedle>(Slot.GetSlot(rootCoord)) is not { coords: [_, ..] cells } found) return;
        root = found;
        FindPlace(cells);
        art.Queue($"{_animStartName}_{(ChargeState <= 0 ? "empty" : "static_" + Math.Min(ChargeState, HitsPerCell))}");
        if (!isRoot) return;

        _needles.AddRange(coords.Select(static coord => PartAt<ChargedNeedle>(Slot.GetSlot(coord)))
            .OfType<ChargedNeedle>());
        for (int i = 0; i < _needles.Count; i++)
            _needles[i].art.SortingOrder = BlockerTemplates.SortingOrder + _needles.Count - i;
    }

    void FindPlace(List<int2> cells)
    {
        multiblockIndex = cells.IndexOf(slot.coord);
        _side = BlockHelper.GetMultiblockerPathSides(type, cells);
        _chargeIndex = HitsPerCell * (cells.Count - multiblockIndex);
        _animStartName = multiblockIndex == 0 ? "top" : multiblockIndex == cells.Count - 1 ? "down" : "middle";

        var looking = M3Helper.GetLookingSide(cells);
        _artHolder.LocalRotation = looking.SideToAngle() + 90;
        // Mirrored, the light stays at the upper left.
        _artHolder.LocalScale = new Vector2(looking is Side.Top or Side.Right ? -1 : 1, 1);
    }

    void TakeDamage(int damage, bool totalCrush)
    {
        Session.totalObstaclesKilled += Math.Min(damage, level);
        foreach (var part in _needles)
        {
            part.level -= damage;
            if (part.ChargeState is 1 or 2) part.Play("charge_" + part.ChargeState);
        }

        float score = damage * ProjectParameters.ScoreForChargedNeedlePart;
        isLeaving = level < 1;
        AudioAssistant.Shot(isLeaving ? "needle_full_charge" : "needle_charge");
        if (isLeaving)
        {
            StartRoutine(Discharge(totalCrush));
            score += ProjectParameters.ScoreForChargedNeedle;
        }
        AddScore(score);
    }

    void Play(string state, int track = 0) => art.Play($"{_animStartName}_{state}", track: track);
}
