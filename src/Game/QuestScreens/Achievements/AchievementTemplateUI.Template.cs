/*
 * Builds the achievement cell and holds the references that its behaviour works on. Register
 * offers Build under Path; each build makes the paper, then a second layer with the medal, the
 * texts and two states in the same place, complete and progress, of which Setup shows one. The
 * rewards lie inside the progress state and start switched off, until SetCurrencyReward or
 * SetItemReward turns one on. Mirroring comes last, once the parts are in place.
 */
namespace Purlpaws;

public partial class AchievementTemplateUI
{
    public const string Path = nameof(AchievementTemplateUI);

    static Sprite _firstLevelSprite => Art.Get("ui/icon_star_off");

    /// <summary>All but the cell's paper.</summary>
    public required Node _allRoot { get; init; }

    public required ContentController _contentController { get; init; }
    public required List<TemplateEntry> entries { get; init; }
    public required Image _iconAnchor { get; init; }
    public required TextProxy _name { get; init; }
    public required TextProxy _description { get; init; }
    public required KitButton ShareButton { get; init; }
    public required Node _completeObj { get; init; }
    public required Node _progressObj { get; init; }
    public required ProgressBar _proggress { get; init; }

    public required Node _currencyReward { get; init; }
    public required Image _reward { get; init; }
    public required TextProxy _rewardCount { get; init; }
    public required Node _itemReward { get; init; }
    public required Node _itemRewardAnchor { get; init; }
    public required TextProxy _itemRewardCount { get; init; }

    internal static void Register() => Templates.Register(Path, Build);

    /// <summary>A row of the quest tab: text at the left, its progress below, the reward at the right.</summary>
    static Node Build()
    {
        const float height = QuestCellParts.Height, left = QuestCellParts.TextLeft;
        const float width = QuestCellParts.Width - left - QuestCellParts.TextRight;
        // The column's right end holds the share button, so the bar stops short by the button's
        // width and a small gap.
        const float barWidth = width - Theme.Sizes.Touch - Theme.Space.Small;
        // FootY counts from the cell's lower edge, but At with Anchor.Left counts from the middle:
        // in a cell 300 high, 50 becomes -100.
        const float footY = QuestCellParts.FootY - height / 2;
        var cell = new Node(Path) { Layer = "UI" }.Add(new UIRect { Size = new(QuestCellParts.Width, height) });
        cell.AddImage("Card", Art.Get("quests/tab/card")).Fill();
        // Switched off as a whole while the cell is out of sight; the cell's own node stays on,
        // and with it the ContentController.
        var all = cell.AddRect("All", cell.Size);
        var (rosettes, icon) = all.AddRect("Medal").At(QuestCellParts.TargetX, 0).AddMedal(280);
        // The list makes it larger.
        icon.Node.Rect!.Size *= 0.9f;

        var complete = all.AddRect("Complete", all.Size).Off();
        var praise = Theme.Heading with { Size = 54, Color = Theme.Colors.Done };
        AtTextLeft(complete.AddPhrase("Text", "achievement/complete", praise, new(barWidth, 80)), footY);
        complete.AddIcon("Done", "done", 170).At(QuestCellParts.RewardX, 0);

        var progress = all.AddRect("Progress", all.Size);
        var bar = progress.AddProgressBar("Bar");
        bar.Node.Rect!.Size = new(barWidth, 80);
        bar.WithPivot(Anchor.Left).At(Anchor.Left, left, footY);
        var (currency, item) = (AddReward("Currency"), AddReward("Item"));
        var anchor = item.AddRect("Anchor").At(0, 20).Node;
        // A booster's copy is parented here without keeping its world scale, so it is shown at
        // half size.
        anchor.LocalScale = new Vector2(0.5f);

        // The rosettes come in order of level, so the index from 0 serves as each entry's level.
        var view = cell.Node.Add(new AchievementTemplateUI
        {
            _allRoot = all.Node,
            _contentController = cell.Node.Add(new ContentController()),
            entries = [.. rosettes.Select(static (rosette, level) => new TemplateEntry(level, rosette))],
            _iconAnchor = icon,
            _name = AtTextLeft(all.AddText("Name", "", QuestCellParts.HeaderStyle, new(width, 76)), 104),
            _description = AtTextLeft(all.AddText("Description", "", Theme.SmallText, new(width, 64)), 40),
            ShareButton = complete.AddIconButton("Share", ButtonKind.Second, "share", size: Theme.Sizes.Touch)
                .WithPivot(Anchor.Right).At(Anchor.Right, -QuestCellParts.TextRight, footY),
            _completeObj = complete.Node,
            _progressObj = progress.Node,
            _proggress = bar,
            _currencyReward = currency.Node,
            _reward = currency.AddIcon("Icon", "coin", 112).At(0, 20),
            _rewardCount = QuestCellParts.AddRewardCount(currency),
            _itemReward = item.Node,
            _itemRewardAnchor = anchor,
            _itemRewardCount = QuestCellParts.AddRewardCount(item).AsTimes(),
        });
        // Has to follow the initializer above, which still adds the texts and the share button; a
        // part added after this call would be missed.
        foreach (var holder in (UIRect[])[all, complete, progress]) holder.WithMirroredParts();
        return view.Node;

        UIRect AddReward(string name)
        {
            var reward = progress.AddRect(name).At(QuestCellParts.RewardX, 0).Off();
            QuestCellParts.AddDoily(reward);
            QuestCellParts.AddRewardCaption(reward);
            return reward;
        }

        // The pivot is at the left too, so texts of any width start at the same x.
        static TextProxy AtTextLeft(TextProxy text, float y)
        {
            text.Label!.Alignment = Anchor.Left;
            return text.WithPivot(Anchor.Left).At(Anchor.Left, left, y);
        }
    }
}
