namespace Purlpaws;

/// <summary>What lies under and between the chips.</summary>
static class BoardTemplates
{
    public static void Register()
    {
        SlotTemplates.Register();
        TubeTemplates.Register();
        PortalTemplates.Register();
        ConveyorTemplates.Register();
        ToyDropTemplates.Register();
        GeneratorSignTemplates.Register();
    }
}
