/*
 * Runs a countdown as a routine that rewrites the digits once a frame until the deadline, then
 * hides them and raises OnTimeExpired. PlayToEnd starts it at once on an active node; otherwise it
 * keeps the deadline in awaitedEnd, and OnEnable hands that back to PlayToEnd. Only _root, a child
 * node, is hidden between countdowns, so the component itself can stay active and run the routine.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// An offer's countdown in hours, minutes and seconds; it shows only while it runs. No screen has it today.
/// </summary>
public sealed class ShopOfferTimer : Component
{
    public const string Path = "Shop/OfferTimer";

    /// <summary>
    /// Minutes stand at 0 and seconds at 94 within their group; moved by -47, the pair lies at -47
    /// and 47, centred.
    /// </summary>
    const float MinutesAloneX = -47, HoursWidth = 80;

    DateTime? awaitedEnd;
    Routine? countdown;

    public event Action? OnTimeExpired;

    public required Node _root { get; init; }

    /// <summary>The hours. Their parent also holds the dots that follow them.</summary>
    public required TextProxy _timeHrs { get; init; }

    public required TextProxy _timeMin { get; init; }
    public required TextProxy _timeSec { get; init; }

    /// <summary>Counts down to that time. If the timer is switched off, it starts when it is switched on.</summary>
    public void PlayToEnd(DateTime endTime)
    {
        // Two routines at once would write the same digits and each raise OnTimeExpired.
        countdown?.Stop();
        awaitedEnd = IsActive ? null : endTime;
        if (IsActive) countdown = StartRoutine(CountDown(endTime));
    }

    internal static void Register() => Templates.Register(Path, static () =>
    {
        var style = Theme.Number with { Size = 48 };
        var timer = new Node("Offer Timer") { Layer = "UI" }.Add(new UIRect { Size = new(330, 96) });
        var strip = timer.AddOrnament("Digits", "ui/tag", timer.Size);
        var hours = strip.AddRect("Hours").At(-94, 0);
        hours.AddText("Dots", ":", style).At(47, 4);
        var minutes = strip.AddRect("Minutes And Seconds");
        minutes.AddText("Dots", ":", style).At(47, 4);
        return timer.Node.Add(new ShopOfferTimer
        {
            _root = strip.Node,
            _timeHrs = hours.AddText("Number", "", style, new(84, 80)),
            _timeMin = minutes.AddText("Minutes", "", style, new(84, 80)),
            _timeSec = minutes.AddText("Seconds", "", style, new(84, 80)).At(94, 0),
        }).Node;
    });

    protected override void OnCreate() => _root.Active = false;

    protected override void OnEnable()
    {
        if (awaitedEnd is { } end) PlayToEnd(end);
    }

    IEnumerator CountDown(DateTime endTime)
    {
        _root.Active = true;
        // Asked once, as the countdown starts. The hours must still be active, or a second short
        // countdown would narrow the strip again: from 330 to 250, then to 170.
        if (endTime.Since(UnbiasedTime.Now).TotalMinutes <= 60 && _timeHrs.Node.Parent is { Active: true } hours)
        {
            hours.Active = false;
            _timeMin.Node.Parent?.At(MinutesAloneX, 0);
            _root.Rect?.Width -= HoursWidth;
        }

        // A deadline that has already passed skips the loop and expires at once.
        for (TimeSpan left; (left = endTime.Since(UnbiasedTime.Now)) > TimeSpan.Zero;)
        {
            // TotalHours counts whole days in: 26 hours, 5 minutes and 9 seconds read 26:05:09,
            // where Hours would give 02.
            _timeHrs.text = $"{(int)left.TotalHours:00}";
            _timeMin.text = $"{left.Minutes:00}";
            _timeSec.text = $"{left.Seconds:00}";
            yield return null;
        }

        _root.Active = false;
        OnTimeExpired.SafeInvoke();
    }
}
