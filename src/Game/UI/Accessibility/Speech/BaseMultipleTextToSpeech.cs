namespace Purlpaws;

/// <summary>Reads a group of texts, one after the other, until its screen closes.</summary>
public abstract class BaseMultipleTextToSpeech : BaseTextToSpeechMono
{
    /// <summary>The texts that are read first.</summary>
    public TextProxy[] _textProxies { get; init; } = [];

    /// <summary>After <see cref="_textProxies"/>, all other visible texts below this object are read.</summary>
    public Node? _textProxiesRoot { get; init; }

    /// <summary>Reads all texts, from the beginning if it is still reading.</summary>
    public async Task PlayAll()
    {
        var turn = TakeTurn();
        foreach (var proxy in _textProxies.Union(_textProxiesRoot?.GetAllBelow<TextProxy>() ?? [])
            .DistinctBy(static proxy => NumberOf(proxy)?.Node ?? proxy.Node))
        {
            turn.ThrowIfCancellationRequested();
            if (proxy.IsAlive() && (!IsSeen(proxy) || IsMark(proxy.text))) continue;
            if (proxy.IsAlive() && proxy.text != "") await Play(TextOnLabel(proxy), turn);
            else if (_textProxies.Contains(proxy)) GameLogger.Error("textProxy is null!");
        }
    }

    /// <summary>It is neither switched off nor faded out.</summary>
    static bool IsSeen(TextProxy proxy)
    {
        if (proxy.Label is not { IsActive: true, Alpha: > 0 }) return false;
        for (var node = proxy.Node; node != null; node = node.Parent)
            if (node.Get<CanvasGroup>() is { Enabled: true, Alpha: <= 0 }) return false;
        return true;
    }

    /// <summary>The colon between two parts of a countdown isn't for the ear.</summary>
    static bool IsMark(string text) => text != "" && !text.Any(char.IsLetterOrDigit);

    /// <summary>The row that holds a "1/2" in three texts, which are read as one.</summary>
    static Stack? NumberOf(TextProxy proxy) => proxy.Node.Parent?.Get<Stack>() is { IsNumber: true } row ? row : null;

    /// <summary>The player sees "×3" where code has written "*3". Arabic is turned round for its label.</summary>
    static string TextOnLabel(TextProxy proxy) =>
        NumberOf(proxy) is { } row ? string.Concat(row.Node.GetAllBelow<TextProxy>().Select(static part => part.text))
        : proxy.Label is { RightToLeft: false } label ? label.Text : proxy.text;
}

/// <summary>A speaker button for a group of texts.</summary>
public sealed class ButtonMultipleTextToSpeech : BaseMultipleTextToSpeech
{
    /// <summary>The button to press. It is another object, because it is hidden while speech is off.</summary>
    public required Button _button { get; init; }

    public void SetButtonVisibility(bool visible) => _button.Node.Active = visible;

    protected override void OnCreate() => _button.Clicked += () => PlayAll().Forget();

    protected override void OnTtsStateChangedHandler(bool isOn) => SetButtonVisibility(isOn);
}

/// <summary>
/// A speaker for a group of texts that belongs to a thing in the world, which has a collider in place of a button.
/// </summary>
public sealed class MapButtonMultipleTextToSpeech : BaseMultipleTextToSpeech
{
    public required Node _buttonView { get; init; }
    public required MapClickListener _tapArea { get; init; }

    public void SetButtonVisibility(bool visible) => _buttonView.Active = visible;

    protected override void OnCreate() => _tapArea.OnTap += () => PlayAll().Forget();

    protected override void OnTtsStateChangedHandler(bool isOn) => SetButtonVisibility(isOn);
}

/// <summary>Raises an event when its object's collider is pressed.</summary>
public sealed class MapClickListener : Component
{
    public event Action? OnTap;

    protected override void OnFrame()
    {
        if (!Input.WentDown || UIEvents.IsPointerOver || Camera.Showing(Node) is not { } camera) return;
        if (Colliders.At(camera.ScreenToWorld(Input.Position)).Exists(hit => hit.Node == Node)) OnTap?.Invoke();
    }
}

public static partial class Kit
{
    /// <summary>A button that reads out all texts below an element. It is there only while speech is on.</summary>
    /// <param name="first">The texts to begin with. All others follow in hierarchy order.</param>
    public static KitButton AddSpeaker(this IHasNode parent, IHasNode texts, params TextProxy[] first)
    {
        var button = AddSpeakerButton(parent);
        parent.Node.Add(new ButtonMultipleTextToSpeech
        {
            _button = button, _textProxies = first, _textProxiesRoot = texts.Node,
        });
        return button;
    }

    /// <summary>A button that reads out one text. It is there only while speech is on.</summary>
    public static KitButton AddSpeaker(this IHasNode parent, TextProxy text)
    {
        var button = AddSpeakerButton(parent);
        parent.Node.Add(new ButtonTextToSpeech { _button = button, TextProxy = text });
        return button;
    }

    static KitButton AddSpeakerButton(IHasNode parent)
    {
        var button = parent.AddIconButton("Speaker", ButtonKind.Second, "speech", size: Theme.Sizes.Touch);
        button.Node.Active = false;
        return button;
    }
}
