using System.Text.Json.Serialization;
using Purlpaws.Abilities;

namespace Purlpaws.Automation;

/// <summary>What the bots play, and how. The progress file holds it too.</summary>
public sealed class BotConfiguration : ScriptableSettings<BotConfiguration>
{
    /// <summary>Attempts on each level.</summary>
    public int attempts = 20;

    /// <summary>How often an attempt that got stuck is made again before its level is given up.</summary>
    public int retryCountOnFail = 2;

    /// <summary>See <see cref="BotMatch3.ChooseMove"/>.</summary>
    public int precision = 93;

    /// <summary>The speed of the game, where 1 is the usual one.</summary>
    public int speed = 10;

    /// <summary>Has no effect. The next one only goes into the result file's name.</summary>
    public int calcDepth = 10;
    public int playmodeResetCount;

    /// <summary>
    /// Plays each level with every ability of the plate in turn, and ignores <see cref="abilityType"/>.
    /// </summary>
    public bool allAbilities;

    /// <summary>The pet's ability; None takes what each level recommends.</summary>
    public AbilityType abilityType;

    /// <summary>Plays the levels of <see cref="levelsList"/>, before a single level or a range.</summary>
    public bool useLevelsList;

    /// <summary>The levels to play, such as "12,13_b".</summary>
    public string levelsList = "";

    public bool singleLevel;
    public int level = 1;
    public int minLevel = 1;
    public int maxLevel = 10;

    [JsonIgnore]
    public int startingLevel => singleLevel ? level : minLevel;

    /// <summary>Versions of a level for some players; see <see cref="AutomationHelper"/>.</summary>
    public bool includeSplits;
    public bool onlySplits;
    public string splitName = "";

    /// <summary>If false, nothing is drawn.</summary>
    public bool renderersEnabled = true;

    public bool logsEnabled = true;
    public bool playUntilFirstWin;
    public bool allowPlayAfterMovesEnd = true;
    public bool saveChipsData;

    /// <summary>Later attempts on a level deal its board anew in place of loading the scene.</summary>
    public bool softReplay;

    /// <summary>See <see cref="SessionAssistant.DebugSetDDOverrides"/>.</summary>
    public bool overrideDD;
    public bool disableDD;
    public TrackerConditionType ddHelpType;

    /// <summary>The folder of the result files.</summary>
    public string savePath = Path.Combine("out", "bots");

    /// <summary>Column and row of two cells whose swap is made whenever it is possible, as in [2, 3, 2, 4].</summary>
    public int[] tryForceMove = [];

    [JsonIgnore]
    public (int2 From, int2 To) ForcedMove => tryForceMove is [var x1, var y1, var x2, var y2]
        ? (new(x1, y1), new(x2, y2)) : default;

    [JsonIgnore]
    public List<LevelIdentity> Levels =>
    [
        .. levelsList.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(LevelIdentity.Parse).OfType<LevelIdentity>(),
    ];
}
