/*
 * Shows one of three states of the dress code sign: met, not met, or contest over. FillData and
 * FillFwOver switch between them, while ToggleDetails animates between the short and the detailed
 * text. Two flags carry the state across calls: _isExpanded names the size the sign is heading
 * for, and _fwIsOver makes ToggleDetails choose another size and leave the texts hidden.
 * Kit.AddDressCode builds the nodes and hands them to the widget, folded and without texts, so
 * FillData or FillFwOver has to follow.
 */
namespace Purlpaws;

/// <summary>Tells whether the pet's look meets the week's dress code. It can unfold to tell more.</summary>
public sealed class FashionHutConditionsMetWidgetUI : Component
{
    bool _isExpanded, _fwIsOver;

    public required Node metBg { get; init; }
    public required Node notMetBg { get; init; }
    public required Node metLabel { get; init; }
    public required Node notMetLabel { get; init; }
    public Node? conditionsTitle { get; init; }
    public Node? fwOverLabel { get; init; }
    public TextProxy? conditionsDescription { get; init; }
    public TextProxy? conditionsDetailedDescription { get; init; }
    public required Vector2 _initialSize { get; init; }
    public required Vector2 _expandedSize { get; init; }

    /// <summary>The size of the widget when it only says that the contest is over.</summary>
    public required Vector2 _overSize { get; init; }

    /// <summary>The tick of a look that passes.</summary>
    public required Node _metIcon { get; init; }
    public float _expandDuration { get; init; } = Theme.Motion.Normal;
    public Ease _expandEase { get; init; } = Ease.OutQuad;

    /// <summary>Folded and unfolded by these; a widget without them stays as it is.</summary>
    public Button? _metButton { get; init; }

    public Button? _notMetButton { get; init; }
    public required CanvasGroup _shortGroup { get; init; }
    public required CanvasGroup _expandedGroup { get; init; }

    public void FillData(bool areMet, string text, string detailedText)
    {
        // Only the way back from the over state needs a new size; at other times the size is left
        // alone, so a refresh doesn't disturb a fold that is still running. FillFwOver has set
        // _isExpanded, so the sign comes back unfolded unless it was toggled since.
        if (_fwIsOver) Node.Rect!.Size = _isExpanded ? _expandedSize : _initialSize;
        _fwIsOver = false;
        _metIcon.Active = true;
        conditionsTitle?.Active = true;
        fwOverLabel?.Active = false;
        metBg.Active = metLabel.Active = areMet;
        notMetBg.Active = notMetLabel.Active = !areMet;
        conditionsDescription?.text = text;
        conditionsDetailedDescription?.text = detailedText;
        (_shortGroup.Alpha, _expandedGroup.Alpha) = _isExpanded ? (0, 1) : (1, 0);
    }

    public void FillFwOver()
    {
        // Must be set before Expand, since ToggleDetails reads it to choose _overSize and to keep
        // both texts at alpha 0.
        _fwIsOver = metBg.Active = true;
        fwOverLabel?.Active = true;
        conditionsTitle?.Active = false;
        // The met ground stays active under the paper, so its tick has to be hidden separately.
        // FillData turns it on again.
        _metIcon.Active = notMetBg.Active = metLabel.Active = notMetLabel.Active = false;
        _shortGroup.Alpha = _expandedGroup.Alpha = 0;
        Expand();
    }

    public void Expand()
    {
        if (!_isExpanded) ToggleDetails();
    }

    public void ToggleDetails()
    {
        // Stops the running fold, which carries this widget as its id, before the current size is
        // read. A tap while the sign grows from height 160 to 480 and has reached 320 thus folds
        // it from 320 back to 160, without a jump and over the full duration.
        Tweens.Kill(this);
        var (size, brief, full) = _isExpanded ? (_initialSize, 1, 0) : (_expandedSize, 0, 1);
        if (_fwIsOver) size = _overSize;
        var (rect, from) = (Node.Rect!, Node.Rect!.Size);
        Tweens.Value(0, 1, _expandDuration, way => rect.Size = Vector2.Lerp(from, size, way))
            .WithEase(_expandEase).Id(this).LivingWith(this);
        if (!_fwIsOver)
        {
            _shortGroup.FadeTo(brief, _expandDuration).WithEase(_expandEase).Id(this);
            _expandedGroup.FadeTo(full, _expandDuration).WithEase(_expandEase).Id(this);
        }
        // Flips as soon as the motion starts, not when it ends, so a tap halfway turns the sign
        // around.
        _isExpanded = !_isExpanded;
    }

