/*
 * Connects the abilities to the game's start: Subsystems calls these methods in its loops, for the
 * templates, the tables and each stage's services.
 */
using Purlpaws.Abilities;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up the pet's abilities and all that shows them.</summary>
sealed class AbilitiesSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        // Only offers the item stats: the first lambda reads them from fresh Tables, the second
        // wraps them in a database object.
        DataBaseLoader.Offer(Domain.Stats, ResolverConstants.DATABASES_LABEL,
            static () => ItemStatsLevelDB.ReadStats(new Tables()),
            static stats => new ItemStatsLevelDB { dataList = [.. stats] });
        PowerupUI.Register();
        PowerupAppearUI.Register();
        FpGuideUI.Register();
        AbilityHintView.Register();
        AbilityHintModel.Register();
    }

    public override void ReadTables(Tables tables) => ItemStatsLevelDB.ReadStats(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        // Called once per stage, so without this check each stage would get its own controller.
        if (stage == StartStage.Profile) services.Add(new AbilityHintController());
    }
}
