namespace Purlpaws;

public interface ILanguageVoiceConfigProvider : ISingleCoreControllerContract
{
    /// <summary>Whether the global configuration allows speech at all; read once.</summary>
    bool IsTTSEnabled { get; }

    bool IsReady { get; }
    LanguageVoiceConfig? Config { get; }
}

/// <summary>Loads the voices, and learns whether they may speak.</summary>
public sealed class LanguageVoiceConfigProvider
    : SingleCoreController<ILanguageVoiceConfigProvider>, ILanguageVoiceConfigProvider
{
    bool _configLoaded;

    public bool IsTTSEnabled { get; private set; }
    public bool IsReady => _configLoaded && UnbiasedTime.Synced;
    public LanguageVoiceConfig? Config { get; private set; }

    protected override void OnRegister() => Config = TTSConfigBinarySerializerUtility.LoadConfig();

    protected override void OnStart() => this.WaitForSubsystem<IGlobalConfig>(
        static config => config.IsReady, config => (IsTTSEnabled, _configLoaded) = (config.IsTTSEnabled, true));
}
