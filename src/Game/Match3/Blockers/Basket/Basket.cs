namespace Purlpaws;

/// <summary>
/// Never goes: hits fill it, and when it runs over it throws chips of its colour on the board after the move and
/// begins anew. <c>Basket.Opening</c> has the throw.
/// </summary>
public sealed partial class Basket : IBlock, IReorderable
{
    public const int MaxLevels = 3;

    const int UsualAmount = 4;

    HitGuard hits;

    /// <summary>The basket takes hits. It doesn't while it waits to open, and while it opens.</summary>
    bool canCrush;

    static Basket() => Statics.OnReset(ResetStatics);

    /// <summary>Baskets that have run over and are not done with their throw; the board waits for them.</summary>
    public static int AboutToOpenCount { get; private set; }

    /// <summary>The full baskets that have yet to throw, in the order in which they ran over.</summary>
    public static List<Basket> OpeningList { get; } = new();

    /// <summary>How many chips a throw has.</summary>
    public int spawnAmount { get; private set; } = UsualAmount;

    public static void ResetStatics()
    {
        AboutToOpenCount = 0;
        OpeningList.Clear();
        randomDefined = false;
    }

    /// <summary>The <see cref="spawnAmount"/> of a basket as a level describes it.</summary>
    public static int GetSpawnAmount(LevelSpawnBlockData spawnData) =>
        spawnData.extraData is { type: ExtraDataType.SpawnAmount, value: var amount } ? amount : UsualAmount;

    public override void OnSpawn(LevelSpawnBlockData spawnData) => spawnAmount = GetSpawnAmount(spawnData);

    public override void Initialize()
    {
        canCrush = true;
        hits.Close();
        (art.SortingLayer, art.SortingOrder) = (DrawLayers.Chips, BlockerTemplates.ReorderableOrder);
        art.Skin = GetSkinName();
        PlayThenIdle("static_", level);
        Bus?.onGameAboutToEnd += OnGameAboutToEnd;
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        // Even a forced hit counts only once in an event.
        if (!canCrush || hits.IsClosed) return;
        // Birds leave it alone once the level is won.
        isTakenTarget = Session.reachedTheTarget;
        if (isTakenTarget) return;

        hits.Close();
        if (level >= MaxLevels)
        {
            RunOver();
            return;
        }
        level++;
        PlayThenIdle("use_", level - 1);
    }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation()
    {
        if (canCrush) PlayThenIdle("tap_", level);
        return false;
    }

    public void Reorder(int positionIndex) => art.SortingOrder -= positionIndex;

    public void SetLayer(string layerName) => art.SortingLayer = layerName;

    public string GetSkinName() =>
        color == ChipColor.Fish && Core.Get<FieldAssistant>()!.HasGoldenFish
            ? GoldenFishesSkeletonSwitcher.GoldenSkin
            : Types.ChipColorToName(color).ToLowerInvariant();

    protected override void OnDisable()
    {
        Bus?.onGameAboutToEnd -= OnGameAboutToEnd;
        OpeningList.Remove(this);
        StopCounting();
    }

    void RunOver()
    {
        level = 1;
        canCrush = false;
        isCounted = true;
        AboutToOpenCount++;
        OpeningList.Add(this);
        SetLayer(DrawLayers.SlotFront);
        art.Play("use_3_idle", loop: true);
    }

    void OnGameAboutToEnd()
    {
        if (OpeningList.Contains(this)) Open();
    }

    /// <summary>A clip of a stage, then the idle of the level that it has now.</summary>
    void PlayThenIdle(string prefix, int stage)
    {
        art.Play(prefix + stage);
        art.Queue("idle_" + level, loop: true);
    }
}
