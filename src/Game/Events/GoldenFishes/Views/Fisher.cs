/*
 * Builds one row of the leaderboard and the bubble that opens beside the row's gift. AddTo makes
 * the nodes, then Setup writes a participant into them through the setters and hands the rewards
 * to GoldenFishRewardHint, which adds one column for each item it can find. A click on a gift box
 * only raises onRewardBoxClick; the owner of the list decides whose bubble to show or hide.
 * Columns are added to those already there, so a row is to be filled once.
 */
using Purlpaws.GoldenFishes;

namespace Purlpaws;

/// <summary>One row of the board: place, pet, name, catch, and the gift that the place would bring.</summary>
public sealed class Fisher : Component
{
    /// <summary>
    /// GoldenFishRewardHint places its bubble by this height and the leaderboard works out its
    /// scroll offset from it, so a change here moves both.
    /// </summary>
    internal const float Height = 156;
    internal const string Gift = "board/box_5";

    /// <summary>
    /// Shared by both boxes and the hint, so the bubble's tail stays in line with the gift.
    /// </summary>
    const float GiftX = 436;

    /// <summary>The pictures of the medals, from the first place down.</summary>
    internal static readonly string[] Medals = ["quests/rosette_3", "quests/rosette_2", "quests/rosette_1"];

    readonly Image _participantLabel, _placeTape, _cat, _rewardBox, _rewardBoxBig;
    readonly TextProxy _name, _place, _pointsText;
    readonly GoldenFishRewardHint _rewardHint;

    Fisher(Image row)
    {
        _participantLabel = row;
        _placeTape = row.AddOrnament("Medal", null, new(140)).At(-432, -4);
        _place = row.AddText("Place", "", Theme.Tab, new(110, 90)).At(-432, 4);
        _cat = row.AddOrnament("Pet", null, new(132)).At(-300, 2);
        _name = row.AddText("Name", "", Theme.Tab, new(330, 90)).At(-55, 0);
        row.AddOrnament("Fish", "board/chips/golden_fish", new(92)).At(165, 0);
        _pointsText = row.AddText("Catch", "", Theme.Tab, new(150, 90)).At(285, 0);
        // Both boxes lie on the same spot, and SetPlace shows one of them: the 144 box for first
        // place, the 108 box for the others.
        _rewardBox = AddBox("Gift", 108);
        _rewardBoxBig = AddBox("Big Gift", 144);
        _rewardHint = GoldenFishRewardHint.AddTo(row).At(GiftX, 0);
        row.WithMirroredParts();

        Image AddBox(string name, float size)
        {
            var box = row.AddImage(name, Art.Get(Gift), new(size)).At(GiftX, 2);
            // The event is read at the moment of the click, so a handler added after the row was
            // built is still called, and a row without handlers ignores the click.
            box.Node.Add(new Button { IsSwitch = true, Wired = () => onRewardBoxClick?.Invoke(this) });
            box.Node.Add(new ButtonClickSound());
            return box;
        }
    }

    public event Action<Fisher>? onRewardBoxClick;

    public int Points { get; private set; }
    public int Place { get; private set; }
    public bool IsMe { get; private set; }
    public string Name { get => _name.text; set => _name.text = value; }

    /// <summary>
    /// The rank must be at least 1, or SetPlace throws before the score and the rewards are
    /// written.
    /// </summary>
    public void Setup(
        LeaderboardParticipant participant, Func<string, Sprite?> getPreview, GoldenFishesRewardDto[]? rewards)
    {
        // A missing name becomes an empty one. The next line reads the label back, so the player's
        // own row gets the "you" text when nothing is left of the name, while a nameless rival
        // stays blank.
        Name = Censor.CheckWithCensor(CatLook.ProcessCatNameChars(participant.Cat.CatName) ?? "");
        if (participant.IsMe && Name == "") _name.Say("fishes/you");
        _cat.Sprite = getPreview(participant.Cat.CatSkinItemId);
        _cat.Node.Active = _cat.Sprite != null;
        SetPlace(participant.Rank);
        SetPoints(participant.Score);
        SetIsMe(participant.IsMe);
        LoadRewards(rewards);
    }

    /// <summary>
    /// Place 1 gets the big box and Medals[0], place 3 the small box and Medals[2]; place 4 has no
    /// medal, only its number.
    /// </summary>
    public void SetPlace(int place)
    {
        if (place < 1) throw new ArgumentException("Place couldn't be less than 1");
        Place = place;
        _place.text = Kit.Digits(place);
        (_rewardBoxBig.Node.Active, _rewardBox.Node.Active) = (place == 1, place > 1);
        _placeTape.Node.Active = place <= Medals.Length;
        if (place <= Medals.Length) _placeTape.Sprite = Art.Get(Medals[place - 1]);
    }

    public void SetIsMe(bool isMe)
    {
        IsMe = isMe;
        _participantLabel.Sprite = Art.Get(isMe ? "quests/tab/card_gold" : "ui/tile");
        _pointsText.color = isMe ? Theme.Colors.Ink : Theme.Colors.Faded;
    }

    /// <summary>
    /// Number and label are set together, so that Points always matches what the row shows.
    /// </summary>
    public void SetPoints(int points) => (Points, _pointsText.text) = (points, Kit.Digits(points));
    public void ResetPoints() => SetPoints(0);

    /// <summary>
    /// The throw comes while the argument is worked out, so a negative amount leaves the points as
    /// they were. Zero is allowed.
    /// </summary>
    public void AddPoints(int points) =>
        SetPoints(points >= 0 ? Points + points : throw new ArgumentException("Points couldn't be less than 0"));

