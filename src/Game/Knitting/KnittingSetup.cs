/*
 * Registers the templates of table and price tag, lists the screen, and adds the clean-up of
 * orphaned knittings at the profile stage only.
 */
namespace Purlpaws;

/// <summary>Sets up the knitting table.</summary>
sealed class KnittingSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        KnittingUI.Register();
        KnittingPriceTag.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage == StartStage.Profile) services.Add(new OrphanedKnittings());
    }

    public override void AddScreens(ScreenList screens) => screens.Add<Knitting>("Knitting Screen");
}
