namespace Purlpaws;

/// <summary>Sets up the wardrobe's screen, the popup about a garment, and the dressing sequence.</summary>
sealed class ClosetSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        CollectionUI.Register();
        ClothItemUI.Register();
        UiDressingCatSequenceController.Register();
        ChestUI.Register();
    }

    public override void AddScreens(ScreenList screens) => screens.Add<Wardrobe>("Wardrobe Screen");
}
