/*
 * Builds a booster's button out of nodes and hands its parts to the component. AddTo lays down the
 * rays, the hint light, the tile, the badge for a free booster, the ribbon and the cover, in that
 * order from back to front. BoosterButtonManager calls it for each booster in the row and sets the
 * place itself.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

public sealed partial class BoosterButton
{
    /// <summary>
    /// The rays reach 200 from the centre, while a neighbour's tile begins at 108 (196 less 88).
    /// The held icon grows from 0.8 to 1.08.
    /// </summary>
    const float GlowSize = 400, HeldSize = 1.08f;

    internal static BoosterButton AddTo(IHasNode parent, BoosterType booster, string guid, string skin)
    {
        var size = new Vector2(BoosterTile.Size);
        var place = parent.AddElement($"{booster}", size, new TouchArea());
        var glow = place.AddOrnament("Glow", "ui/booster_rays", new(GlowSize));
        glow.Node.Add(new AxisRotator { rotationSpeed = -40 });
        glow.Node.Active = false;
        var hintGlow = place.AddOrnament("Hint Glow", null, new(GlowSize * 0.7f));
        var tile = BoosterTile.AddTo(place, skin);
        var free = place.AddOrnament("Free", "ui/badge", new(160, 76)).At(Anchor.Bottom, 0, 20);
        var (ribbon, level) = BoosterTile.AddRibbon(place);
        // Added after the other touchable parts and as large as the tile, so that it catches the
        // taps while it is active.
        var cover = place.AddElement("Locked", size, new TouchArea());

        place.Node.Add(new ButtonClickSound());
        cover.Node.Add(new ButtonClickSound { sfx = Motions.LockedSound });
        place.Node.Add(new BlockableButton());
        // The icon's holder and the skeleton within it are separate nodes, so taking up and
        // flashing can scale the figure without fighting over one scale.
        return place.Node.Add(new BoosterButton
        {
            boosterType = booster,
            itemGuid = guid,
            button = place.Node.Add(new Button { Face = tile.Back }),
            counter = tile.Counter.Node.Add(new ItemCounter()),
            _counterTransform = tile.Patch.Node,
            freeCounter = free.AddText("Text", "", Theme.Number with { Size = 44 }, new(136, 64)),
            glow = glow,
            hintGlow = hintGlow,
            hintSprite = place.AddOrnament("Hint", null, size * 1.3f),
            icon = tile.Icon.Node.Parent!,
            iconSkeleton = tile.Icon,
            iconIdleScale = new(BoosterTile.IconSize),
            iconActiveScale = new(HeldSize),
            activationDuration = Theme.Motion.Normal,
            deactivationDuration = Theme.Motion.Quick,
            iconActivationEase = Theme.Motion.Come,
            disabledButton = cover.Node.Add(new Button()),
            lockImg = tile.Lock,
            imgRibbon = ribbon.Node.Add(new CanvasGroup()),
            ribbontext = level,
            levelStr = BoosterTile.UnlockText,
        });
    }
}
