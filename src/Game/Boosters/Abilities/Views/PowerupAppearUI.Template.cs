/*
 * Builds the template of PowerupAppearUI: an art node that will hold the card, a badge on it,
 * sparks beside it, and a player with two clips. The plate clip calls back into the view, so the
 * view is created first, with the still empty player, and the clips are added afterwards.
 */
namespace Purlpaws;

public sealed partial class PowerupAppearUI
{
    /// <summary>How far the card rises before it dives into the plate.</summary>
    const float Leap = 230;

    internal static void Register() => Templates.Register(Footprint.PowerupAppearAnimation, static () =>
    {
        var root = new Node(Footprint.PowerupAppearAnimation) { Layer = "UI" }.Add(new UIRect());
        root.Node.Add(new Canvas { SortingLayer = DrawLayers.Popup, SortingOrder = 100 });
        var effects = PowerupUI.AddSparks(root, "Effects", reach: 1.3f);
        var art = root.AddRect("Art").Node;
        var badge = art.AddRect("Badge").At(-130, 130);
        // Stays hidden until SetupContainer finds an entry for the garment's place.
        badge.Node.Active = false;
        var (back, icon) = (badge.AddOrnament("Back", "ui/tile", new(130)), badge.AddOrnament("Icon", null, new(100)));

        // Rests until ShowCard enables it and plays the idle clip.
        var player = new ClipPlayer { PlaysByItself = false, Enabled = false };
        var view = new PowerupAppearUI
        {
            artRoot = art,
            effectsContainer = effects,
            container = badge.Node,
            containerBg = back,
            containerIcon = icon,
            entries = [new(CharacterSlotType.Head, Art.Get("ui/icon_crown"))],
            anim = player,
        };
        player.Clips.Add(new Clip(IdleClip, 0.4f)
            .Turn(art, (0, 0), (0.12f, 6), (0.28f, -4), (0.4f, 0))
            .Fade(back, (0, 0), (0.25f, 1)).Scale(back.Node, (0, 0.5f), (0.25f, 1.1f), (0.4f, 1))
            .Fade(icon, (0, 0), (0.25f, 1)).Scale(icon.Node, (0, 0.5f), (0.25f, 1.1f), (0.4f, 1)));
        // The card rises by 0.35, hangs until 0.6, is back down at 0.85 and has shrunk to nothing
        // at 0.9. The call at 0.85 reports the landing; the one at 1.1 destroys the whole object,
        // so nothing can be timed after it.
        player.Clips.Add(new Clip(PlateClip, 1.1f)
            .Move(art, (0, 0, 0), (0.35f, 0, Leap), (0.6f, 0, Leap), (0.85f, 0, 0))
            .Scale(art, (0, 1), (0.35f, 1.15f), (0.6f, 1.15f), (0.9f, 0))
            .Show(effects, from: 0.8f)
            .Call(0.85f, view.OnFoodAddToPlate)
            .Call(1.1f, view.OnAnimationEnd));
        root.Node.Add(player);
        return root.Node.Add(view).Node;
    });
}
