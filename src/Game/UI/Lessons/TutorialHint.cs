namespace Purlpaws;

/// <summary>A line of text that pops in, and goes after a while or at a press on it. Nothing shows it today.</summary>
public sealed class TutorialHint : BaseUI
{
    public enum TutorialHintType { FirstMatch = 0 }

    const float _scaleTime = Theme.Motion.Slow;

    bool _checkPanel;

    public required UIRect _panel { get; init; }
    public required TextProxy _txt { get; init; }

    /// <summary>The panel of the hint. A press in it closes the hint.</summary>
    public required UIRect _currentPanel { get; init; }

    public void Setup(TutorialHintType type)
    {
        if (type != TutorialHintType.FirstMatch) return;
        var text = new LocalizedString { localizationKey = "ui/tutorial_hint/first_match" };
        SetupText(text.value, destroyTime: 3, animate: true, Ease.OutBack);
    }

    /// <param name="animate">Without it the panel stays collapsed.</param>
    public void SetupText(string text, float destroyTime, bool animate, Ease ease)
    {
        if (!animate) return;
        _txt.text = text;
        _panel.Node.ScaleTo(1, _scaleTime).WithEase(ease).Completed(() =>
        {
            _checkPanel = true;
            Node.DestroyAfter(destroyTime);
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _panel.Node.LocalScale = Vector2.Zero;
    }

    protected override void OnFrame()
    {
        if (_checkPanel && Input.Held && TutorialUI.IsPointerIn(_currentPanel)) Node.Destroy();
    }

    internal static Node Build()
    {
        var screen = Kit.NewScreen(Footprint.TutorialHint, DrawLayers.TutorialUI);
        var (panel, text, _) = TutorialUI.AddTextPanel(screen);
        panel.At(Anchor.Top, 0, -520);
        return screen.Node.Add(new TutorialHint { _panel = panel, _txt = text, _currentPanel = panel }).Node;
    }
}

/// <summary>Marks a template as a part of a lesson on the board. No template has it today.</summary>
public sealed class TutorialMatch3UI : Component;
