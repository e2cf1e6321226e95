namespace Purlpaws;

/// <summary>Who takes part in which test of variants. The configuration says it, or else these settings.</summary>
public sealed class SplitConfig : ScriptableSettings<SplitConfig>
{
    SplitsData defaultData = new();

    public static SplitsData DefaultData => GetInstance().defaultData;
    public static SplitsData SData => Configuration.SplitData ?? DefaultData;
    public static List<Split> Splits => SData.Splits;
    public static LevelSplitRule[] LevelSplits => SData.LevelSplits;

    /// <summary>Writes the settings' tests into the local copy of the configuration. For developers.</summary>
    public static void SaveToConfiguration()
    {
        Configuration.SplitData = DefaultData;
        Configuration.SaveLocal();
    }

    /// <summary>Takes the configuration's tests as the default for this run. For developers.</summary>
    public static void LoadFromConfiguration()
    {
        Configuration.Refresh();
        if (Configuration.SplitData is { } configured) GetInstance().defaultData = configured;
    }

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

    /// <summary>The cases are names of other versions of levels.</summary>
    public bool LevelsSplit;

    public List<SplitCase> Cases = [];

    /// <summary>The case that a group belongs to. If several claim the group, the last of them.</summary>
    public SplitCase? GetCaseByGroup(string group) => Cases.FindLast(variant => variant.RuleContensGroup(group));
}

public sealed class SplitCase
{
    readonly CachedGroupRule _cachedGroupRule = new();

    public string Name = "";

    /// <summary>Groups, "0" to "f", with commas between them.</summary>
    public string Rule = "";

    public bool RuleContensGroup(string group) => _cachedGroupRule.ContainsGroup(Rule, group);
}

/// <summary>Other forms of single levels for some groups.</summary>
public sealed class LevelSplitRule
{
    readonly CachedGroupRule _cachedGroupRule = new();

    public string ruleName = "";
    public string groupRule = "";
    public bool enabled;
    public LevelIdentity[] levelIdentities = [];

    public bool ContainsGroup(string group) => _cachedGroupRule.ContainsGroup(groupRule, group);
}

/// <summary>The groups that a rule lists; its text is read again only when it has changed.</summary>
sealed class CachedGroupRule
{
    HashSet<string> _cachedGroups = [];
    string _lastParsedRule = "";

    public bool ContainsGroup(string rule, string group)
    {
        EnsureGroupsCached(rule);
        return _cachedGroups.Contains(group);
    }

    void EnsureGroupsCached(string rule)
    {
        if (rule == _lastParsedRule) return;
        _cachedGroups = [.. rule.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
        _lastParsedRule = rule;
    }
}

public static partial class Configuration
{
    public static SplitConfig.SplitsData? SplitData
    {
        get => Section<SplitConfig.SplitsData>();
        set => SetSection(value);
    }
}
