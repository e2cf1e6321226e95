using Purlpaws.GoldenFishes;

namespace Purlpaws;

/// <summary>One row of the board: place, pet, name, catch, and the gift that the place would bring.</summary>
public sealed class Fisher : Component
{
    internal const float Height = 156;
    internal const string Gift = "board/box_5";

    /// <summary>From the first place down.</summary>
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
        _rewardBox = AddBox("Gift", 108);
        _rewardBoxBig = AddBox("Big Gift", 144);
        _rewardHint = GoldenFishRewardHint.AddTo(row).At(60, 0);
        row.WithMirroredParts();

        Image AddBox(string name, float size)
        {
            var box = row.AddImage(name, Art.Get(Gift), new(size)).At(436, 2);
            box.Node.Add(new Button { Wired = () => onRewardBoxClick?.Invoke(this) });
            return box;
        }
    }

    public event Action<Fisher>? onRewardBoxClick;

    public int Points { get; private set; }
    public int Place { get; private set; }
    public bool IsMe { get; private set; }
    public string Name { get => _name.text; set => _name.text = value; }

    public void Setup(
        LeaderboardParticipant participant, Func<string, Sprite?> getPreview, GoldenFishesRewardDto[]? rewards)
    {
        Name = Censor.CheckWithCensor(CatLook.ProcessCatNameChars(participant.Cat.CatName) ?? "");
        if (participant.IsMe && Name == "") _name.Say("fishes/you");
        _cat.Sprite = getPreview(participant.Cat.CatSkinItemId);
        _cat.Node.Active = _cat.Sprite != null;
        SetPlace(participant.Rank);
        SetPoints(participant.Score);
        SetIsMe(participant.IsMe);
        LoadRewards(rewards);
    }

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

    public void SetPoints(int points) => (Points, _pointsText.text) = (points, Kit.Digits(points));
    public void ResetPoints() => SetPoints(0);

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

/// <summary>The bubble that tells what is in a row's gift.</summary>
public sealed class GoldenFishRewardHint : Component
{
    const float _fadeDuration = 0.5f;

    public required CanvasGroup _canvasGroup { get; init; }
    public required Stack Items { get; init; }
    public bool active { get; private set; }

    public void LoadRewards(GoldenFishesRewardDto[]? rewards)
    {
        foreach (var reward in rewards ?? [])
        {
            if (Core.Get<ItemDB>()?.GetItemSafe(reward.itemGuid) is not { } item) continue;
            var slot = Items.AddRect("Reward");
            slot.Size = new(196, 130);
            var amount = slot.AddText("Amount", "", Theme.Tab with { Size = 44 }, new(108, 64)).At(44, 4);
            amount.Node.Get<Label>()!.Alignment = Anchor.Left;
            var loader = slot.Node.Add(new SimpleItemViewLoader
            {
                _icon = slot.AddOrnament("Icon", null, new(84)).At(-52, 4),
                _amountText = amount.AsTimes(),
            });
            slot.WithMirroredParts();
            loader.Setup(item, reward.quantity, EItemPartViewMode.ChestView, showSingleAmount: true);
            loader.Load();
        }
    }

    public void Show() => Fade(true);
    public void Hide() => Fade(false);
    public void Toggle() => Fade(!active);

    internal static GoldenFishRewardHint AddTo(IHasNode row)
    {
        var bubble = row.AddOrnament("Hint", "ui/bubble", new(620, Fisher.Height - 4));
        return bubble.Node.Add(new GoldenFishRewardHint
        {
            _canvasGroup = bubble.Node.Add(new CanvasGroup { Alpha = 0 }),
            Items = bubble.AddCenteredRow(0, 0),
        });
    }

    void Fade(bool isShown)
    {
        Tweens.Kill(_canvasGroup);
        _canvasGroup.FadeTo(isShown ? 1 : 0, _fadeDuration);
        active = isShown;
    }
}
