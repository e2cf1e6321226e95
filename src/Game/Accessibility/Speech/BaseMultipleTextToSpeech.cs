namespace Purlpaws;

/// <summary>Reads a group of texts, one after the other, until its screen closes.</summary>
public abstract class BaseMultipleTextToSpeech : BaseTextToSpeechMono
{
    /// <summary>These come first.</summary>
    public TextProxy[] _textProxies { get; init; } = [];

    /// <summary>Then all that can be seen below this.</summary>
    public Node? _textProxiesRoot { get; init; }

    /// <summary>Begins anew if it is still reading.</summary>
    public async Task PlayAll()
    {
        int turn = ++Turn;
        foreach (var proxy in (TextProxy[])[.. _textProxies, .. _textProxiesRoot?.GetAllBelow<TextProxy>() ?? []])
        {
            if (turn != Turn) return;
            if (proxy.IsAlive() && proxy.text != "") await Play(proxy.text);
            else if (_textProxies.Contains(proxy)) GameLogger.Error("textProxy is null!");
        }
    }
}

/// <summary>A speaker button for a group of texts.</summary>
public sealed class ButtonMultipleTextToSpeech : BaseMultipleTextToSpeech
{
    /// <summary>On another object, for it is hidden while speech is off.</summary>
    public required Button _button { get; init; }

    public void SetButtonVisibility(bool visible) => _button.Node.Active = visible;

    protected override void OnCreate() => _button.Clicked += () => PlayAll().Forget();

    protected override void OnTtsStateChangedHandler(bool isOn) => SetButtonVisibility(isOn);
}

/// <summary>The same for a thing in the world, which has a collider in place of a button.</summary>
public sealed class MapButtonMultipleTextToSpeech : BaseMultipleTextToSpeech
{
    public required Node _buttonView { get; init; }
    public required MapClickListener _tapArea { get; init; }

    public void SetButtonVisibility(bool visible) => _buttonView.Active = visible;

    protected override void OnCreate() => _tapArea.OnTap += () => PlayAll().Forget();

    protected override void OnTtsStateChangedHandler(bool isOn) => SetButtonVisibility(isOn);
}

/// <summary>Tells of a press on its object's collider.</summary>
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
    public static KitButton AddSpeaker(this IHasNode parent, IHasNode texts)
    {
        var button = AddSpeakerButton(parent);
        parent.Node.Add(new ButtonMultipleTextToSpeech { _button = button, _textProxiesRoot = texts.Node });
        return button;
    }

    /// <summary>The same for one text.</summary>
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
