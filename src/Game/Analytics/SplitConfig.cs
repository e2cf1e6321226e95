namespace Purlpaws;

/// <summary>The tests of variants: who takes part in which.</summary>
public sealed partial class SplitConfig
{
    public sealed class SplitsData
    {
        public List<Split> Splits = [];
        public LevelSplitRule[] LevelSplits = [];
    }
}

/// <summary>A test of variants; the first case whose rule names the player's group is the player's.</summary>
public sealed partial class Split
{
    public string Name = "";

    /// <summary>The cases are names of other levels.</summary>
    public bool LevelsSplit;

    public List<SplitCase> Cases = [];
}

public sealed partial class SplitCase
{
    public string Name = "";

    /// <summary>Groups, "0" to "f", with commas between them.</summary>
    public string Rule = "";
}

/// <summary>Other forms of single levels for some groups.</summary>
public sealed partial class LevelSplitRule
{
    public string ruleName = "";
    public string groupRule = "";
    public bool enabled;
    public LevelIdentity[] levelIdentities = [];
}
