namespace Purlpaws;

/// <summary>Makes the chips that fall into its cell.</summary>
public sealed class SlotGenerator : Component
{
    public Slot slot { get; private set; } = null!;

    /// <summary>What the level wants first, then what the planner wants; taken from the front.</summary>
    public List<ChipIdentity> initialSpawnList { get; init; } = new();
    public List<ChipIdentity> spawnList { get; } = new(32);

    public bool canSpawnChips { get; init; }
    public bool canSpawnThimbles { get; init; }
    public bool canSpawnToys { get; init; }
    public bool showSpawnIcon { get; init; }

    /// <summary>The special that it makes now and then: at most so many in one fall, and so many moves between two such falls.</summary>
    public ChipType bonusSpawnType { get; init; } = ChipType.None;
    public int bonusGenerateCount { get; init; }
    public int bonusFrequencyStep { get; init; }

    /// <summary>Its line bombs go across or up by chance.</summary>
    public bool isRandomBomb { get; init; }
    public ChipColorFlags colorFlags { get; init; }

    /// <summary>Made in this fall; the move at which it last made some.</summary>
    public int bonusFrameSpawnCount { get; private set; }
    public int lastBonusSpawnEvent { get; private set; }

    /// <summary>Makes a chip if the cell is empty.</summary>
    public void DoUpdate(ChipSpawnMode spawnMode) => throw new NotImplementedException();

    /// <summary>Puts a toy in place of the chip that has just been made.</summary>
    public bool OnSugarUpdate() => throw new NotImplementedException();

    public void SetSpawnList(List<ChipIndexIdentity> chips) => throw new NotImplementedException();

    /// <summary>Toys are owed, or it is time for another.</summary>
    public static bool ReadyToSpawnSugar(SessionAssistant session, LevelProfile profile) => throw new NotImplementedException();

    /// <summary>Before each fall.</summary>
    public static void ResetFrameSpawnStatics() => throw new NotImplementedException();

    /// <summary>After a fall that moved anything.</summary>
    public static void OnGravityEnd(int swapEvent) => throw new NotImplementedException();
}