    public void LoadRewards(GoldenFishesRewardDto[]? rewards) => _rewardHint.LoadRewards(rewards);
    public void ShowRewards() => _rewardHint.Show();
    public void HideRewards() => _rewardHint.Hide();
    public void ToggleRewards() => _rewardHint.Toggle();

    internal static Fisher AddTo(Node list) => Templates.Build(() =>
    {
        var row = new Node("Fisher") { Layer = list.Layer }.Add(new UIRect { Size = new(1040, Height) });
        return row.Node.Add(new Fisher(row.AddImage("Tape", null).Fill())).Node;
    }, list).Get<Fisher>()!;
}

/// <summary>The bubble that tells what is in a row's gift. It points at that from below, or from above at the list's
/// foot, and leaves the row itself to be read.</summary>
public sealed class GoldenFishRewardHint : Component
{
    const float _fadeDuration = 0.5f;

    const float ColumnWidth = 190, BubbleHeight = 216, Margin = 30;

    public required CanvasGroup _canvasGroup { get; init; }
    public required Image Bubble { get; init; }
    public required Image Tail { get; init; }
    public required Stack Items { get; init; }
    /// <summary>
    /// Changes when a fade starts, not when it ends, so a Toggle in the middle of a fade turns it
    /// round.
    /// </summary>
    public bool active { get; private set; }

    /// <summary>
    /// Null counts as no rewards. The width comes from the columns really added, so an item missing
    /// from ItemDB takes no space: two columns give 190 * 2 + 2 * 30 = 440.
    /// </summary>
    public void LoadRewards(GoldenFishesRewardDto[]? rewards)
    {
        foreach (var reward in rewards ?? [])
        {
            if (Core.Get<ItemDB>()?.GetItemSafe(reward.itemGuid) is not { } item) continue;
            var column = Items.AddRect("Reward");
            column.Size = new(ColumnWidth, BubbleHeight);
            var loader = column.Node.Add(new SimpleItemViewLoader
            {
                _icon = column.AddOrnament("Icon", null, new(104)).At(0, 34),
                _amountText = column.AddText("Amount", "", Theme.Tab with { Size = 48 }, new(180, 64)).At(0, -52)
                    .AsTimes(),
            });
            loader.Setup(item, reward.quantity, EItemPartViewMode.ChestView, showSingleAmount: true);
            loader.Load();
        }
        Bubble.Node.Rect!.Width = ColumnWidth * Items.Node.Children.Count + 2 * Margin;
    }

    /// <summary>
    /// The sorting order and the side are worked out on each call, because scrolling may have moved
    /// the row since the last one.
    /// </summary>
    public void Show()
    {
        // Over the rows that follow.
        var (own, popup) = (Node.Get<Canvas>()!, Node.Get<Canvas>()!.Root);
        (own.SortingLayer, own.SortingOrder) = (popup.SortingLayer, popup.SortingOrder + 1);
        PointAtGift(HasRoomBelow ? -1 : 1);
        Fade(true);
    }

    public void Hide() => Fade(false);

    public void Toggle()
    {
        if (active) Hide();
        else Show();
    }

    internal static GoldenFishRewardHint AddTo(IHasNode row)
    {
        var tip = row.AddRect("Hint");
        tip.Node.Add(new Canvas());
        // The pivot is on the right, so more columns widen the bubble to the left and its right
        // edge stays 88 from the gift's centre.
        var bubble = tip.AddOrnament("Bubble", "ui/bubble", new(0, BubbleHeight)).WithPivot(Anchor.Right).At(88, 0);
        return tip.Node.Add(new GoldenFishRewardHint
        {
            _canvasGroup = tip.Node.Add(new CanvasGroup { Alpha = 0 }),
            Bubble = bubble.Mirrored(),
            Tail = tip.AddOrnament("Tail", "ui/bubble_tail", new(64, 48)),
            Items = bubble.AddCenteredRow(0, 0),
        });
    }

    bool HasRoomBelow
    {
        get
        {
            if (Node.GetAbove<ScrollView>() is not { Viewport: var window }) return true;
            float foot = window.Node.FromLocal(window.Local.Min).Y;
            // Takes the point 78 + 216 = 294 below the row's centre and asks if it is still above
            // the lower edge of the scroll window. Both heights are converted by FromLocal before
            // they are compared.
            return Node.FromLocal(new Vector2(0, -Fisher.Height / 2 - BubbleHeight)).Y > foot;
        }
    }

    /// <param name="side">1 from above, -1 from below.</param>
    void PointAtGift(float side)
    {
        // With side 1 the bubble's centre is at 78 + 24 + 108 = 210 and the tail at 78 + 14 = 92;
        // with side -1 both are negative and the tail is turned upside down.
        const float edge = Fisher.Height / 2;
        Bubble.Node.Rect!.AnchoredPosition =
            Bubble.Node.Rect.AnchoredPosition with { Y = side * (edge + 24 + BubbleHeight / 2) };
        Tail.At(0, side * (edge + 14));
        Tail.Node.LocalScale = new Vector2(1, side);
    }

    void Fade(bool isShown)
    {
        // A fade still running must stop first, or two tweens would pull the alpha different ways.
        Tweens.Kill(_canvasGroup);
        _canvasGroup.FadeTo(isShown ? 1 : 0, _fadeDuration);
        active = isShown;
    }
}
