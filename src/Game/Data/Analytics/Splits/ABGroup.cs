namespace Purlpaws;

/// <summary>
/// In which tests of variants the player takes part. A new player draws one of sixteen groups, for life; the
/// configuration says which case of each test that group gets.
/// </summary>
public static partial class ABGroup
{
    const string Symbols = "0123456789abcdef";
    const float SecondsToRetry = 1;

    /// <summary>
    /// The player's case in each test, in the order of the tests; empty for a test that leaves the group out.
    /// </summary>
    static readonly OrderedDictionary<string, string> cases = new();
    static readonly List<string> activeLevelSplits = new();

    static string reason = "";

    static ABGroup() => Statics.OnReset(ResetGroup);

    /// <summary>The player's group, one of <see cref="Symbols"/>; empty before <see cref="Init"/>.</summary>
    public static string Group { get; private set; } = "";

    public static bool IsInitialized { get; private set; }

    /// <summary>Reads the group from the profile. A new player gets a random one, which is stored there.</summary>
    public static void Init()
    {
        var assistant = Core.GetOrDefault<ProfileAssistant>();
        if (assistant == null) EngineLog.Error("[ABGroup] ProfileAssistant not found!");
        assistant?.onProfileReady -= OnProfileReady;
        assistant?.onProfileReady += OnProfileReady;
        GetOrGenerateGroup(assistant?.userProfile);
        ApplySplits();
        SaveGroup(assistant?.userProfile);
        Configuration.MarkChachesOutdated();
        AddDebugPanelCheats();
        IsInitialized = true;
    }

    /// <inheritdoc cref="Configuration.PlayersCases"/>
    public static IReadOnlyList<string> GetSplitPrefexes() => Configuration.PlayersCases;

    /// <summary>
    /// The player's cases in the tests that change levels, in the order of the tests; empty for one without.
    /// </summary>
    public static IReadOnlyList<string> GetLevelSplitNames() => activeLevelSplits;

    /// <summary>Forgets the player's group, so that the next <see cref="Init"/> reads it anew.</summary>
    public static void ResetGroup()
    {
        Group = "";
        cases.Clear();
        activeLevelSplits.Clear();
        Configuration.PlayersCases = [""];
        IsInitialized = false;
    }

    static void GetOrGenerateGroup(UserProfile? profile)
    {
        if (profile?.persistedData.importantData is { AbGroupName: { Length: > 0 } known } important)
            (Group, reason) = (known, important.AbGroupRule);
        else if (Group == "") GenerateAbGroup();
    }

    static void GenerateAbGroup()
    {
        Group = Symbols[RandomSource.Shared.Range(0, Symbols.Length)].ToString();
        reason = $"Random - {Group}";
        GameLogger.Info("Assigned AB group {0}", Group);
    }

    static void ApplySplits()
    {
        cases.Clear();
        activeLevelSplits.Clear();
        foreach (var split in SplitConfig.Splits)
        {
            if (split == null) continue;
            cases.TryAdd(split.Name, split.GetCaseByGroup(Group.ToLowerInvariant())?.Name ?? "");
            if (split.LevelsSplit) activeLevelSplits.Add(cases[split.Name]);
        }
        Configuration.PlayersCases =
            [.. cases.Where(static test => test.Value != "").Select(static test => $"/{test.Key}/{test.Value}"), ""];
    }

    static void SaveGroup(UserProfile? profile)
    {
        if (profile == null)
        {
            EngineLog.Error("[ABGroup] Can't save group to empty userprofile.");
            return;
        }
        var important = profile.persistedData.importantData;
        if (important.AbGroupName == Group && important.AbGroupRule == reason) return;
        (important.AbGroupName, important.AbGroupRule) = (Group, reason);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    static void OnProfileReady()
    {
        if (Core.GetOrDefault<ProfileAssistant>() is not { } assistant)
        {
            EngineLog.Error("[ABGroup] Profile data is null.");
            return;
        }
        assistant.onProfileReady -= OnProfileReady;
        if (assistant.userProfile.persistedData.commonData.firstPass) LogToAnalytics();
    }

    /// <summary>Analytics start only after the profile is ready.</summary>
    static void LogToAnalytics()
    {
        if (AnalyticHelper.SessionAnalyticsLogger is { } logger) logger.LogAbGroupAdded();
        else if (Core.GetOrDefault<ProfileAssistant>() is { } assistant)
            Tweens.After(SecondsToRetry, LogToAnalytics, Clock.Unscaled).LivingWith(assistant);
    }

    static void AddDebugPanelCheats()
    {
        if (!Core.Exists<DebugPanel>()) return;
        foreach (char symbol in Symbols)
        {
            string group = symbol.ToString();
            DebugPanel.AddDelegate($"Group {group.ToUpperInvariant()}", "Switch AB Group", () => SwitchTo(group));
        }
        DebugPanel.Log("AB Group", "Account", Group);
        foreach (var (test, chosen) in cases)
            DebugPanel.Log($"ABSplit {test}", "Account", chosen == "" ? "Default" : chosen);
        DebugPanel.Log("AB Rule", "Account", reason);
        DebugPanel.Log("AB Timed Knitting:", "Account", ProjectParameters.TimeKnitting);
    }

    static void SwitchTo(string group)
    {
        if (Core.Get<ProfileAssistant>() is not { } assistant) return;
        ResetGroup();
        assistant.userProfile.persistedData.importantData.AbGroupName = Group = group;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        LogToAnalytics();
        Helpers.ResetApp("splash");
    }
}
