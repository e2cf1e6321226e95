namespace Purlpaws;

/// <summary>Sets up the pet, its wardrobe and the photo booth.</summary>
sealed class WardrobeSetup : Subsystem
{
    public override void RegisterTemplates() => CatView.Register();

    public override void ReadTables(Tables tables) => LookNumbers.Read(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new ViewOrderParams());
        services.Add(new Character());
    }
}
