namespace Purlpaws;

/// <summary>Makes the button on its object open and close the debug panel.</summary>
public sealed class DebugSwitcher : Component
{
    public static void SwitchPanel()
    {
        if (Core.GetOrDefault<DebugPanel>() is not { } panel)
        {
            EngineLog.Error("Could not find object of type DebugPanel");
            return;
        }
        panel.IsOpen = !panel.IsOpen;
        if (panel.IsOpen)
            Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(false, OrvantaController.OverlayState.None);
    }

    protected override void OnStart() => Node.Get<Button>()?.Clicked += SwitchPanel;
}
