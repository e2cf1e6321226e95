/*
 * Fills the popup's tag row and colour row from a garment's tag bits, colours and patterns.
 * SetupKnittedTags works these out from the yarn layers and passes them on to SetupTags and
 * SetupKnittingColorTags, while SetupShopColorTags takes a set of colour flags. Both colour paths
 * empty the row first, and AddColorTag shows it again with the first swatch, so a garment without
 * colours leaves no lone caption.
 */
using Purlpaws.Tags;

namespace Purlpaws;

// The two rows that say what a garment counts as in a contest: its styles, and its colours.
public sealed partial class ClothItemUI
{
    const float TagsOffset = 10, ColorsOffset = 10, SwatchSize = 80;

    public required Stack _tagRoot { get; init; }

    /// <summary>The row of the garment's colours, which begins with its caption.</summary>
    public required Stack _colorRoot { get; init; }

    public void SetupTags(long clothTags)
    {
        // Picks the known tags that share a bit with the mask: were they 1, 2 and 4, a mask of 5
        // would give 1 and 4.
        long[] tags = [.. ClothTags.All.Where(tag => (tag & clothTags) != 0)];
        _tagRoot.Node.Active = tags.Length > 0;
        foreach (long tag in tags)
        {
            var label = UIClothTag.AddTo(_tagRoot);
            label.Setup(tag);
            // A lone label may take the width it needs; several have to share the row.
            if (tags.Length > 1) label.TryLimitSize(UIClothTag.MaxWidthDefault);
        }
    }

    /// <summary>Shows the tags of a garment with these layers.</summary>
    internal void SetupKnittedTags(Item item, IEnumerable<(ChipColor Color, string? Pattern)> layers)
    {
        // This query is lazy and the next one walks the layers too, so the sequence must bear
        // being enumerated twice.
        var colors = layers.Select(static layer => layer.Color)
            .Where(static color => color is not (ChipColor.None or ChipColor.Random)).Distinct();
        // Except also drops duplicates, so a pattern used in three layers gives one swatch.
        string[] patterns = [.. layers.Select(static layer => layer.Pattern ?? "").Except([""])];
        SetupTags(item.longClothTag | (patterns.Any(SpecialCaseSettings.GivesBonus) ? ClothTags.Patterned : 0));
        SetupKnittingColorTags([.. colors], patterns);
    }

    public void SetupShopColorTags(ClothColor colors)
    {
        EmptyColorRow();
        foreach (var color in Enum.GetValues<ClothColor>())
        {
            // HasFlag is true for a flag of zero, so None has to be skipped by name.
            if (color == ClothColor.None || !colors.HasFlag(color)) continue;
            var chip = ClothTagSettings.ClothColorToChipColor(color);
            AddColorTag().SetColor(
                chip == ChipColor.None ? ClothTagSettings.GetCustomColor(color) : ColorViewSettings.GetColor(chip));
        }
    }

    /// <summary>The patterns join the row as they are loaded.</summary>
    public void SetupKnittingColorTags(IReadOnlyList<ChipColor>? colors, IReadOnlyList<string>? patterns)
    {
        EmptyColorRow();
        foreach (var color in colors ?? []) AddColorTag().SetColor(ColorViewSettings.GetColor(color));
        AddPatternTags(patterns ?? []).Forget();
    }

    /// <summary>
    /// Loads one pattern after another, which keeps their order; one that is unknown, fails to load
    /// or has no material is left out.
    /// </summary>
    async Task AddPatternTags(IReadOnlyList<string> patterns)
    {
        var token = DestroyToken;
        foreach (string guid in patterns)
        {
            if (Core.Get<ItemDB>()?.GetItemSafe(guid) is not { } pattern) continue;
            if (await ItemLease.Borrow(pattern, Node, token) is not { } view) continue;
            if (view.GetItemPart(PartNames.PatternUI)?.partRenderer?.Material is not { } shared) continue;

            // The loaded view's material is shared, so the tiling is set on a copy.
            var material = shared.Copy();
            // No tiling changes a yarn of one colour.
            if (SpecialCaseSettings.GivesBonus(guid))
            {
                var display = UIConfig.GetPatternDisplayData(guid);
                material.SetTiling(ItemPartView.PatternTexture, display.scale, display.offset);
            }
            AddColorTag().SetMaterial(material);
        }
    }

    void EmptyColorRow()
    {
        // Only swatches carry a ColorTagUI, so the caption stays.
        Helpers.DestroyTransformChilds(_colorRoot.Node, static child => child.Get<ColorTagUI>() != null);
        _colorRoot.Node.Active = false;
    }

    ColorTagUI AddColorTag()
    {
        _colorRoot.Node.Active = true;
        var swatch = _colorRoot.AddOrnament("Colour", "wardrobe/swatch", new(SwatchSize));
        swatch.AddOrnament("Rim", "wardrobe/swatch_rim").Fill();
        return swatch.Node.Add(new ColorTagUI { colorImg = swatch });
    }
}
