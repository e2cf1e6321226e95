using Purlpaws.Automation;

namespace Purlpaws;

/// <summary>Sets up the makers' tools. Only the first scene of a development build makes the panel.</summary>
sealed class DebugSetup : Subsystem
{
    public override void RegisterTemplates() => Templates.Register(nameof(DebugPanel), static () =>
    {
        var overlay = DebugKit.BuildOverlay();
        overlay.Add(new GeneralCheats());
        return overlay;
    });

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage == StartStage.Profile && PurlpawsEnvironment.envType != EnvType.Release)
            new Node("Bots", services).Add(new BotManagerMatch3());
    }
}
