using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up content delivery and the databases that belong to no other subsystem.</summary>
sealed class ContentSetup : Subsystem
{
    public override void AddServices(StartStage stage, Node services)
    {
        switch (stage)
        {
            case StartStage.Configuration:
                services.Add(new Resolver());
                break;
            case StartStage.Profile:
                services.Add(new MiscDBLoader());
                break;
        }
    }
}
