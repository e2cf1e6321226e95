/*
 * Builds the tray's popup: Register files Build under the popup's footprint, and Build makes one
 * entry for each item of BoosterTile.Row. The animator moves the tray between two empty markers,
 * hidden and shown. Each entry carries the GUID by which the rest of the class finds that
 * booster's nodes.
 */
namespace Purlpaws;

public sealed partial class CollectBoosterUI
{
    /// <summary>The height of the tray's middle above the screen's lower edge, clear of the bar of tabs.</summary>
    const float ShownAt = 440;

    /// <summary>The ribbons of locked boosters are wider than their tiles.</summary>
    const float TileSpread = 1.2f;

    static readonly Vector2 traySize = new(810, 310);

    internal static void Register() => Templates.Register(Footprint.CollectBoosterPopup, Build);

    static Node Build()
    {
        // At 25 - 2 = 23 the tray stays behind a booster that flies at the default order.
        var screen = Kit.NewScreen(Footprint.CollectBoosterPopup, DrawLayers.Popup, DefaultOrder - 2, joinsTop: true);
        var (hidden, shown) = (screen.AddRect("Hidden"), screen.AddRect("Shown").At(Anchor.Bottom, 0, ShownAt));
        // The tray's middle starts 310 below the screen's lower edge, so its top, 155 higher, is
        // still out of sight.
        hidden.At(Anchor.Bottom, 0, -traySize.Y);
        var tray = screen.AddOrnament("Tray", "ui/hud_window", traySize).At(Anchor.Bottom, 0, -traySize.Y);
        return screen.Node.Add(new CollectBoosterUI
        {
            boosters = [.. BoosterTile.Row.Select((it, index) => AddEntry(tray, index, it.Guid, it.Skin))],
            boostersPanelAnimator = tray.Node.Add(new UITransformAnimator
            {
                start = hidden.Node, destination = shown.Node, duration = Theme.Motion.Slow,
                playBackDelay = Theme.Motion.Slow, easeType = Theme.Motion.Come, playBackEaseType = Theme.Motion.Go,
            }),
            levelStr = BoosterTile.UnlockText,
            _disabledMaterial = new("grey"),
            _disabledColor = BoosterTile.LockedColor,
        }).Node;
    }

    static BoosterUIEntry AddEntry(IHasNode tray, int index, string guid, string skin)
    {
        var place = tray.AddRect(skin, new(BoosterTile.Size)).At(BoosterTile.PlaceOf(index) * TileSpread, -8);
        var tile = BoosterTile.AddTo(place, skin);
        var shade = tile.Back.AddOrnament("Shade", "ui/booster_tile", new(BoosterTile.Size));
        shade.Material = new("grey");
        var icon = tile.Icon.Node.Parent!;
        var ribbon = BoosterTile.AddRibbon(place).Ribbon;
        // The icon's parent serves twice: Fill switches it on, and Fly takes its position and
        // scale as the booster's goal.
        return new(guid, icon, icon, tile.Back.Node, ribbon, shade, tile.Icon, tile.Counter, tile.Lock);
    }
}
