/*
 * Registers the templates for the collection and the chest, and adds the wardrobe to the screens.
 */
namespace Purlpaws;

/// <summary>Sets up the wardrobe's screen.</summary>
sealed class WardrobeSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        CollectionUI.Register();
        ChestUI.Register();
    }

    public override void AddScreens(ScreenList screens) => screens.Add<Wardrobe>("Wardrobe Screen");
}
