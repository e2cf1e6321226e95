using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>What every row of the quest tab is made of. The kinds of row move these about, and add their own.</summary>
public sealed class QuestCellParts
{
    public const float Width = 1380, Height = 340;

    /// <summary>The middles of the goal's picture and of the reward; the header and the bar lie between them.</summary>
    internal const float TargetX = -510, RewardX = 520;

    /// <summary>The left edge of header, bar and notes.</summary>
    internal const float TextLeft = 340;

    internal const float TextRight = 330, FootY = 100;

    const float FootHeight = 160;
    const int NewMarkOrder = 10;

    internal static readonly TextStyle HeaderStyle = Theme.Heading with { Size = 58, LineSpacing = 1.05f };

    internal static readonly Edges HeaderMargins = new(TextLeft, TextRight, 36, FootHeight);

    internal QuestCellParts(string name)
    {
        Root = new Node(name) { Layer = "UI" }.Add(new UIRect { Size = new(Width, Height) });
        _layoutElement = Root.Node.Add(new LayoutElement { PreferredHeight = Height });
        _contentController = Root.Node.Add(new ContentController());
        _allRoot = Root.AddRect("All").Fill().Node;
        _backgroundTile = _allRoot.AddImage("Card", Art.Get("quests/tab/card")).Fill();
        _bigButton = Root.Node.Add(new Button { Look = new() { HoveredSize = 1.01f, PressedSize = 0.98f } });
        Root.Node.Add(new ButtonClickSound());
        Root.Node.Add(new BlockableButton { customTag = (int)TutorialCustomTags.QuestIcon });
        _loadingRoot = _allRoot.AddSpinner("Loading", 130).Node;
        _contentRoot = _allRoot.AddRect("Content").Fill().Node;
        _clouds = _contentRoot.AddOrnament("Clouds", "quests/tab/clouds", new(Width - 28, 150)).Off()
            .At(Anchor.Bottom, 0, 98).Node;

        _questTargetViewRoot = _contentRoot.AddOrnament("Target", "quests/tab/patch", new(270))
            .At(Anchor.Top, TargetX, -Height / 2 + 4).Node;
        _questImageParent = AddAnchor(_questTargetViewRoot, "Picture", scale: 0.82f);
        _questImageParentLarge = AddAnchor(_questTargetViewRoot, "Large Picture", scale: 0.9f);

        _header = AddHeader("Header");
        Foot = _contentRoot.AddRect("Foot", new(Width - TextLeft - TextRight, Theme.Sizes.Touch))
            .At(Anchor.Bottom, (TextLeft - TextRight) / 2, FootY);
        var besideButton = new Edges(0, Theme.Sizes.Touch + Theme.Space.Small, 30, 30);
        _progressRoot = Foot.AddRect("Progress").Fill(besideButton).Node;
        _progressBar = _progressRoot.AddProgressBar("Bar").Fill();
        _progressCompleteText = AddNote("Every Win", "quest/tab/every_win").Off();
        _letsGoButton = Foot.AddIconButton("Play", ButtonKind.Second, "play", size: Theme.Sizes.Touch)
            .At(Anchor.Right, -Theme.Sizes.Touch / 2);
        _timerParent = _allRoot.AddRect("Timer").At(Anchor.Top, 150, 6).Scaled(0.85f).Node;

        _labelLocked = _contentRoot.AddRect("Locked").Fill().Off().Node;
        _labelLocked.AddIcon("Padlock", "lock", 170).At(Anchor.Top, TargetX, -Height / 2 + 8);
        _labelLockedText = _labelLocked.AddText("Level", "", Theme.Tip with { Color = Theme.Colors.Faded }, Foot.Size)
            .At(Anchor.Bottom, Foot.AnchoredPosition.X, FootY + Theme.Space.Small);
        _labelLockedText.Node.Get<Label>()!.Alignment = Anchor.Left;

        _rewardRoot = _contentRoot.AddRect("Reward").At(Anchor.Top, RewardX, -Height / 2).Node;
        _boxesView = AddDoily(_rewardRoot).Node;
        _questRewardImageParent = AddAnchor(_rewardRoot, "Picture", scale: 0.55f).At(0, 20);
        _questRewardTitle = AddRewardCaption(_rewardRoot);
        _questRewardDescription = _rewardRoot
            .AddText("Name", "", HeaderStyle with { Size = 38, LineSpacing = 0.95f }, new(290, 80)).At(0, -103);
        _multipleCountText = AddRewardCount(_rewardRoot);
        _multipleCountLabel = _multipleCountText.Node.Parent!.Off();

        var mark = _allRoot.AddBadge("New").WithPivot(Anchor.Left).At(Anchor.TopLeft, 10, -22);
        mark.Text.Say("quest/tab/new");
        mark.Node.Add(new Canvas { SortingLayer = DrawLayers.BottomPanel, SortingOrder = NewMarkOrder });
        _labelNewRoot = mark.Node;
    }

