namespace Purlpaws;

/// <summary>A small print of a photo that flies to where it is kept.</summary>
public sealed class SavePhotoAnimUI : BaseUI
{
    const float FlightTime = 0.9f, Lift = 260, LastScale = 0.3f;

    Action? _onShowComplete;

    public required Image preview { get; init; }

    /// <summary>The paper that <see cref="preview"/> lies on.</summary>
    public required Node print { get; init; }

    /// <summary>Lets the photo fly from one place of the world to another.</summary>
    public void Play(Sprite sprite, Vector2 start, Vector2 destination, Action? onComplete)
    {
        (_onShowComplete, preview.Sprite, print.Position) = (onComplete, sprite, start);
        Show();
        var peak = (start + destination) / 2 + new Vector2(0, Lift);
        print.ScaleTo(LastScale, FlightTime).WithEase(Ease.InCubic);
        print.MoveAlong([peak, destination], FlightTime).WithEase(Ease.InOutSine).Completed(OnPathComplete);
    }

    public void OnPathComplete()
    {
        _onShowComplete?.Invoke();
        print.ScaleTo(0, Theme.Motion.Quick).Completed(() => HideAndDestroy());
    }

    internal static void Register() => Templates.Register(Footprint.SavePhotoAnimUI, static () =>
    {
        // In front of the note about it, which opens while the photo flies.
        var screen = Kit.NewScreen(Footprint.SavePhotoAnimUI, DrawLayers.PopupTop, sortingOrder: 1);
        var paper = screen.AddOrnament("Print", "ui/tile", new(480, 680));
        paper.Node.LocalRotation = -6;
        var preview = paper.AddOrnament("Photo", null, new(408, 544)).At(0, 30);
        return screen.Node.Add(new SavePhotoAnimUI { preview = preview, print = paper.Node }).Node;
    });
}
