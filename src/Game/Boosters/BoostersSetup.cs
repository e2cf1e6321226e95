namespace Purlpaws;

/// <summary>Sets up the boosters and the panel into which new ones fly.</summary>
sealed class BoostersSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        BoosterTemplates.Register();
        CollectBoosterUI.Register();
    }
}
