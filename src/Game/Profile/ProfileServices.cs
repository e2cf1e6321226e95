namespace Purlpaws;

/// <summary>
/// The services that bring the player's profile into play, in the order in which they find each other.
/// </summary>
static class ProfileServices
{
    public static Node Build()
    {
        var services = new Node("Profile Services");
        services.KeepAcrossScenes();
        services.Add(new MiscDBLoader());
        services.Add(new DiskSpaceChecker());
        services.Add(new AccountAssistant());
        services.Add(new OrvantaController());
        services.Add(new SaveGameAssistant());
        services.Add(new ItemDBLoader());
        services.Add(new Inventory());
        services.Add(new Character());
        services.Add(new QuestDBLoader());
        services.Add(new QuestManager());
        services.Add(new LevelDB());
        services.Add(new ProfileAssistant());
        return services;
    }
}
