namespace Purlpaws;

/// <summary>Tells whether the pet's look meets the week's dress code. It can unfold to tell more.</summary>
public sealed class FashionHutConditionsMetWidgetUI : Component
{
    bool _isExpanded, _fwIsOver;
    Vector2 _initialSize;
    UIRect _rectTransform = null!;

    public required Node metBg { get; init; }
    public required Node notMetBg { get; init; }
    public required Node metLabel { get; init; }
    public required Node notMetLabel { get; init; }
    public Node? conditionsTitle { get; init; }
    public Node? fwOverLabel { get; init; }
    public TextProxy? conditionsDescription { get; init; }
    public TextProxy? conditionsDetailedDescription { get; init; }
    public Vector2 _expandedSize { get; init; }
    public float _expandDuration { get; init; } = Theme.Motion.Normal;
    public Ease _expandEase { get; init; } = Ease.OutQuad;

    /// <summary>Folded and unfolded by these; a widget without them stays as it is.</summary>
    public Button? _metButton { get; init; }

    public Button? _notMetButton { get; init; }
    public required CanvasGroup _shortGroup { get; init; }
    public required CanvasGroup _expandedGroup { get; init; }

    public void FillData(bool areMet, string text, string detailedText)
    {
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
        _fwIsOver = metBg.Active = true;
        fwOverLabel?.Active = true;
        conditionsTitle?.Active = false;
        notMetBg.Active = metLabel.Active = notMetLabel.Active = false;
        _shortGroup.Alpha = _expandedGroup.Alpha = 0;
        Expand();
    }

    public void Expand()
    {
        if (!_isExpanded) ToggleDetails();
    }

    public void ToggleDetails()
    {
        Tweens.Kill(this);
        var (size, brief, full) = _isExpanded ? (_initialSize, 1, 0) : (_expandedSize, 0, 1);
        var from = _rectTransform.Size;
        Tweens.Value(0, 1, _expandDuration, way => _rectTransform.Size = Vector2.Lerp(from, size, way))
            .WithEase(_expandEase).Id(this).LivingWith(this);
        if (!_fwIsOver)
        {
            _shortGroup.FadeTo(brief, _expandDuration).WithEase(_expandEase).Id(this);
            _expandedGroup.FadeTo(full, _expandDuration).WithEase(_expandEase).Id(this);
        }
        _isExpanded = !_isExpanded;
    }

    protected override void OnCreate()
    {
        _rectTransform = Node.Rect!;
        _initialSize = _rectTransform.Size;
        _metButton?.Clicked += ToggleDetails;
        _notMetButton?.Clicked += ToggleDetails;
    }
}
