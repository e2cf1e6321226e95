/*
 * Lays out the popup with the settings for seeing, for hearing and for the pets, and hands its
 * controls to a SpecialAbilitiesSettingsWindow. Build makes three cards and fills them through the
 * helpers, whose returned controls become the window's members. Many captions are looked up under
 * keys made from the names passed in, so such a name is more than a label.
 */
namespace Purlpaws;

public sealed partial class SpecialAbilitiesSettingsWindow
{
    const float Width = 1400, IconSize = 104, ChipSize = 132, PetScale = 0.55f;

    internal static void Register() => Templates.Register(Footprint.SpecAbillitiesSettingsWindowUri, Build);

    static Node Build()
    {
        var window = new PopupWindow(Footprint.SpecAbillitiesSettingsWindowUri, "access/title")
        {
            Closable = true, Width = Width,
        };
        window.Panel.Body.Spacing = Theme.Space.Small;

        var seeing = AddGroup(window, "Seeing");
        AddChips(seeing);
        var colours = AddModes(seeing);
        var shapes = AddSetting(seeing, "Shapes", "shapes");
        var hints = AddSetting(seeing, "Hints", "hint_on");

        var hearing = AddGroup(window, "Hearing");
        var speech = AddSetting(hearing, "Speech", "speech");
        var volume = hearing.AddRow("Loudness").FullWidth();
        volume.AddIcon("Icon", "sound_on", IconSize);

        var card = window.AddCard("Company");
        var company = card.AddRow("Row").FullWidth();
        var pets = AddPets(company);
        var kinds = company.AddColumn("Kinds", 0).FullWidth();
        kinds.AddPhrase("Text", "access/company", Theme.SmallText);

        // Some controls are added only while these members are set, in the order written: the
        // slider, the note about the voice, then Cats before Dogs. Reordering the lines reorders
        // the nodes.
        return window.For(new SpecialAbilitiesSettingsWindow
        {
            _colorCorrectionSelector = colours,
            _m3ShapesEnableToggle = shapes,
            _hintsToggle = hints,
            _ttsEnableToggle = speech,
            _volumeSlider = volume.AddSlider("Volume"),
            NoVoice = hearing.AddPhrase("No Voice", "access/no_voice", Theme.SmallText).Node,
            _petPreviewController = pets,
            Company = card.Node,
            _showCatsToggle = AddSetting(kinds, "Cats", icon: null),
            _showDogsToggle = AddSetting(kinds, "Dogs", icon: null),
            _okButton = window.Buttons.AddMainButton("OK", "access/done"),
        });
    }

    static Stack AddGroup(PopupWindow window, string name)
    {
        var card = window.AddCard(name);
        card.Spacing = 0;
        return card;
    }

    /// <summary>
    /// The name also makes the caption's key: "Shapes" gives "access/shapes", so a new name needs a
    /// phrase to match. Without an icon the row begins with its text. Tapping to hear the text is
    /// tied to the text's node, not to the row.
    /// </summary>
    static SlideSwitch AddSetting(Stack group, string name, string? icon)
    {
        var row = group.AddRow($"{name} Row").FullWidth();
        if (icon != null) row.AddIcon("Icon", icon, IconSize);
        row.AddPhrase("Text", $"access/{name.ToLowerInvariant()}", Theme.Text).Node.Add(new TapTextToSpeech());
        row.AddGap();
        return row.AddSwitch(name);
    }

    /// <summary>Flowers differ by colour alone, so they show what a correction and the shapes do.</summary>
    static void AddChips(Stack group)
    {
        // Each colour in the list needs a flower sprite whose name ends in the colour in lower
        // case.
        var row = group.AddRow("Preview", 0);
        foreach (var color in Types.chipColors)
        {
            var chip = row.AddOrnament($"{color}", $"board/flower@{color}".ToLowerInvariant(), new(ChipSize));
            // Half the chip's size, 132 / 2 = 66, and moved by a quarter, 33, to the right and
            // down.
            var shape = chip.AddImage("Shape", ColorblindSpritesConfigSO.GetSprite(color), new(ChipSize / 2))
                .At(ChipSize / 4, -ChipSize / 4);
            chip.Node.Add(new ChipColorTag { _view = shape.Node });
        }
    }

    static ColorCorrectionSelector AddModes(Stack group)
    {
        var row = group.AddRow("Colours", Theme.Space.Tiny).FullWidth();
        row.Padding = Edges.Of(0, Theme.Space.Tiny);
        // The conversion keeps the order, so the toggle at an index belongs to the mode at that
        // index. AddMode also adds the tile to the row as it goes.
        var toggles = Array.ConvertAll(ColorCorrectionSelector.Modes, AddMode);
        return row.Node.Add(new ColorCorrectionSelector { Toggles = toggles });

        Toggle AddMode(ColorMode mode)
        {
            var tile = row.AddImage($"{mode}", Art.Get("ui/tile"), new(0, Theme.Sizes.ButtonHeight)).FullWidth();
            tile.AddPhrase("Text", $"access/{mode.ToString().ToLowerInvariant()}", Theme.Tip, Vector2.Zero)
                .Fill(Edges.Of(Theme.Space.Small, Theme.Space.Small));
            return tile.Node.Add(new Toggle { Mark = tile.AddOrnament("Checked", "ui/tile_checked").Fill(-4).Node });
        }
    }

    static SettingsPetPreviewController AddPets(Stack row)
    {
        const float distance = 280;
        // The places stand at -140 and 140, which is 280 apart, and the stage is twice that
        // distance wide plus a margin.
        var stage = row.AddRect("Pets", new(2 * distance + Theme.Space.Large, 330));
        return stage.Node.Add(
            new SettingsPetPreviewController { _pet1Container = AddPlace(-1), _pet2Container = AddPlace(1) });

        Node AddPlace(int side)
        {
            var place = stage.AddRect("Place").At(Anchor.Bottom, side * distance / 2, Theme.Space.Tiny).Node;
            // Scales the place, so that whatever is put into it shrinks with it.
            place.LocalScale = new Vector2(PetScale);
            return place;
        }
    }
}
