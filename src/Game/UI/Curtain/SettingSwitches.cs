/*
 * Adds a row of captioned icon buttons to a menu: one that opens the sight settings, then three
 * switches. AddLabelled builds a button and its caption, and AddSwitch adds the on and off
 * pictures and the checker that works with them. Only the three switches are handed back.
 */
namespace Purlpaws;

/// <summary>The row that every menu has: sight, hints, music and sounds. Each does its work by itself.</summary>
static class SettingSwitches
{
    const float Size = 190;

    public static (Button Hint, Button Music, Button Sound) AddSettingSwitches(this IHasNode parent)
    {
        var row = parent.AddRow("Switches", Theme.Space.Small);
        AddLabelled(row, "Accessibility", "eye", "pause/sight").Node.Add(new SpecialAbilitiesSettingsOpenButton());
        return (
            AddSwitch(row, "Hint Switch", "hint", static icons => new HintButtonChecker { _iconSwitcher = icons }),
            AddSwitch(row, "Music", "music", static icons => new MusicButtonChecker { _iconSwitcher = icons }),
            AddSwitch(row, "Sounds", "sound", static icons => new SoundButtonChecker { _iconSwitcher = icons }));
    }

    /// <summary>
    /// The icon's name yields all keys: "hint" gives the icon "hint_on", the caption "pause/hint"
    /// and the pictures "ui/icon_hint_on" and "ui/icon_hint_off".
    /// </summary>
    static Button AddSwitch(IHasNode row, string name, string icon, Func<IconSwitcher, Component> newSwitch)
    {
        var button = AddLabelled(row, name, $"{icon}_on", $"pause/{icon}");
        button.IsSwitch = true;
        // The inner Add runs first, so the IconSwitcher is there to be handed to the checker.
        button.Node.Add(newSwitch(button.Node.Add(new IconSwitcher
        {
            _iconTarget = button.Icon,
            _onIcon = Art.Get($"ui/icon_{icon}_on"),
            _offIcon = Art.Get($"ui/icon_{icon}_off"),
        })));
        return button;
    }

    static KitButton AddLabelled(IHasNode row, string name, string icon, string key)
    {
        var column = row.AddColumn($"{name} Column", 0);
        var button = column.AddIconButton(name, ButtonKind.Second, icon, size: Size);
        column.AddPhrase("Label", key, Theme.SmallText, new(Size + 2 * Theme.Space.Small, 70));
        return button;
    }
}
