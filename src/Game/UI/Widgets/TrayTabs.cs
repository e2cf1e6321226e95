namespace Purlpaws;

/// <summary>The tray at the foot of the edit panel and of the photo booth, and the tabs on it.</summary>
static class TrayTabs
{
    public const float Height = 280, TabHeight = 212, ButtonSize = 200, SelectTime = 0.25f;

    /// <summary>Positions on the tray, seen from its middle. The main button is at the right end.</summary>
    public const float Middle = -16, MainX = 610;

    /// <summary>The middle of a carousel above the tray, from the foot of the screen.</summary>
    public const float StripY = Height + 160;

    public static readonly Color SelectedColor = Color.Parse("#ED6C81");

    public static Color UnselectedColor =>
        AspectHelper.IsWideScreen ? Color.Parse("#0A4B49").WithAlpha(64 / 255f) : SelectedColor.WithAlpha(0);

    /// <param name="foot">Stands in the middle of the screen's lower edge.</param>
    public static Image AddTray(this IHasNode foot) =>
        foot.AddImage("Tray", Art.Get("homes/tray"), new(Screen.Width, Height)).At(0, Height / 2);

    /// <summary>Adds a tab to a tray. <see cref="Tint"/> colours its patch, the part "Selection".</summary>
    public static Button AddTrayTab(this IHasNode tray, string name, string art, string caption, float x, float width)
    {
        var tab = tray.AddElement(name, new(width, TabHeight), new TouchArea()).At(x, Middle).Mirrored();
        tab.AddOrnament("Selection", "homes/patch").Fill().Color = UnselectedColor;
        tab.AddOrnament("Seam", "homes/patch_seam").Fill();
        tab.AddOrnament("Icon", art, new(132)).At(0, 30);
        tab.AddPhrase("Caption", caption, Theme.ButtonText with { Size = 46 }, new(width - 36, 64)).At(0, -64);
        tab.Node.Add(new ButtonClickSound());
        return tab.Node.Add(new Button());
    }

    public static void Tint(Image patch, bool isSelected, float seconds = SelectTime)
    {
        Tweens.Kill(patch);
        patch.TintTo(isSelected ? SelectedColor : UnselectedColor, seconds).Id(patch);
    }
}
