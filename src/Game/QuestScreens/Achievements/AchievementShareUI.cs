/*
 * Shows the card and turns it into a shared picture. Open creates the view, lets Fill put in the
 * icon, title and medal, then shows it. MakePhoto waits in a coroutine until the icon request is
 * over and the panel has stopped moving, takes the screenshot with the card's own camera and
 * passes it to PhotoHelpers, whose last callback ends the sharing. _isIconLoading holds the
 * picture back and isSharing bars a second one. Build must keep the card's place in step with the
 * strip of the screen that MakePhoto cuts out.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A card with one completed level of an achievement, which can be shared as a picture.</summary>
public sealed class AchievementShareUI : AnimatedUIBackable
{
    public const string TITTLE_KEY = Quest.TitleKey;

    /// <summary>The picture is as wide as the screen, and that share of its height.</summary>
    const float PictureHeight = 0.28f;

    /// <summary>The object layer that the card's camera sees.</summary>
    const string CardLayer = "ShareCard";

    bool _isIconLoading, isSharing;

    /// <summary>However the sharing has ended.</summary>
    public event Action? onShareComplete;

    public required Camera _camera { get; init; }
    public required Image _icon { get; init; }
    public required Node[] Rosettes { get; init; }
    public required List<AchievementCellEntry> entries { get; init; }
    public required TextProxy _tittleText { get; init; }
    public required TextProxy _unlockText { get; init; }
    public required Button ShareButton { get; init; }
    public required Button CloseButton { get; init; }

    /// <summary>Opens the view over whatever popup has asked for it.</summary>
    public static void Open(string partGuid)
    {
        if (Helpers.CreateInstance<AchievementShareUI>(Footprint.AchievementShareUI) is not { } card) return;
        card.Fill(partGuid);
        card.Show();
    }

    /// <param name="questGuid">Of the completed part.</param>
    public void Fill(string questGuid)
    {
        if (Core.Get<AchievementManager>() is not { } achievements
            || achievements.GetMasterAchievement(questGuid) is not { } master
            || Core.Get<QuestManager>()?.GetQuest(questGuid) is not { } part)
            return;

        // Set before the request, so that a callback which comes at once can clear it and is not
        // overwritten.
        _isIconLoading = achievements.IsIconLoaded(master);
        if (_isIconLoading) achievements.GetIcon(master, ShowIcon, GiveUp);
        _tittleText.Say(master.PayloadText(TITTLE_KEY) ?? "");
        _unlockText.text = Medal.ShowLevel(AchievementManager.LevelOf(part, master), Rosettes, entries);

        void ShowIcon(Sprite icon) => (_icon.Sprite, _isIconLoading) = (icon, false);

        // A failed request has to clear the flag as well, or Take would wait without end.
        void GiveUp()
        {
            achievements.DropIcon(master);
            _isIconLoading = false;
        }
    }

    public void MakePhoto()
    {
        // A slow double click would share two pictures, and tell so twice.
        if (isSharing || Core.GetOrDefault<MessagePool>() is { IsTelling: true }) return;
        isSharing = true;
        bool isWritten = false;
        StartRoutine(Take());

        IEnumerator Take()
        {
            // The card has to stand still, in the middle of the screen.
            while (_isIconLoading || Tweens.IsRunning(mainPanel!)) yield return null;
            // On a screen 2000 high the picture is 560 high and starts at 720, which is where the
            // card's lower anchor, 0.36, lies.
            var size = Screen.Size * new Vector2(1, PictureHeight);
            HelpersUI.MakeScreenShot(_camera, size, Share, offset: (Screen.Size - size) / 2);
        }

        // The first callback only notes that the picture was written; the second ends the sharing,
        // so the message shows just when the first has not come before it.
        void Share(Sprite picture) => PhotoHelpers.SharePhoto(picture, () => isWritten = true, () =>
        {
            // Freed before the event, so a handler may ask for the next picture.
            isSharing = false;
            if (!isWritten) MessagePool.ShowMessage(PhotoHelpers.NotWritten.value);
            onShareComplete.SafeInvoke();
        });
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (ShareButton.Wired, CloseButton.Wired) = (MakePhoto, Back);
    }

    internal static void Register() => Templates.Register(Footprint.AchievementShareUI, Build);

    static Node Build()
    {
        const float middle = 200, width = 780;
        var screen = Kit.NewScreen(Footprint.AchievementShareUI, DrawLayers.PopupTop);
        var backdrop = screen.AddBackdrop();
        var window = screen.AddRect("Window").Fill();
        screen.Node.Add(new UIAnimatorSlide());

        // A centred band: with 0.28 the anchors are 0.36 and 0.64, the same strip that MakePhoto
        // cuts out.
        var card = window.AddRect("Card").Fill();
        (card.AnchorMin, card.AnchorMax) = (new(0, (1 - PictureHeight) / 2), new(1, (1 + PictureHeight) / 2));
        card.AddOrnament("Paper", "ui/panel").Fill(Edges.Of(Theme.Space.Large, Theme.Space.Tiny));
        card.AddOrnament("Glow", "board/fx/glow", new(560, 500)).At(-450, 0).Color = Theme.Colors.Reward;
        var (rosettes, icon) = card.AddRect("Medal").At(-450, 0).AddMedal(470);
        var title = card.AddText("Title", "", Theme.Heading with { Size = 88 }, new(width, 130)).At(middle, 150);
        var unlock = card.AddText("Unlocked", "", Theme.Text, new(width, 90)).At(middle, 40);
        var levels = card.AddRect("Levels").At(10, -125).AddLevelCells(150);
        card.AddOrnament("Logo", "logo/purlpaws", new(340, 150)).At(425, -125).KeepsShape = true;
        // Runs after the last part of the card is added: the camera sees only this layer, so a
        // part added later would be missing from the picture.
        card.Node.SetLayerRecursively(CardLayer);

        // The buttons hang on the window, not on the card, so they keep out of the layer and the
        // picture.
        var buttons = window.AddRow("Buttons", Theme.Space.Normal).At(0, -540);
        var close = buttons.AddIconButton("Back", ButtonKind.Frame, "back", size: Theme.Sizes.ButtonHeight);
        // mainPanel is the window, whose movement MakePhoto waits out. The camera starts disabled
        // and clears to its own colour, because the screen's backdrop is not on its layer.
        return screen.Node.Add(new AchievementShareUI
        {
            mainPanel = window.Node,
            Backdrop = backdrop,
            _camera = new Node("Card Camera", screen.Node)
                .Add(new Camera
                {
                    FitsScreen = true, Shows = Layers.Mask(CardLayer), Enabled = false,
                    Clears = CameraClear.Color, Background = Theme.Colors.Lilac,
                }),
            _icon = icon,
            Rosettes = rosettes,
            entries = levels,
            _tittleText = title,
            _unlockText = unlock,
            CloseButton = close,
            ShareButton = buttons.AddMainButton("Share Card", "achievement/share", icon: "share"),
        }).Node;
    }
}
