/*
 * Keeps a pet on screen while content loads, and closes the popup once the Resolver reports
 * AllContentReady or the player leaves by a button or the back key. Two flows run side by side:
 * OnCreate starts ShowPet, which loads the two halves of the pet one after the other and then
 * plays their clip, while OnEnable starts the routine that polls for the content. The handles of
 * the loaded templates stay in _handles until OnDestroy.
 */
using System.Collections;
using Purlpaws.DLC;

namespace SocialHub.FashionHut;

/// <summary>The pet keeps the player company until all content is there; then the popup goes by itself.</summary>
public sealed class WaitUntilDlcLoadingPopup : AnimatedUI, IBackable
{
    const string APPEAR_NAME = "appear_happy";
    const float AppearDelay = 0.5f;
    const int OverTrack = 2;

    readonly Node rootBack, rootFront;
    readonly List<AssetHandle<Template>> _handles = new();
    Skeleton? _back, _front;

    WaitUntilDlcLoadingPopup(PopupWindow window)
    {
        // The pet is in two parts: the title's ribbon goes between them, and the paws lie on it.
        const float ribbon = 95;
        var place = window.AddPetPlace().At(Anchor.Top, 0, ribbon);
        rootBack = place.Node;
        // Takes the same offset and scale as the pet's place, so that the two halves match.
        rootFront = window.Panel.Frame.AddRect("Paws").Pinned(Anchor.Top, 0, ribbon).Scaled(place.Node.LocalScale.X)
            .Node;
        window.AddSpinner("Ball", 220);
        window.AddPhrase("Text", "voting/loading/text", Theme.Text);
        window.Buttons.AddMainButton("Ok", "voting/loading/ok", Back);
        window.Backdrop.Wired = window.AddCloseButton(Back).Click;
    }

    public bool CanBack => true;
    public bool CanBackMore => false;

    IEnumerable<Skeleton> Panels => new[] { _front, _back }.OfType<Skeleton>();

    public void Back() => HideAndDestroy();

    /// <summary>Lets the pet play a clip after that many seconds.</summary>
    public void Play(string clip, bool loop, float delay)
    {
        if (Node.ActiveInHierarchy) StartRoutine(Begin());

        IEnumerator Begin()
        {
            yield return Wait.Seconds(delay);
            // Panels is read only after the delay, so a half that has loaded by then plays too,
            // and a missing one is skipped.
            foreach (var panel in Panels)
            {
                (panel.StartClip, panel.StartLoops, panel.StartSkin) = (clip, loop, null);
                panel.Initialize();
                panel.Play(clip, loop, OverTrack);
            }
            yield return null;
        }
    }

    /// <summary>
    /// The delegates are combined: the caller's callback runs first, then the skeletons go. With a
    /// null cb only the second part is left.
    /// </summary>
    public override void Hide(Action? cb = null, params object?[] args) => base.Hide(cb + (() =>
    {
        foreach (var panel in Panels) panel.Node.Destroy();
    }), args);

    internal static void Register() => Templates.Register(Footprint.WaitUntilDlcLoadingPopup, static () =>
    {
        var window = new PopupWindow(Footprint.WaitUntilDlcLoadingPopup, "voting/loading/title");
        return window.For(new WaitUntilDlcLoadingPopup(window));
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        ShowPet().Forget();
    }

    protected override void OnEnable() => StartRoutine(LeaveWhenReady());

    protected override void OnDestroy()
    {
        foreach (var handle in _handles) handle.Release();
        base.OnDestroy();
    }

    async Task ShowPet()
    {
        // Only the names of the templates are needed, not the pet itself.
        if (Core.Get<Character>() is not { CurrentPet: not null } character) return;
        var body = await character.GetCatViewAsync(ProfileHelpers.GetCurrentPetGuidSafely() ?? "", DestroyToken);
        if (body?.Node.GetBelow<CatSpineView>(inactive: true)?.targetPopup is not { } art) return;
        _front ??= await AddPanel(art.front, rootFront);
        _back ??= await AddPanel(art.back, rootBack);
        if (this.IsAlive()) Play(APPEAR_NAME, loop: false, AppearDelay);
    }

    async Task<Skeleton?> AddPanel(AssetReference? art, Node root)
    {
        if (art == null || !this.IsAlive()) return null;
        var handle = Assets.Load<Template>(art.Key);
        // Noted before the wait, so that OnDestroy also releases a load that is still under way.
        _handles.Add(handle);
        // The popup may have gone during the load; then nothing is created under its root.
        if (await handle.Task is not { } template || !this.IsAlive()) return null;
        return template.Create(root).Get<Skeleton>();
    }

    IEnumerator LeaveWhenReady()
    {
        // Not before it is shown: that would bring it back, for good.
        yield return null;
        // A missing Resolver counts as not ready, so the wait goes on.
        yield return Wait.For(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true });
        HideAndDestroy();
    }
}
