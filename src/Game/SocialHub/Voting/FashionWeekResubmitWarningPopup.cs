/*
 * Asks the player to confirm before a new look replaces the one already entered in the contest,
 * and shows the entered pet in a sad mood. The constructor builds the window, OnCreate starts
 * loading the pet, and OnEnable starts a routine that closes the popup once no week is active.
 * Saying yes only raises OnResubmitApprovedResult, while the back button, the cross and the
 * backdrop close the popup directly. The pet's loading and dressing share one token source, which
 * is cancelled on destruction.
 */
using System.Collections;

namespace SocialHub.FashionHut;

/// <summary>Asks whether a new look shall take the place of the last one, which is sad about it.</summary>
public sealed class FashionWeekResubmitWarningPopup : AnimatedUI, IBackable
{
    /// <summary>
    /// Despite its name, this fills the line with the pet's name, while the window's title has its
    /// own key in Register.
    /// </summary>
    const string TitleKey = "ui/fashion_week/resubmit_warning_popup/ribbon_title";
    const float CheckInterval = 1;
    const int PetOrder = 10;

    readonly CancellationTokenSource _cts = new();
    readonly Button crossButton, backButton, okButton;
    readonly TextProxy descriptionText;
    readonly UIRect catViewRoot;

    FashionWeekResubmitWarningPopup(PopupWindow window)
    {
        var stage = window.AddInset("Stage", new(0, 640)).FullWidth();
        stage.AddOrnament("Glow", "board/fx/glow", new(760, 620)).Color = Theme.Colors.Reward;
        catViewRoot = stage.AddRect("Pet").At(0, -270).Scaled(1.25f);
        descriptionText = window.AddText("Name", "", Theme.Heading);
        window.AddPhrase("Text", "voting/resubmit/text", Theme.Text);
        backButton = window.Buttons.AddPlainButton("Back", "voting/resubmit/back", Back);
        okButton = window.Buttons.AddMainButton(
            "Ok", "voting/resubmit/ok", () => OnResubmitApprovedResult.SafeInvoke());
        crossButton = window.AddCloseButton(Back);
        window.Backdrop.Wired = Back;
        networkIndicatorRoot = stage.AddRect("Network");
        // Over the pet.
        networkIndicatorRoot.Node.Add(new Canvas { SortingLayer = DrawLayers.PopupTop });
    }

    /// <summary>The player has said yes. The popup stays until its owner closes it.</summary>
    public event Action? OnResubmitApprovedResult;

    public UIRect networkIndicatorRoot { get; }

    public bool CanBack => true;
    public bool CanBackMore => false;

    /// <summary>
    /// Looked up anew at each use, and null if no controller is registered.
    /// </summary>
    static IFashionWeekController? Contest => Core.GetOrDefault<IFashionWeekController>();

    public void Back() => HideAndDestroy();

    internal static void Register() => Templates.Register(Footprint.FashionWeekResubmitWarningPopup, static () =>
    {
        var window = new PopupWindow(Footprint.FashionWeekResubmitWarningPopup, "voting/resubmit/title");
        return window.For(new FashionWeekResubmitWarningPopup(window));
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        // Not awaited, so the popup opens at once and the pet joins it when it has loaded.
        ShowEnteredPet().Forget();
    }

    protected override void OnEnable() => StartRoutine(LeaveWithWeek());

    protected override void OnDestroy()
    {
        // Disposing alone doesn't signal the token, so a load still under way has to be cancelled
        // first.
        _cts.Cancel();
        _cts.Dispose();
        foreach (var button in (Button[])[crossButton, backButton, okButton]) button.RemoveListeners();
        OnResubmitApprovedResult = null;
        base.OnDestroy();
    }

    async Task ShowEnteredPet()
    {
        var look = CatLook.ParseFrom(Contest?.GetParticipatedLook());
        // Set before the wait, so the text is there even if no pet comes.
        descriptionText.Say(TitleKey, look.CatName ?? "");
        if (await CatView.GetFromPool(look, _cts) is not { } pet) return;
        // The pet takes its place and size from catViewRoot, so its own position and scale are set
        // to neutral values below.
        pet.Node.SetParent(catViewRoot.Node, keepWorld: false);
        (pet.Node.LocalPosition, pet.Node.LocalScale) = (Vector2.Zero, Vector2.One);
        pet.Node.SetLayerRecursively("UI");
        Helpers.SetRendererLayerAndOrder(pet.Node, DrawLayers.Popup, PetOrder, delta: true);
        await pet.DressCat(look, _cts);
        pet.SetMood(CatMood.Sad);
    }

    /// <summary>
    /// The first check comes without a wait, so a popup opened with no controller or no active week
    /// closes right away. Later the end of the week is noticed within about a second.
    /// </summary>
    IEnumerator LeaveWithWeek()
    {
        while (Contest?.ActiveFashionWeek != null) yield return Wait.RealSeconds(CheckInterval);
        HideAndDestroy();
    }
}
