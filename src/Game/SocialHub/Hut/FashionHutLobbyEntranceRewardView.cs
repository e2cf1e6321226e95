/*
 * Draws a gift of a fashion week as a card: picture, name or count, badges, time limit, and the
 * gems given in its place. AddTo builds the card with empty texts, and Setup then fills it from an
 * item and its flags. The picture arrives separately, through ShowSprite. Setup reaches some nodes
 * through their parents, so it depends on the nesting that AddTo creates.
 */
namespace Purlpaws;

/// <summary>One gift of a fashion week, on a card.</summary>
public sealed class FashionHutLobbyEntranceRewardView : SimpleViewLoaderBase
{
    const EItemPartViewMode VIEW_MODE = EItemPartViewMode.ChestView;
    const int LayerOrder = 34, MinutesInHour = 60;

    /// <summary>
    /// Has to stay above specialName, which reads its Size: static fields are initialised in the
    /// order they are written.
    /// </summary>
    static readonly TextStyle nameStyle = Theme.Heading with { Size = 42 };

    // The special card is dark.
    static readonly TextStyle specialName = Theme.ButtonText with { Size = nameStyle.Size };
    static readonly TextStyle specialCount = Theme.Number with { Size = Theme.Count.Size };

    public required Image _icon { get; init; }
    public required TextProxy _itemNameLabel { get; init; }

    /// <summary>The gems that the player gets in place of the reward.</summary>
    public required TextProxy _alternativeGemsCount { get; init; }

    public required Node regularBack { get; init; }
    public required Node specialBack { get; init; }
    public required Node specialBadge { get; init; }

    /// <summary>The player has it only until the next week begins.</summary>
    public required Node removableBadge { get; init; }

    public required TextProxy timeLabel { get; init; }
    public Vector2 _currencyRegularScale { get; init; } = new(0.7f);

    protected override Drawable Icon => _icon;

    /// <param name="alternativeCurrency">More than 0 if the player has the item already.</param>
    public void Setup(
        Item item, bool isSpecial, bool isExclusive, bool isRemovable, int alternativeCurrency, int quantity)
    {
        SetLayerAndOrder(DrawLayers.UI, LayerOrder);
        viewMode = VIEW_MODE;
        // A count takes the place of the name as soon as either number exceeds 1. Quantity 3
        // without gems shows "×3"; quantity 1 with 50 gems shows "×1" and "×50"; quantity 1
        // without gems shows the item's name.
        bool isCount = alternativeCurrency > 1 || quantity > 1;
        _itemNameLabel.text = isCount ? $"×{quantity}" : item.localizedName.value;
        _itemNameLabel.Label?.Style = isSpecial ? isCount ? specialCount : specialName
            : isCount ? Theme.Count : nameStyle;
        _alternativeGemsCount.text = alternativeCurrency < 2 ? $"{alternativeCurrency}" : $"×{alternativeCurrency}";
        (regularBack.Active, specialBack.Active) = (!isSpecial, isSpecial);
        (specialBadge.Active, removableBadge.Active) = (isExclusive, isRemovable);

        // Switches the whole tag, so that the diamond disappears together with its number.
        _alternativeGemsCount.Node.Parent?.Active = alternativeCurrency > 0;
        // Fades the picture's parent only; name and badges keep their full strength.
        _icon.Node.Parent!.GetOrAdd<CanvasGroup>().Alpha = alternativeCurrency > 0 ? 0.45f : 1;

        timeLabel.Node.Active = item.statsLimitMinutes > 0;
        // Divides as float and rounds to whole hours, a half going to the even number: 90 minutes
        // give "2h", and so do 150.
        timeLabel.text = $"{MathF.Round((float)item.statsLimitMinutes / MinutesInHour)}h";
        Setup(item);
        ApplySpecialCases(item.guid, alternativeCurrency > 0);
    }

    /// <summary>Money is drawn smaller than things.</summary>
    public void ApplySpecialCases(string itemGuid, bool isAlternative)
    {
        // Coins and gems that are replaced by other gems keep the full scale.
        if (!isAlternative && (itemGuid == GuidHelper.GetCoinsGuid || itemGuid == GuidHelper.GetGemsGuid))
            _icon.Node.LocalScale = _currencyRegularScale;
    }

    internal static FashionHutLobbyEntranceRewardView AddTo(IHasNode parent, string name)
    {
        var card = parent.AddRect(name, new(320, 380));
        var (regular, special) = (AddGround("Card", "prize"), AddGround("Special Card", "prize_special"));
        // A node of its own around the picture, because Setup fades the picture's parent. Directly
        // on the card, the picture would take the whole card with it.
        var place = card.AddRect("Place", new(230)).At(0, 54);
        var icon = place.AddOrnament("Icon", null, new(230));
        icon.KeepsShape = true;
        var instead = card.AddTag("Instead", "diamond").Scaled(0.8f).At(Anchor.Bottom, 0, -10);
        return card.Node.Add(new FashionHutLobbyEntranceRewardView
        {
            _icon = icon,
            _loadingRoot = card.AddSpinner("Loading", 120).At(0, 54).Node,
            _itemNameLabel = card.AddText("Name", "", nameStyle, new(236, 96))
                .At(Anchor.Bottom, 0, 90),
            _alternativeGemsCount = instead.AddText("Count", "", Theme.Number),
            regularBack = regular,
            specialBack = special,
            specialBadge = AddBadge("Exclusive", "exclusive", Anchor.TopLeft),
            removableBadge = AddBadge("Removable", "removable", Anchor.TopRight),
            timeLabel = card.AddText("Time", "", Theme.Number, new(140, 70)).At(Anchor.Top, 0, -20),
        });

        Node AddGround(string part, string art) => card.AddOrnament(part, $"contest/{art}").Fill().Node;

        Node AddBadge(string part, string look, Vector2 corner) =>
            card.AddOrnament(part, $"contest/badge_{look}", new(110)).At(corner).Node;
    }

    protected override void ShowSprite(Sprite? sprite) => _icon.Sprite = sprite;
}
