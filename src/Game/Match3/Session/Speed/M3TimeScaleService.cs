namespace Purlpaws;

/// <summary>One of the speeds that the player can choose for the board.</summary>
/// <param name="digitScaleView">The number on the button.</param>
/// <param name="icon">The button's picture.</param>
public readonly record struct M3TimeScaleData(float digitScaleView, string? icon, TimeScaleSettings timeSettings);

/// <summary>The speeds in the order in which the button offers them; the first one is the usual one.</summary>
public sealed class M3TimeScaleConfig : ScriptableSettings<M3TimeScaleConfig>
{
    public static string InfoFormat => GetInstance().infoFormat;
    string infoFormat = "x{0}";
    public static IReadOnlyList<M3TimeScaleData> Data => GetInstance().data;
    List<M3TimeScaleData> data = [new(1, null, TimeScaleSettings.Default)];
}

/// <summary>Keeps the speed that the player has chosen, and puts it in force.</summary>
public sealed class M3TimeScaleService
{
    public const int DEFAULT_M3_TIMESCALE_ID = 0;

    readonly SaveGameAssistant saves;

    public M3TimeScaleService(SaveGameAssistant saves)
    {
        this.saves = saves;
        CurrentM3SettingIndex = Saved.m3TimeScaleSettingsId;
        Match3SettingsProxy.SetSettings(CurrentM3Settings);
    }

    public event Action? OnM3ScaleIndexChanged;

    /// <summary>Null until the player's profile is known.</summary>
    public static M3TimeScaleService? Current => Core.GetOrDefault<TimeScaleServiceInstaller>()?.TimeScaleService;

    /// <summary>An index that no speed has is taken for the usual one. Setting it only tells the observers.</summary>
    public int CurrentM3SettingIndex
    {
        get;
        set
        {
            field = IsValidM3ScaleSettingId(value) ? value : DEFAULT_M3_TIMESCALE_ID;
            OnM3ScaleIndexChanged?.Invoke();
        }
    }

    public M3TimeScaleData CurrentM3Data => GetTimeScaleData(CurrentM3SettingIndex);
    public TimeScaleSettings CurrentM3Settings => CurrentM3Data.timeSettings;

    ImportantData Saved => saves.userProfile.persistedData.importantData;

    public static bool IsValidM3ScaleSettingId(int id) => id >= 0 && id < M3TimeScaleConfig.Data.Count;

    /// <summary>The speed in force; the usual one while the player's choice isn't known.</summary>
    public static M3TimeScaleData GetTimeScaleData() =>
        Current?.CurrentM3Data ?? GetTimeScaleData(DEFAULT_M3_TIMESCALE_ID);

    public static M3TimeScaleData GetTimeScaleData(int id)
    {
        if (IsValidM3ScaleSettingId(id)) return M3TimeScaleConfig.Data[id];
        GameLogger.Match3.Error("Id '{0}' not valid", id);
        return default;
    }

    /// <summary>The next speed; after the last one the first.</summary>
    public void SetNextM3Setting()
    {
        CurrentM3SettingIndex++;
        Saved.m3TimeScaleSettingsId = CurrentM3SettingIndex;
        Match3SettingsProxy.SetSettings(CurrentM3Settings);
        Save();
    }

    public static void Save() => SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
}

/// <summary>Makes the service as soon as the player's profile is known.</summary>
public sealed class TimeScaleServiceInstaller : SingleCoreController
{
    /// <summary>The service, or null until it is ready; then the usual speed holds.</summary>
    public M3TimeScaleService? TimeScaleService { get; internal set; }

    public bool IsInitialized => TimeScaleService != null;

    protected override void OnRegister()
    {
        EventReflection.Setup();
        Node.KeepAcrossScenes();
        this.WaitForSubsystem<SaveGameAssistant>(static saves => saves.IsPersistedDataSynchronized,
            saves => TimeScaleService = new M3TimeScaleService(saves));
    }
}
