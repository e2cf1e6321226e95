using System.Diagnostics;
using Purlpaws.Engine;
using Purlpaws.Native;
using SkiaSharp;

namespace Purlpaws.Desktop;

/// <summary>Steps the game sixty times a second, whatever the monitor does, and shows the newest picture.</summary>
sealed class PlayLoop(GameWindow window, SpeakerDevice speaker, Options options)
{
    readonly long start = Stopwatch.GetTimestamp();
    readonly Pacer pacer = new();
    bool hasShown, isOver;

    /// <summary>False if a screenshot was asked for and has not been saved.</summary>
    public bool Succeeded { get; private set; } = options.Screenshot == null;

    public void Run()
    {
        window.WhileDragged = PlayOn;
        while (!isOver && window.PumpEvents() && !Device.QuitRequested)
        {
            // Out of sight, the game is to stay silent.
            if (!window.IsMinimised) speaker.Watch();
            PlayOn();
        }
    }

    void PlayOn()
    {
        DesktopNotifications.ShowDue();
        // Out of sight the game stands still, unless it is sending its save.
        bool isAsleep = window.IsMinimised && !GameStart.IsSending;
        int steps = isAsleep ? 0 : pacer.StepsAt(Stopwatch.GetElapsedTime(start).TotalSeconds);
        if (steps == 0)
        {
            Thread.Sleep(isAsleep ? 50 : 1);
        }
        else if (window.IsMinimised)
        {
            GameLoop.Step(steps);
        }
        else
        {
            GameLoop.Step(steps - 1);
            GameLoop.Step(ShowPicture);
        }
    }

    void ShowPicture()
    {
        isOver = options.Screenshot != null && Time.Unscaled + Time.Step / 2 >= options.After;
        window.Show(Camera.DrawAll, isOver ? Save : null);
        if (!hasShown) StartClock.Tell(StartClock.Alive);
        hasShown = true;
    }

    void Save(SKImage picture)
    {
        try
        {
            using var pixels = picture.ToRasterImage(true);
            using var png = pixels.Encode(SKEncodedImageFormat.Png, 100);
            SafeFile.Write(options.Screenshot!, png.SaveTo);
            Succeeded = true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"No screenshot in {options.Screenshot}: {error.Message}");
        }
    }
}
