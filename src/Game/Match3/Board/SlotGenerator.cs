namespace Purlpaws;

/// <summary>Makes the chips that fall into its cell. See <c>SlotGenerator.Specials</c> for toys, thimbles,
/// ducks and bonuses.</summary>
public sealed partial class SlotGenerator(Slot slot)
{
    /// <summary>How far beyond the cell new chips appear, so that they come in with some speed.</summary>
    static float SpawnDistance => 0.8f * ProjectParameters.SlotOffset + 576;

    GeneratorSign? sign;

    public Slot slot { get; } = slot;

    /// <summary>
    /// The first chips that the level wants from this generator. Only after them come those of <see cref="spawnList"/>.
    /// </summary>
    public List<ChipIdentity> initialSpawnList { get; init; } = new();
    public List<ChipIdentity> spawnList { get; } = new(32);

    public bool canSpawnChips { get; init; }
    public bool canSpawnThimbles { get; init; }
    public bool canSpawnToys { get; init; }
    public bool showSpawnIcon { get; init; }

    /// <summary>
    /// The special that the generator makes now and then: at most so many in one fall, and so many moves between two
    /// such falls.
    /// </summary>
    public ChipType bonusSpawnType { get; init; } = ChipType.None;
    public int bonusGenerateCount { get; init; }
    public int bonusFrequencyStep { get; init; }

    /// <summary>The generator's line bombs are horizontal or vertical by chance.</summary>
    public bool isRandomBomb { get; init; }
    public ChipColorFlags colorFlags { get; init; }

    /// <summary>
    /// How many specials the generator has made in this fall, and the move at which it last made some.
    /// </summary>
    public int bonusFrameSpawnCount { get; set; }
    public int lastBonusSpawnEvent { get; set; }

    /// <summary>The longest time for which a blast has held the chips here. New chips don't wait for it.</summary>
    public float waitTime { get; internal set; }

    /// <summary>Where new chips appear: beyond the cell, on the side from which they fall.</summary>
    Vector2 SpawnPosition => slot.Node.Position - SpawnDistance * slot.slotGravity.gravityDirection.Step();

    /// <summary>Makes a chip if the cell is empty.</summary>
    public void DoUpdate(ChipSpawnMode spawnMode)
    {
        if (slot.hasChip || slot.HasSolidBlock || LevelInPlay.Profile is not { } level) return;
        if (canSpawnThimbles && HandleThimbleSpawn(level)) return;

        var bonus = ChooseBonus(level);
        if (bonus == ChipType.MultiColorBomb)
        {
            SpawnChip(new ChipIdentity(bonus, ChipColor.Universal));
            return;
        }

        bool isLevelsChoice = initialSpawnList.Count > 0 && spawnMode == ChipSpawnMode.OnUpdate;
        var planned = spawnMode == ChipSpawnMode.OnUpdate ? GetFirstSpawnIdentity() : ChipIdentity.None;
        if (planned != ChipIdentity.None && bonus == ChipType.Duck) bonus = ChipType.None;
        if (planned.type == ChipType.ExtraMoves)
        {
            SpawnMoves(amount: (int)planned.color);
            return;
        }

        var identity = M3Helper.IsNoneColorType(planned.type) ? planned
            : level.DefineChipIdentity(spawnMode, planned, bonus, colorFlags);
        if (isLevelsChoice || identity != ChipIdentity.None && identity.type != ChipType.SimpleChip)
            SpawnPlanned(level, identity);
        else SpawnRandom(level, identity, bonus);
    }

    /// <summary>
    /// Sets the chips to make next. Thimbles and multicolour chips are left out: the generator makes those by itself.
    /// </summary>
    public void SetSpawnList(List<ChipIndexIdentity> chips)
    {
        spawnList.Clear();
        foreach (var (chip, _) in chips)
            if (chip.type is not (ChipType.Thimble or ChipType.MultiColorBomb)) spawnList.Add(chip);
    }

    /// <summary>Shows what the generator makes besides chips.</summary>
    internal void ShowSign()
    {
        var makes = new List<ChipType>(3);
        if (canSpawnThimbles) makes.Add(ChipType.Thimble);
        if (canSpawnToys) makes.Add(ChipType.Sugar);
        if (bonusSpawnType != ChipType.None) makes.Add(bonusSpawnType);
        if (!showSpawnIcon || makes.Count == 0) return;

        sign = PoolManager.Get<GeneratorSign>(GeneratorSign.Template, slot.Node);
        sign?.Show(makes, slot.slotGravity.gravityDirection.MirrorSide());
    }

    internal void Release() => sign?.Release();

    ChipIdentity GetFirstSpawnIdentity()
    {
        var queue = initialSpawnList.Count > 0 ? initialSpawnList : spawnList;
        if (queue.Count == 0) return ChipIdentity.None;
        var first = queue[0];
        queue.RemoveAt(0);
        return first;
    }

    void SpawnPlanned(LevelProfile level, ChipIdentity identity)
    {
        if (identity.type == ChipType.Sugar)
        {
            if (HandleSugarSpawn(slot, SpawnPosition)) return;
            identity = level.GetNextOnUpdateConfig(ChipType.SimpleChip, canSpawnChips, colorFlags);
        }
        SpawnChip(identity);
    }

    void SpawnRandom(LevelProfile level, ChipIdentity identity, ChipType bonus)
    {
        // Specials don't come in the colour of food.
        if (identity.color == ChipColor.Fish && Chip.IsPowerup(bonus))
            identity = level.GetNextOnUpdateConfig(bonus, canSpawnChips, colorFlags);
        var made = Core.Get<FieldAssistant>()?.GetNewRandomChip(slot.coord, SpawnPosition, identity.color,
            canSpawnChips, bonus, notify: true, colorFlags);
        HandleFrameSpawnCountAndGeneratorAnimation(made?.chipType);
    }

    void SpawnMoves(int amount)
    {
        if (SpawnChip(new ChipIdentity(ChipType.ExtraMoves, ChipColor.Random)) is not { } chip) return;
        (chip.logic as ExtraMoves)?.SetExtraMovesAmount(amount);
        sign?.Use();
    }

    Chip? SpawnChip(ChipIdentity identity)
    {
        var made = Core.Get<FieldAssistant>()?.GetNewChip(slot.coord, identity.type, SpawnPosition, identity.color,
            notify: true);
        HandleFrameSpawnCountAndGeneratorAnimation(made?.chipType);
        return made;
    }

    void HandleFrameSpawnCountAndGeneratorAnimation(ChipType? made)
    {
        if (made == ChipType.Duck) Duck.FrameSpawnCount++;
        else if (made is { } type && Chip.IsPowerupOrMulti(type)) bonusFrameSpawnCount++;
        else return;

        sign?.Use();
    }
}
