/*
 * Builds the row of tabs for the bar and for its popup form. AddTo lays out the band and the tabs
 * and hands their parts to BottomPanelTabs; AddTab gives each tab an open and a locked button,
 * which SetLocked later swaps, and AddFace draws the same icon and caption on both. A locked
 * button answers its own taps with the label, while the open button is left unwired here, for the
 * owner of the row to connect.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

// A knitted band along the foot of the screen, with a patch of felt for each tab.
public sealed partial class BottomPanelTabs
{
    /// <summary>
    /// A patch 276 wide leaves a gap of 20 at this pitch; the selected tab, at 1.15 times its size,
    /// is 317.4 wide and closes it.
    /// </summary>
    const float Pitch = 296, RowHeight = 140, IconSize = 212, IconHeight = 48;

    static readonly Vector2 patchSize = new(276, 232), labelSize = new(330, 170), tallLabelSize = new(330, 290);
    static readonly Color lockedTint = Color.Parse("#CDB9EE");
    static readonly TextStyle caption = Theme.Number with { Size = 46 };

    internal static BottomPanelTabs AddTo(UIRect content)
    {
        content.AddImage("Band", Art.Get("ui/nav/band")).WithPivot(Anchor.Bottom).At(Anchor.Bottom);
        var row = content.AddRect("Tabs").At(Anchor.Bottom, 0, RowHeight);
        // Keep this order equal to that of _buttons: UpdateButtonStatus uses a tab's index there
        // as its sibling index in this row.
        var shop = AddTab(row, PanelType.Shop, "shop", TutorialCustomTags.ShopButton);
        var home = AddTab(row, PanelType.Cat, "home", opensEarly: true);
        var play = AddTab(row, PanelType.Play, "play", TutorialCustomTags.PlayButton);
        var endless = AddTab(row, PanelType.Play, "endless");
        var wardrobe = AddTab(row, PanelType.Wardrobe, "wardrobe", TutorialCustomTags.WardrobeButton);
        var quests = AddTab(row, PanelType.Quest, "quests", TutorialCustomTags.QuestButton, opensEarly: true);
        // Both Play tabs have the same type and so the same place; HandlePlayButtonState later
        // picks the one to show.
        endless.Node.Active = false;

        // One badge serves both the count of new clothes and the landing animation. It hangs from
        // the open side, so a locked wardrobe hides it.
        var clothes = AddBadge(wardrobe._unlockedParent, "To Put On");
        return new BottomPanelTabs
        {
            _shopButton = shop,
            _catButton = home,
            _playButton = play,
            _playButtonUnlim = endless,
            _wardrobeButton = wardrobe,
            _questButton = quests,
            _clothBadge = clothes,
            _wardrobeButtonBadge = wardrobe.Node.Add(new BottomPanelButtonBadgeAnim
            {
                button = wardrobe.button,
                Patch = wardrobe.Patch,
                _icon = wardrobe._icon,
                _lockedParent = wardrobe._lockedParent,
                _unlockedParent = wardrobe._unlockedParent,
                _badgeRoot = clothes.Node.Add(new CanvasGroup()),
                _badgeCount = clothes.Text,
            }),
        };
    }

    /// <summary>
    /// Adds a badge. It lies within the patch's width, so that those of the outer tabs are on the screen.
    /// </summary>
    internal static Badge AddBadge(Node tab, string name) => tab.AddBadge(name).At(Anchor.TopRight, 0, -14);

    /// <param name="opensEarly">Something that the player can buy opens it too, which its label tells.</param>
    static BottomPanelButtonAnim AddTab(UIRect row, PanelType type, string look,
        TutorialCustomTags tag = TutorialCustomTags.None, bool opensEarly = false)
    {
        // Places count from Play, which stands at 0; a type one higher than Play gets an x of 296.
        var tab = row.AddRect($"Tab {look}", patchSize).At((type - PanelType.Play) * Pitch, 0).Mirrored();
        var open = tab.AddButton("Open", _defaultSprite, patchSize);
        var icon = AddFace(open, look);
        open.Node.Add(new BlockableButton { customTag = (int)tag });

        var locked = tab.AddButton("Locked", Art.Get("ui/nav/tab_locked"), patchSize);
        var faded = AddFace(locked, look);
        (faded.Material, faded.Color, faded.Node.LocalScale) = (new Material("grey"), lockedTint, new Vector2(0.88f));
        locked.Part<TextProxy>("Caption").color = lockedTint;
        var padlock = locked.AddIcon("Padlock", "lock", 124).At(72, 22);
        locked.Node.Add(new ButtonClickSound { sfx = Motions.LockedSound });
        locked.Node.Add(new BlockableButton());
        locked.Node.Active = false;

        // A tab that opens early has a text of its own, such as nav/locked_home, and a bubble 120
        // taller for it.
        var label = AddLabel(locked, opensEarly ? tallLabelSize : labelSize);
        var anim = tab.Node.Add(new BottomPanelButtonAnim
        {
            button = open,
            Patch = open.Node.Get<Image>()!,
            _icon = icon,
            _lockedParent = locked.Node,
            _unlockedParent = open.Node,
            _lockedCanvas = label,
            _lockedText = label.Part<TextProxy>("Text"),
            LockedKey = opensEarly ? $"nav/locked_{look}" : "nav/locked",
        });
        locked.Wired = () =>
        {
            padlock.Nudge();
            anim.OnLockedClick();
        };
        return anim;
    }

    /// <returns>The icon.</returns>
    static Image AddFace(IHasNode patch, string look)
    {
        var icon = patch.AddOrnament("Icon", $"ui/nav/{look}", new(IconSize)).At(0, IconHeight);
        patch.AddPhrase("Caption", $"nav/{look}", caption, new(patchSize.X - 44, 64)).At(Anchor.Bottom, 0, 50);
        return icon;
    }

    /// <summary>A bubble above a locked tab, unseen until that is tapped.</summary>
    static CanvasGroup AddLabel(IHasNode patch, Vector2 size)
    {
        // Half the height is added so that the lower edge stays 65 above the patch: the offset is
        // 150 for a height of 170, and 210 for 290.
        var bubble = patch.AddOrnament("Label", "ui/bubble", size).At(Anchor.Top, 0, 65 + size.Y / 2);
        bubble.AddOrnament("Tail", "ui/bubble_tail", new(64, 48)).At(Anchor.Bottom, 0, -6);
        bubble.AddText("Text", "", Theme.Tip with { Size = 44, LineSpacing = 1.05f }, size - new Vector2(44, 50))
            .At(0, 4);
        // ShowLockedLabel raises this canvas above the bar's own; without it the label would keep
        // its place in the row, where later tabs can cover it.
        bubble.Node.Add(new Canvas());
        return bubble.Node.Add(new CanvasGroup { Alpha = 0 });
    }
}
