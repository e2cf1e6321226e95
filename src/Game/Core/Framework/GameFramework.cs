namespace Purlpaws;

/// <summary>Lets the game settle on its environment before the first scene asks for it.</summary>
public sealed class GameFramework : MonoSingleton<GameFramework>
{
    protected override void Init() => EngineLog.Info($"Environment: {PurlpawsEnvironment.envType}");
}