    protected override void OnCreate()
    {
        _metButton?.Clicked += ToggleDetails;
        _notMetButton?.Clicked += ToggleDetails;
    }
}

public static partial class Kit
{
    const float DressCodeIcon = 120, OverHeight = 170;

    /// <summary>A felt sign with the week's dress code.</summary>
    /// <param name="unfolded">Its size with all details; none if it doesn't unfold.</param>
    public static FashionHutConditionsMetWidgetUI AddDressCode(
        this IHasNode parent, string name, Vector2 size, Vector2? unfolded = null)
    {
        var sign = parent.AddRect(name, size);
        var (met, notMet) = (AddGround("Met", "met"), AddGround("Not Met", "not_met"));
        var brief = AddWords("Brief", out var description);
        var full = AddWords("Full", out var details);
        full.Alpha = 0;
        // Plain paper covers the green, which would praise the look, and its button: there is nothing left to unfold.
        var over = sign.AddImage("Over", Art.Get("ui/panel")).Fill();
        over.AddPhrase("Words", "wardrobe/contest_over", Theme.Heading, Vector2.Zero)
            .Fill(new Edges(Theme.Space.Normal, Theme.Space.Normal, 30, 46));
        over.Node.Active = false;
        // Without an unfolded size all three sizes are the same and there are no buttons, so
        // Expand swaps the texts but keeps the size. With a size of 900×260 and an unfolded one of
        // 900×600, the over state measures 900×170.
        return sign.Node.Add(new FashionHutConditionsMetWidgetUI
        {
            metBg = met.Node,
            notMetBg = notMet.Node,
            metLabel = AddHeading("Met Label", "hut/dress_code/met"),
            notMetLabel = AddHeading("Not Met Label", "hut/dress_code/not_met"),
            fwOverLabel = over.Node,
            conditionsDescription = description,
            conditionsDetailedDescription = details,
            _initialSize = size,
            _expandedSize = unfolded ?? size,
            _overSize = unfolded == null ? size : size with { Y = OverHeight },
            _metIcon = met.Part<Image>("Icon").Node,
            _metButton = unfolded == null ? null : AddButton(met),
            _notMetButton = unfolded == null ? null : AddButton(notMet),
            _shortGroup = brief,
            _expandedGroup = full,
        });

        // Both grounds get a button because FillData shows just one of them at a time.
        static Button AddButton(Image ground)
        {
            ground.Node.Add(new ButtonClickSound());
            return ground.Node.Add(new Button { IsSwitch = true });
        }

        Image AddGround(string part, string look)
        {
            var ground = sign.AddImage(part, Art.Get($"contest/{look}")).Fill();
            // The tick is looked up by the name "Icon" when the widget is built, so both places
            // must use the same name.
            ground.AddOrnament("Icon", $"contest/icon_{look}", new(DressCodeIcon)).At(Anchor.TopLeft, 90, -90);
            return ground;
        }

        CanvasGroup AddWords(string part, out TextProxy text)
        {
            text = sign.AddText(part, "", Theme.Text with { Size = 50 }, Vector2.Zero).Fill(new Edges(50, 50, 140, 40));
            return text.Node.Add(new CanvasGroup());
        }

        // The width follows the folded size, 640 for a sign 900 wide, and doesn't change when the
        // sign unfolds.
        Node AddHeading(string part, string key) => sign
            .AddPhrase(part, key, Theme.Heading with { Size = 54 }, new(size.X - 260, 90)).At(Anchor.Top, 30, -90).Node;
    }
}
