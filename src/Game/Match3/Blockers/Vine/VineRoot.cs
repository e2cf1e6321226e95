using System.Collections;

namespace Purlpaws;

/// <summary>
/// The pot that vines grow from: one piece after every move in which none was hurt. While any is out, a hit on the pot
/// costs it a piece; then one hit breaks the pot, and another takes it away.
/// </summary>
public sealed partial class VineRoot : IBlock
{
    public const int MaxLevels = 2;

    HitGuard hits;

    static VineRoot() => Statics.OnReset(ResetStatics);

    /// <summary>All roots, in the order in which they were made.</summary>
    public static List<VineRoot> all { get; } = new();

    /// <summary>The session's <c>swapEvent</c> at the last hit on a vine or a pot, or at their last turn.</summary>
    public static int lastVineCrush { get; set; }

    /// <summary>The shoots between the pot and its vines, for each straight side.</summary>
    public required IReadOnlyDictionary<Side, Skeleton> stems { get; init; }

    /// <summary>The cells of all pieces that belong to the root, section after section.</summary>
    public int2[] allVineCoords { get; private set; } = [];

    public List<Vine.Section> sections { get; } = new();

    /// <summary>How many pieces belong to the root, grown or not.</summary>
    public int totalVinesAtStart { get; private set; }

    public int2 coord => slot.coord;

    public static void ResetStatics() => all.Clear();

    /// <summary>The vines' turn after a move: one piece of one pot grows. False if none can.</summary>
    public static bool Grow()
    {
        var validRoots = all.FindAll(static root =>
            root.level > 1 && !root.hits.IsClosed && root.sections.Exists(static section => section.CanGrow()));
        if (validRoots.Count == 0) return false;

        var growable = validRoots.GetRandomElement(null!).sections.FindAll(static section => section.CanGrow());
        growable.GetRandomElement(null!).Grow();
        return true;
    }

    public override void OnSpawn(LevelSpawnBlockData spawnData) => allVineCoords = [.. spawnData.coords];

    public override void Initialize()
    {
        BeginLife();
        hits.Close();
        all.Add(this);
        foreach (var stem in stems.Values) stem.Enabled = false;
        art.Play(level > 1 ? "pot_empty_static" : "pot_broken_static");
        Bus?.onMultiBlockerInitReady += OnMultiBlockerInitReady;
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        // Even a forced hit counts only once in an event.
        if (isLeaving || !hits.Pass()) return;
        isTakenTarget = false;
        lastVineCrush = Session.swapEvent;
        if (level == MaxLevels && LongestSection() is { } section) section.Cease();
        else DamageRoot(totalCrush: false);
    }

    public override void TotalCrush(Action? onComplete)
    {
        if (!isLeaving)
        {
            for (int i = sections.Count - 1; i >= 0; i--) sections[i].CeaseDownTo(0);
            Session.totalObstaclesKilled += level - 1;
            level = 1;
            DamageRoot(totalCrush: true);
        }
        onComplete.SafeInvoke();
    }

    public override bool AllowsActivation() => false;

    /// <summary>Notes that a vine has taken the hit of this board event in place of the root.</summary>
    internal void MarkHit() => hits.Close();

    /// <summary>Shows the shoot of a side, as long as the pot is whole.</summary>
    internal void PlayStem(Side side, Vine.AnimType animType)
    {
        if (level < MaxLevels || !stems.TryGetValue(side, out var stem)) return;
        stem.Enabled = true;
        stem.Play(ClipOfStem(side, animType));
    }

    protected override void OnDisable()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        all.Remove(this);
        sections.Clear();
        totalVinesAtStart = 0;
    }

    void OnMultiBlockerInitReady()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        var vines = allVineCoords.Select(static coord => Slot.GetSlot(coord)?.block).OfType<Vine>();
        foreach (var run in vines.GroupBy(static vine => vine.currentSide))
        {
            var section = new Vine.Section(this, [.. run]);
            sections.Add(section);
            totalVinesAtStart += section.vines.Count;
            PlayStem(section.side, Vine.AnimType.Grow);
            section.DoGrowOnStart();
        }
    }

    /// <summary>
    /// The longest vine; of equally long ones, that whose tip comes first on the board. Null if no vine is out.
    /// </summary>
    Vine.Section? LongestSection() => sections.Where(static section => section.Tip != null)
        .MinBy(static section => (-section.activeVinesCount, section.Tip!.slot.index));

    void DamageRoot(bool totalCrush)
    {
        level--;
        Session.totalObstaclesKilled++;
        foreach (var (side, stem) in stems)
            if (stem.Enabled && (level > 0 || totalCrush)) stem.Play(ClipOfStem(side, Vine.AnimType.Ceasing));
        if (level < 1)
        {
            StartRoutine(Shatter(totalCrush));
            return;
        }
        art.Play("pot_empty_to_broken");
        art.Queue("pot_broken_static");
        AudioAssistant.Shot("vine_destroy_leaf");
    }

    IEnumerator Shatter(bool totalCrush)
    {
        isLeaving = true;
        AddScore(ProjectParameters.ScoreForVineRoot);
        ClearSlot();
        if (totalCrush ? this.SpawnToChip() : this.SpawnBomb()) slot.chip?.ShowChip(0.35f);
        SlotGravity.Reshading();
        Session.GetMovementID();

        PoolManager.GetParticles("fx-shatter-pot", Node.Position);
        AudioAssistant.Shot("vine_crack_pot");
        yield return Wait.Seconds(art.PlayFor("pot_broken_destroy"));
        Release();
    }

    static string ClipOfStem(Side side, Vine.AnimType animType) =>
        $"plant_root_{Vine.NamePartOf(side)}{Vine.SuffixOf(animType)}";
}
