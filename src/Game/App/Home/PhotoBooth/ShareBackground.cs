using System.Collections;

namespace Purlpaws;

/// <summary>Covers the screen while the device shares a photo or the game's link. Its opener destroys it.</summary>
public sealed class ShareBackground : BaseUI
{
    /// <summary>What is done sooner gets no note: it would only flash up.</summary>
    const float Patience = 0.1f;

    static readonly LocalizedString linkCopied = new() { localizationKey = "home/link_copied" };

    EAnalyticShareName _shareName;
    string _messageKey = "", _titleKey = "";
    Sprite? _texture;
    PhotoType _photoType;

    /// <summary>Raised at the end of sharing, whether it went well or not.</summary>
    public event Action? onShareComplete;

    /// <summary>Raised if the photo could not be written, before the end of sharing is reported.</summary>
    public event Action? onShareFailed;

    public required TextProxy _localizedText { get; init; }
    public required CanvasGroup Group { get; init; }

    /// <summary>The link comes last, if the game has one.</summary>
    public string Message =>
        new LocalizedString { localizationKey = _messageKey }.Format(BackendHelper.GetShareUrl()).TrimEnd();

    public string Title => LocalizedString.Of(_titleKey);

    public void SetLocalizedKey(string key) => _localizedText.Say(key);

    public void SetupPhotoShare(
        string backgroundTextKey, Sprite texture, EAnalyticShareName shareName, PhotoType photoType)
    {
        (_texture, _shareName, _photoType) = (texture, shareName, photoType);
        SetLocalizedKey(backgroundTextKey);
    }

    public void SharePhoto()
    {
        bool hasBegun = false;
        if (_texture == null) onShareComplete.SafeInvoke();
        else PhotoHelpers.SharePhoto(_texture, () => hasBegun = true, End);

        void End()
        {
            if (hasBegun)
            {
                OnSharePhotoComplete();
                return;
            }
            onShareFailed.SafeInvoke();
            onShareComplete.SafeInvoke();
        }
    }

    public void OnSharePhotoComplete()
    {
        Core.Get<ExternalEventBus>()?.OnPhotoShared(_photoType);
        onShareComplete.SafeInvoke();
    }

    public void SetupLinkShare(string messageKey, string titleKey, EAnalyticShareName shareName) =>
        (_messageKey, _titleKey, _shareName) = (messageKey, titleKey, shareName);

    public void ShareLink() => StartRoutine(ShareAtEndOfFrame());

    internal static void Register() => Templates.Register(Footprint.ShareBackground, static () =>
    {
        var screen = Kit.NewScreen(Footprint.ShareBackground, DrawLayers.PopupTop);
        screen.AddBackdrop();
        var paper = screen.AddOrnament("Note", "ui/panel", new(Theme.Sizes.PanelWidth, 560));
        paper.AddSpinner("Spinner", 220).At(0, 80);
        var text = paper.AddPhrase("Text", "home/sharing", Theme.Heading, new(Theme.Sizes.BodyWidth, 160)).At(0, -120);
        return screen.Node.Add(new ShareBackground
        {
            _localizedText = text,
            Group = screen.Node.Add(new CanvasGroup { Alpha = 0 }),
        }).Node;
    });

    protected override void OnStart() => Group.FadeTo(1, Theme.Motion.Quick).After(Patience);

    IEnumerator ShareAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        NativeSharingWrapper.ShareMsg(Message, Title, isSuccess =>
        {
            // A desktop shares a text through its clipboard, which shows nothing.
            if (isSuccess) MessagePool.ShowMessage(linkCopied.value);
            Core.Get<ExternalEventBus>()?.Share();
            Core.GetOrDefault<ISocialAnalyticsLogger>()?.LogPlayerSocialShareSend(_shareName);
            onShareComplete.SafeInvoke();
        });
    }
}