    public UIRect Root { get; }

    /// <summary>The line below the header, with the bar and the play button.</summary>
    public UIRect Foot { get; }

    public LayoutElement _layoutElement { get; }
    public ContentController _contentController { get; }

    /// <summary>The parent of everything in the row; switched off while the row is out of sight.</summary>
    public Node _allRoot { get; }

    public Node _loadingRoot { get; }
    public Node _contentRoot { get; }
    public Image _backgroundTile { get; }
    public Button _bigButton { get; }
    public Button _letsGoButton { get; }
    public TextProxy _header { get; }
    public Node _timerParent { get; }
    public Node _labelNewRoot { get; }
    public Node _labelLocked { get; }
    public TextProxy _labelLockedText { get; }

    /// <summary>Clouds behind the rows of streaks.</summary>
    public Node _clouds { get; }

    public Node _progressRoot { get; }
    public ProgressBar _progressBar { get; }

    /// <summary>Shown in place of the bar, for the small gifts of a streak.</summary>
    public TextProxy _progressCompleteText { get; }

    public Node _questTargetViewRoot { get; }

    /// <summary>The places of the goal's picture: with a bar, and without one.</summary>
    public Node _questImageParent { get; }

    public Node _questImageParentLarge { get; }

    public Node _rewardRoot { get; }
    public Node _boxesView { get; }
    public Node _questRewardImageParent { get; }
    public TextProxy _questRewardTitle { get; }
    public TextProxy _questRewardDescription { get; }
    public Node _multipleCountLabel { get; }
    public TextProxy _multipleCountText { get; }

    /// <summary>
    /// Only in rows of parties: the mark that the party is ready, and the text that the mark replaces.
    /// </summary>
    public Node? _buttonMetRoot { get; set; }

    public Node? _rewardText { get; set; }

    // What a row gives, as all rows of the tab show it.
    internal static Image AddDoily(IHasNode reward) =>
        reward.AddOrnament("Doily", "quests/tab/doily", new(184)).At(0, 18);

    internal static TextProxy AddRewardCaption(IHasNode reward) => reward
        .AddPhrase("Caption", "quest/tab/reward", Theme.SmallText with { Size = 40 }, new(270, 50)).At(0, 124);

    internal static TextProxy AddRewardCount(IHasNode reward) => reward
        .AddOrnament("Count", "ui/tag", new(170, 72)).At(0, -104).AddText("Digits", "", Theme.Number, new(140, 70))
        .At(0, 2);

    /// <summary>Adds the row's title. It has room for two lines, and grows with the row.</summary>
    internal TextProxy AddHeader(string name)
    {
        var header = _contentRoot.AddText(name, " \n ", HeaderStyle, Vector2.Zero)
            .Fill(HeaderMargins);
        header.Node.Get<Label>()!.Alignment = Anchor.Left;
        return header;
    }

    /// <summary>Adds a short text in place of the bar.</summary>
    internal TextProxy AddNote(string name, string key)
    {
        var note = Foot.AddPhrase(name, key, Theme.SmallText, Vector2.Zero)
            .Fill(new Edges(0, Theme.Sizes.Touch + Theme.Space.Small, 0, 0));
        note.Node.Get<Label>()!.Alignment = Anchor.Left;
        return note;
    }

    /// <summary>Mirrors the row for Arabic. Call it when the kind of row has put everything in its place.</summary>
    internal void Mirror()
    {
        foreach (var holder in (IHasNode[])[_allRoot, _contentRoot, Foot, _labelLocked]) holder.WithMirroredParts();
    }

    static Node AddAnchor(Node parent, string name, float scale)
    {
        var anchor = parent.AddRect(name).Node;
        anchor.LocalScale = new Vector2(scale);
        return anchor;
    }
}
