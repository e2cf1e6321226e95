/*
 * Lists ready-made openings of popups, so that each can be brought up without the situation that
 * normally calls for it. An entry joins a template path, a variant name and a delegate; path and
 * variant together tell entries apart, as with the plain no-connection popup and its "again". The
 * popups open only when a delegate runs, through the UIManager, their own CreateAndShow, or Create
 * and Show.
 */
namespace Purlpaws;

/// <summary>The popups that any subsystem may need.</summary>
sealed class UISamples : SampleSet
{
    /// <summary>
    /// Looked up at each read, and the samples read it inside their delegates, so the text is in
    /// the language current when the popup opens.
    /// </summary>
    static string WeekEnded => LocalizedString.Of("ui/fashion_week/week_ends_error");

    protected override Sample[] Samples =>
    [
        new(Footprint.ProtocolMismatchPopup, "", () => Core.Get<UIManager>()!.ShowProtocolMismatchPopup()),
        new(Footprint.NoConnectionPopup, "", () => Core.Get<UIManager>()!.ShowNoConnectionPopup()!.Show()),
        new(Footprint.NoConnectionPopup, "again", static () =>
        {
            // Needs the UIManager service to exist by the time the sample runs; the same popup
            // instance is then shown and switched to its retry state.
            var popup = Core.Get<UIManager>()!.ShowNoConnectionPopup()!;
            popup.Show();
            popup.SetRetry();
        }),
        new(Footprint.NetworkErrorPopup, "", () => NetworkErrorPopup.CreateAndShow(NetworkErrorType.Server)),
        new(Footprint.NetworkErrorPopup, "unknown", () => NetworkErrorPopup.CreateAndShow(NetworkErrorType.Unknown)),
        new(Footprint.NetworkErrorPopup, "retry",
            () => NetworkErrorPopup.CreateAndShow(NetworkErrorType.NoConnection, null, () => { })),
        new(Footprint.LoadingProgress, "", () => Create<HintUI>(Footprint.LoadingProgress).Show()),
        new(Footprint.NetworkActivityIndicator, "", NetworkActivityIndicator.CreateAndShow),
        new(Footprint.SimpleErrorPopup, "", () => SimpleErrorPopup.CreateAndShow(WeekEnded, null)),
        new(Footprint.SimpleErrorPopup, "timed",
            () => SimpleErrorPopup.CreateAndShow(WeekEnded, TimeSpan.FromSeconds(3))),
        new(Footprint.KnittingNotEnoughYarns, "", () => Create<BaseUI>(Footprint.KnittingNotEnoughYarns).Show())
            { Seconds = 1 },
        .. ((string[])[QuitGameUI.TemplatePath, Footprint.DailyQuitPopup, Footprint.DogsIntroPopup,
                Footprint.HintPopup])
            .Select(static path => new Sample(path, "", () => Create<BaseUI>(path).Show())),
    ];
}
