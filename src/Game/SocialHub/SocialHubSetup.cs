using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the fashion contest's controller, and its routes in the local backend.</summary>
sealed class SocialHubSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        ContestRoutes.Map();
        DataBaseLoader.Offer(
            Domain.Splashes, ResolverConstants.DATABASES_LABEL, ContestSplashes.Read, ContestSplashes.Build);
    }

    public override void ReadTables(Tables tables) => ContestRounds.Prove(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage == StartStage.Profile) services.Add(new FashionWeekController());
    }
}
