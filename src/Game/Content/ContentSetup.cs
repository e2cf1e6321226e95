/*
 * Wires up content delivery through hooks of its base class. RegisterTemplates installs the bundle
 * providers, which pick synchronous or standard loading on each call, and offers DataBaseLoader
 * the record sources of the Misc and Parties domains. ReadTables hands the tables to
 * DatedDocuments. AddServices builds one Content node that holds the resolver and the database
 * loaders.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up content delivery, the loaders of all databases, and the databases of no other subsystem.</summary>
sealed class ContentSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        Assets.BundleProvider = new GenericBundleProvider();
        Assets.BundledAssetProvider = new GenericBundleAssetProvider();
        DownloadingPopup.Register();
        DataBaseLoader.Offer(Domain.Misc,
            static () => new MiscDB { dataList = [PhotoBoothSettings.Element, .. WinPopupBase.Elements] });
        // The first function reads the homes and parties; its result reaches the second as names,
        // which puts the homes before the parties in the list.
        DataBaseLoader.Offer(Domain.Parties, ResolverConstants.DATABASES_LABEL,
            static () => (Homes: Homes.Read(), Parties: PartyScenes.Read()),
            static names => new PartiesDB
            {
                Parties = [.. Homes.Offer(names.Homes), .. names.Parties.Select(PartyScenes.Offer)],
            });
    }

    public override void ReadTables(Tables tables) => DatedDocuments.ReadAll(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        // Leaving in other stages keeps a call for each stage from adding another Content node
        // with its own resolver and loaders.
        if (stage != StartStage.Configuration) return;
        Core.RegisterIfNotExist<IDatedDocuments>(new DatedDocuments());
        services.Add(new SpriteAtlasManager());

        // The resolver first: the loaders listen to its bus.
        var content = new Node("Content", services);
        content.Add(new Resolver(new ResolverUiService()));
        content.Add(new LevelDBLoader());
        content.Add(new ItemDBLoader());
        content.Add(new StoreDBLoader());
        content.Add(new ItemStatsLevelDBLoader());
        content.Add(new QuestDBLoader());
        content.Add(new LocationDBLoader());
        content.Add(new WorldDBLoader());
        content.Add(new MiscDBLoader());
        content.Add(new ItemViewDBLoader());
        content.Add(new AchievementsDBLoader());
        content.Add(new SplashesDBLoader());
        content.Add(new HolidaysDBLoader());
        content.Add(new PartiesDBLoader());
        content.Add(new SurveysDBLoader());
    }
}
