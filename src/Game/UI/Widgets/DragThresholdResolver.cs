namespace Purlpaws;

/// <summary>Keeps the way that starts a drag the same for the hand, however large the window and fine its pixels.
/// </summary>
public sealed class DragThresholdResolver : Component
{
    const int Pixels = 5, AtDotsPerInch = 160;

    protected override void OnCreate() => Screen.Fit(this, Resolve);

    static void Resolve() => UIEvents.DragThreshold =
        Math.Max(Pixels, (int)(Device.Facts.ScreenDensity * Pixels / AtDotsPerInch)) / Screen.PixelsPerUnit;
}
