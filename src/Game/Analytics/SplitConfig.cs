namespace Purlpaws;

/// <summary>The tests of variants: who takes part in which. Without a configuration there is none.</summary>
public static class SplitConfig
{
    public static List<Split> Splits => Configuration.SplitData?.Splits ?? [];
    public static LevelSplitRule[] LevelSplits => Configuration.SplitData?.LevelSplits ?? [];

    public sealed class SplitsData
    {
        public List<Split> Splits = [];
        public LevelSplitRule[] LevelSplits = [];
    }
}

/// <summary>A test of variants.</summary>
public sealed class Split
{
    public string Name = "";

    /// <summary>The cases are names of other levels.</summary>
    public bool LevelsSplit;

    public List<SplitCase> Cases = [];

    /// <summary>If several claim the group, the last of them.</summary>
    public SplitCase? GetCaseByGroup(string group) => Cases.FindLast(variant => variant.RuleContensGroup(group));
}

public sealed class SplitCase
{
    public string Name = "";

    /// <summary>Groups, "0" to "f", with commas between them.</summary>
    public string Rule = "";

    public bool RuleContensGroup(string group) => GroupRule.Contains(Rule, group);
}

/// <summary>Other forms of single levels for some groups.</summary>
public sealed class LevelSplitRule
{
    public string ruleName = "";
    public string groupRule = "";
    public bool enabled;
    public LevelIdentity[] levelIdentities = [];

    public bool ContainsGroup(string group) => GroupRule.Contains(groupRule, group);
}

static class GroupRule
{
    public static bool Contains(string rule, string group) =>
        group != "" && rule.Split(',', StringSplitOptions.TrimEntries).Contains(group);
}
