namespace Purlpaws;

/// <summary>Pictures a second and the time of one, over half a second. Whether it shows outlives a restart.</summary>
public sealed class FpsCounter : Component
{
    const string SETTINGS_KEY = "FPS_COUNTER_SHOW";
    const float updateDelay = 0.5f;

    int frames, lastPicture;
    float deltaTime;
    long lastTime;

    public required Label fpsLabel { get; init; }
    public required Label frameTimeLabel { get; init; }

    public float fps { get; private set; }

    /// <summary>The time that a frame takes, in milliseconds.</summary>
    public float frameTime { get; private set; }

    public bool isEnabled { get; private set; }

    public void EnableCounter() => SetEnabled(true);
    public void DisableCounter() => SetEnabled(false);
    public void Toggle() => SetEnabled(!isEnabled);

    public void SetEnabled(bool state)
    {
        fpsLabel.Node.Active = frameTimeLabel.Node.Active = isEnabled = state;
        (lastPicture, lastTime) = (Camera.Picture, Device.MillisecondsSinceStart);
        Preferences.SetInt(SETTINGS_KEY, state ? 1 : 0);
    }

    internal static void AddTo(UIRect screen) => screen.Node.Add(new FpsCounter
    {
        fpsLabel = screen.AddLabel("Fps", "", DebugKit.Text).At(Anchor.Top, -420, -50),
        frameTimeLabel = screen.AddLabel("Frame Time", "", DebugKit.Text).At(Anchor.Top, -260, -50),
    });

    protected override void OnStart() => SetEnabled(Preferences.GetInt(SETTINGS_KEY) > 0);

    // By the machine's clock: a step is always a sixtieth of a second, however late it comes, and may show no picture.
    protected override void OnFrame()
    {
        if (!isEnabled || Camera.Picture == lastPicture) return;
        long now = Device.MillisecondsSinceStart;
        frames++;
        deltaTime += (now - lastTime) / 1000f;
        (lastPicture, lastTime) = (Camera.Picture, now);
        if (deltaTime <= updateDelay) return;

        (fps, frameTime) = (frames / deltaTime, deltaTime * 1000 / frames);
        (frames, deltaTime) = (0, deltaTime % updateDelay);
        (fpsLabel.Text, frameTimeLabel.Text) = ($"{fps:00} fps", $"{frameTime:00} ms");
    }
}
