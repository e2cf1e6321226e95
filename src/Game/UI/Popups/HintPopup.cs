namespace Purlpaws;

/// <summary>One of the tips that shorten a wait. It outlives a change of scene. Nothing opens it today.</summary>
public sealed class HintPopup : AnimatedUI
{
    public required TextProxy hintText { get; init; }

    public override void Show(Action? cb = null, params object?[] args)
    {
        base.Show(cb, args);
        hintText.text = Core.Get<HintController>()?.randomHint ?? "";
    }

    internal static void Register() => Templates.Register(Footprint.HintPopup, static () =>
    {
        var window = new PopupWindow(Footprint.HintPopup, "tip/title") { Closable = true };
        window.AddStillLife("Picture", "board/chips/red", "ui/icon_hint_on", "board/chips/blue");
        return window.For(new HintPopup { hintText = window.AddText("Text", "", Theme.Text) });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.KeepAcrossScenes();
    }
}
