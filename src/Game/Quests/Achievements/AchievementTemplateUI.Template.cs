/*
 * Builds the template of an achievement's cell in code and keeps the references that the rest of
 * the class works with. Register hands Build to Templates under Path. Build lays out the nodes
 * first, then adds the view to the cell's own node with its required references filled in. The
 * groups for progress and for completion use the same places, so only one of them can be shown
 * without overlap.
 */
namespace Purlpaws;

public partial class AchievementTemplateUI
{
    /// <summary>The path of its template.</summary>
    public const string Path = nameof(AchievementTemplateUI);

    /// <summary>
    /// The offsets in Build are fixed numbers that suit this width, from the medal at -525 to the
    /// rewards at 555, so a change here means moving them too.
    /// </summary>
    public static readonly Vector2 Size = new(1380, 320);

    /// <summary>
    /// Looked up at each read, so initialising the class does not yet ask Art for it.
    /// </summary>
    static Sprite _firstLevelSprite => Art.Get("ui/icon_lock");

    /// <summary>All but the cell's paper.</summary>
    public required Node _allRoot { get; init; }

    public required ContentController _contentController { get; init; }
    /// <summary>
    /// One for each rosette of the medal, with levels counted from 0 in the order that AddMedal
    /// returns them.
    /// </summary>
    public required List<TemplateEntry> entries { get; init; }
    public required Image _iconAnchor { get; init; }
    public required TextProxy _name { get; init; }
    public required TextProxy _description { get; init; }
    public required KitButton ShareButton { get; init; }
    public required Node _completeObj { get; init; }
    public required Node _progressObj { get; init; }
    public required ProgressBar _proggress { get; init; }

    /// <summary>
    /// It lies at the same spot as _itemReward and both start switched off, so turning on the two
    /// together would draw one over the other.
    /// </summary>
    public required Node _currencyReward { get; init; }
    public required Image _reward { get; init; }
    public required TextProxy _rewardCount { get; init; }
    public required Node _itemReward { get; init; }
    public required Node _itemRewardAnchor { get; init; }
    public required TextProxy _itemRewardCount { get; init; }

    internal static void Register() => Templates.Register(Path, Build);

    static Node Build()
    {
        // Texts and bar are centred on middle: 650 wide around -45, they reach from -370 to 280,
        // which leaves room for the medal on the left and for the share button at 395.
        const float middle = -45, width = 650, rewardAt = 555;
        var cell = new Node(Path) { Layer = "UI" }.Add(new UIRect { Size = Size });
        cell.AddImage("Paper", Art.Get("ui/panel")).Fill();
        var all = cell.AddRect("All");
        var (rosettes, icon) = all.AddRect("Medal").At(-525, -4).AddMedal(270);
        // The list makes it larger.
        icon.Node.Rect!.Size *= 0.9f;

        // Off at first, while Progress stays on, so a fresh cell looks unfinished until it is
        // filled.
        var complete = all.AddRect("Complete").Off();
        var praise = Theme.Heading with { Size = 54, Color = Theme.Colors.Second };
        complete.AddPhrase("Text", "achievement/complete", praise, new(width, 80)).At(middle, -80);
        complete.AddIcon("Done", "done", 170).At(rewardAt, 0);

        var progress = all.AddRect("Progress");
        var bar = progress.AddProgressBar("Bar").At(middle, -80);
        bar.Node.Rect!.Width = width;
        var currency = progress.AddRect("Currency").At(rewardAt, 0).Off();
        var item = progress.AddRect("Item").At(rewardAt, 0).Off();
        var anchor = item.AddRect("Anchor").At(0, 40).Node;
        anchor.LocalScale = new Vector2(0.6f);

        var view = cell.Node.Add(new AchievementTemplateUI
        {
            _allRoot = all.Node,
            _contentController = cell.Node.Add(new ContentController()),
            entries = [.. rosettes.Select(static (rosette, level) => new TemplateEntry(level, rosette))],
            _iconAnchor = icon,
            _name = all.AddText("Name", "", Theme.Heading with { Size = 60 }, new(width, 80)).At(middle, 88),
            _description = all.AddText("Description", "", Theme.SmallText, new(width, 70)).At(middle, 14),
            ShareButton = all.AddIconButton("Share", ButtonKind.Second, "share", size: Theme.Sizes.Touch)
                .At(395, 0).Off(),
            _completeObj = complete.Node,
            _progressObj = progress.Node,
            _proggress = bar,
            _currencyReward = currency.Node,
            _reward = currency.AddIcon("Icon", "coin", 140).At(0, 40),
            _rewardCount = AddCount(currency),
            _itemReward = item.Node,
            _itemRewardAnchor = anchor,
            _itemRewardCount = AddCount(item).AsTimes(),
        });
        // Comes after the view's initialiser, since that still adds the name, the description and
        // the share button to the first holder.
        foreach (var holder in (UIRect[])[all, complete, progress]) holder.WithMirroredParts();
        return view.Node;

        // Both kinds of reward get the same box, so the number stands in one place whichever is
        // shown.
        static TextProxy AddCount(IHasNode layout) =>
            layout.AddText("Count", "", Theme.Heading, new(170, 84)).At(0, -70);
    }
}
