/*
 * Builds the nodes of a task's card and connects them to a TaskView, in two forms. TemplateOf
 * gives the full card for a list, with paper, cover, reward and play button, while AddBare gives
 * only the icon, the progress and the description. Both use AddTask and AddReward and supply each
 * part that TaskView requires, so that its updates work on either form without asking which one it
 * is.
 */
namespace Purlpaws.MonthlyCollection.Views;

public sealed partial class TaskView
{
    public static readonly Vector2 Size = new(430, 510);

    /// <summary>
    /// The height above the card's lower edge at which the reward and the done mark both sit. They
    /// can share it because UpdateReward shows only one of them at a time.
    /// </summary>
    const float FootY = 58;

    static readonly TextStyle story = Theme.Text with { Size = 46, LineSpacing = 1 };

    /// <summary>The card that a list shows.</summary>
    internal static Template TemplateOf(string art) => new($"collection/{art}", () =>
    {
        // The outer node keeps the card's place in the list while the body inside it moves.
        var card = new Node("Task") { Layer = "UI" }.Add(new UIRect { Size = Size });
        card.Node.Add(new TouchArea());
        // It catches touches in front of the other cards, too.
        var body = card.AddElement("Body", Size, new TouchArea());
        body.AddOrnament("Paper", $"collection/{art}", Size);
        var (icon, description) = AddTask(body);
        // The order sets what the cover hides. The mask comes after the paper and the task but
        // before the reward, the done mark and the play button, so it dims the description and
        // leaves those three clear. It uses the paper's own picture and size, so its outline
        // matches the card.
        var (mask, reward) = (body.AddOrnament("Mask", $"collection/{art}", Size), AddReward(body));
        (mask.Color, mask.Alpha) = (Theme.Colors.Paper, 0.6f);
        return card.Node.Add(new TaskView
        {
            Look = new() { HoveredSize = 1.02f, PressedSize = 0.98f },
            ContentBody = body.Node,
            _conditionIcon = icon,
            _description = description,
            _reward = reward,
            _doneMark = body.AddIcon("Done", "done", 88).At(Anchor.Bottom, 0, FootY).Node,
            _unavailableMask = mask.Node,
            _playButton = AddPlayButton(body),
        }).Node;
    });

    /// <summary>The bare task, on a coupon that has a place of its own for the reward.</summary>
    internal static TaskView AddBare(IHasNode parent)
    {
        var card = parent.AddRect("Task", Size);
        var (icon, description) = AddTask(card);
        // The parts that TaskView requires but this card must not show hang from one node that is
        // off. TaskView still switches them one by one, for instance the done mark, and they stay
        // unseen because their parent is off.
        var unseen = card.AddRect("Unseen").Off();
        return card.Node.Add(new TaskView
        {
            ContentBody = card.Node,
            _conditionIcon = icon,
            _description = description,
            _reward = AddReward(unseen.AddRect("Reward Place")),
            _doneMark = unseen.AddRect("Done").Node,
            _unavailableMask = unseen.AddRect("Mask").Node,
            _playButton = unseen.AddIconButton("Play", ButtonKind.Main, "play"),
        });
    }

    static KitButton AddPlayButton(IHasNode body)
    {
        // Placed 102 below the card's lower edge, so it hangs outside the card. It starts switched
        // off, and SetPlayButtonVisibility brings it out.
        var play = body.AddMainButton("Play", "ui/quest_goto").At(Anchor.Bottom, 0, -102);
        play.Node.Rect!.Size = new(Size.X, Theme.Sizes.Touch);
        return play.Off();
    }

    static (ConditionIconView, TextProxy) AddTask(IHasNode body)
    {
        var place = body.AddRect("Icon").At(0, 152).Scaled(0.74f);
        var bar = body.AddOrnament("Progress", "ui/progress_back", new(320, 56)).At(0, 38);
        var filler = bar.AddOrnament("Filling", "ui/progress_fill").Fill(6).Turned();
        // A child of the bar that is added after the filling, so the numbers stay readable on top
        // of it.
        var counter = bar.AddText("Count", "", Theme.Number with { Size = 44 }, new(300, 56));
        var icon = body.Node.Add(new ConditionIconView
        {
            IconPlace = place.Node,
            _progressbar = bar.Node.Add(new ProgressBar { _filler = filler }),
            _counterView = counter.Node.Add(new CounterView
            {
                _valueInfo = counter,
                _format = new() { localizationKey = "collection/progress" },
            }),
        });
        // The text starts empty, and UpdateDescription fills it once there is a model.
        return (icon, body.AddText("Text", "", story, new(380, 120)).At(0, -62));
    }

    static RewardDataView AddReward(IHasNode body)
    {
        var reward = body.AddRect("Reward").At(Anchor.Bottom, 0, FootY);
        return reward.Node.Add(new RewardDataView { _rewardText = reward.AddCoupons("Coupons") });
    }
}
