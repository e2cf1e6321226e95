/*
 * Runs an egg that loses one level a hit and, at level 0, frees what its spawns hold. A frame
 * after Initialize, SpawnDummyChip makes a look-alike of the first spawn entry, takes its chip off
 * the slot and hangs it on the egg, hidden while the level is above 1. BlockCrush and TotalCrush
 * both end in Hatch, which removes the look-alike before the real content is spawned. Release also
 * clears the look-alike and the nest, whether or not the egg has hatched.
 */
using System.Collections;
using System.Globalization;

namespace Purlpaws;

/// <summary>Cracks hit by hit and shows, then frees, what is in it.</summary>
public sealed class Egg : IBlock, IReorderable
{
    const int MostLevels = 5;

    /// <summary>The chip that is seen in the egg once it is open enough.</summary>
    Chip? dummyChip;
    IBlock? dummyBlock;

    /// <summary>Eggs with a chick lie in one.</summary>
    Nest? nest;

    bool isTargetEgg;
    int initialSortOrder;

    /// <summary>
    /// Each call lowers the order from where it stands, so positions 1 and then 2 leave it 3 below
    /// the start, until Release restores it.
    /// </summary>
    public void Reorder(int positionIndex)
    {
        art.SortingOrder -= positionIndex;
        nest?.LieAround(art);
    }

    public override void Initialize()
    {
        isTargetEgg = spawns.Exists(static entry => entry.spawnChipIdentity.type == ChipType.Chick);
        PlayAnimForLevel("egg_level_{0}_static", level);
        nest = isTargetEgg ? ContentAssistant.GetItem("Nest", Node)?.Get<Nest>() : null;
        nest?.LieAround(art);
        BeginLife();
        StartRoutine(SpawnDummyChip());
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        // Even a forced hit takes only one level in an event.
        if (!TakeHit(force: false)) return;
        // The clip is chosen before the level drops: a hit at level 2 plays egg_level_2_destroy,
        // and then level 1 reveals the dummy.
        PlayAnimForLevel("egg_level_{0}_destroy", level);
        level--;
        TellHit(isGone: level == 0);
        PoolManager.GetParticles("fx-crack-egg", Node.Position);
        nest?.NestReact();
        if (level > 0) AudioAssistant.Shot("egg_crack");
        if (level <= 1) ShowDummyChip();
        if (level == 0) StartRoutine(Hatch(totalCrush: false));
    }

    public override void TotalCrush(Action? onComplete)
    {
        // Comes before the check, so that the callback of a caller who arrives while the egg is
        // already hatching is still taken.
        CallWhenGone(onComplete);
        if (isLeaving) return;
        PlayAnimForLevel("egg_level_{0}_destroy", 1);
        // The levels not yet cracked count in one go: at level 3, three are added.
        Session.totalObstaclesKilled += level;
        level = 0;
        StartRoutine(Hatch(totalCrush: true));
    }

    public override bool AllowsActivation()
    {
        if (isLeaving) return false;
        AudioAssistant.Shot("egg_tap");
        nest?.Touch();
        PlayAnimForLevel("egg_level_{0}_tap_react", level);
        return false;
    }

    public override void Release()
    {
        RemoveDummies();
        nest.Alive()?.Node.Destroy();
        nest = null;
        art.SortingOrder = initialSortOrder;
        base.Release();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        initialSortOrder = art.SortingOrder;
    }

    IEnumerator Hatch(bool totalCrush)
    {
        isLeaving = true;
        AudioAssistant.Shot(isTargetEgg ? "egg_break" : "egg_break_separate");
        Session.DisableGravityForSecond(0.25f);
        AddScore(isTargetEgg ? ProjectParameters.ScoreForTargetEgg : ProjectParameters.ScoreForEgg);

        slot.block = null;
        RemoveDummies();
        bool isSomethingOut = totalCrush ? this.SpawnToChip() : this.SpawnBomb();
        if (isSomethingOut && slot.chip is { } hatched)
        {
            // It has been seen in the egg all along.
            hatched.playSpawnAnimations = hatched.playSpawnAwake = false;
            if (hatched.chipType == ChipType.Chick) hatched.DestroyChip();
        }
        nest?.NestCrush();
        SlotGravity.Reshading();
        Session.GetMovementID();

        // The content is already out while the destroy clip plays to its end; with no clip, the
        // egg leaves after 0.02 seconds.
        yield return Wait.Seconds(art.Current()?.EndTime ?? 0.02f);
        Leave();
    }

    /// <summary>A chip of the kind that will come out lies in the egg, but not on the board.</summary>
    IEnumerator SpawnDummyChip()
    {
        yield return null;
        if (isLeaving || spawns is not [{ spawnChip: true } next, ..]) yield break;

        // A clone is spawned for show, so that the entry itself is left for Hatch; Promise then
        // writes the seen chip into that entry.
        dummyBlock = SpawnForShow(next.GetClone());
        dummyChip = slot.chip;
        slot.chip = null;
        dummyChip?.Node.SetParent(Node);
        if (dummyChip != null) Promise(next, dummyChip);
        if (dummyBlock != null) SortingLayers.ShiftOrderOfAll(dummyBlock.Node, -BlockerTemplates.SortingOrder);
        // An egg at level 1 shows its content at once; a higher one hides it until BlockCrush
        // brings the level down to 1.
        if (level > 1) ScaleDummies(0);
    }

    /// <summary>Gives what comes out later the colour that the player has seen in the egg.</summary>
    void Promise(LevelSpawnIdentity next, Chip seen)
    {
        seen.skipGravity = true;
        seen.canCollectTarget = seen.playSpawnAnimations = false;
        color = seen.color;
        next.spawnChipData = next.spawnChipData with { chipIdentity = new ChipIdentity(seen.chipType, seen.color) };
    }

    void ShowDummyChip() => ScaleDummies(1);

    void ScaleDummies(float size)
    {
        if (dummyChip != null) dummyChip.Node.LocalScale = new Vector2(size);
        if (dummyBlock != null) dummyBlock.Node.LocalScale = new Vector2(size);
    }

    /// <summary>
    /// Clears the fields as well, so that Release after Hatch doesn't release the same dummies
    /// twice.
    /// </summary>
    void RemoveDummies()
    {
        dummyChip?.Release();
        dummyBlock?.Release();
        dummyChip = null;
        dummyBlock = null;
    }

    /// <summary>
    /// A level outside 1 to 5 is logged as an error but still plays the nearest clip: 7 plays as 5,
    /// 0 as 1.
    /// </summary>
    void PlayAnimForLevel(string clip, int level)
    {
        if (level is < 1 or > MostLevels) GameLogger.Match3.Error(
            "You are trying to play animation for unsupported level {0}. {1} supported level is {2}",
            level, level < 1 ? "Min" : "Max", level < 1 ? 1 : MostLevels);
        art.Play(string.Format(CultureInfo.InvariantCulture, clip, Math.Clamp(level, 1, MostLevels)));
    }
}
