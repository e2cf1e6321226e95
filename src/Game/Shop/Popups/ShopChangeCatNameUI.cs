using System.Collections;

namespace Purlpaws;

/// <summary>Asks for the name of a pet that has just been bought. The player can close it only with a name.</summary>
public sealed class ShopChangeCatNameUI : BaseUI, IBackable
{
    /// <summary>How far the field rises while the name is typed, towards the middle of the screen.</summary>
    const float EditRise = 160;

    string _catGuid = "";

    /// <summary>Raised with the GUID of the pet's item, and the name.</summary>
    public event Action<string, string>? onConfirmButtonClick;

    public bool CanBack => true;
    public bool CanBackMore => false;

    public required Image catImage { get; init; }
    public required TextProxy nameCat { get; init; }
    public required InputTextUIHelper InputTextUI { get; init; }

    /// <summary>The panel, which pops up when the view is shown.</summary>
    public required Node Panel { get; init; }

    public Button confirmButton => InputTextUI.confirmButton;

    /// <summary>Confirms the name that is shown: a pet that has been bought can't be sent back.</summary>
    public void Back() => confirmButton.Click();

    /// <param name="args">The pet's <see cref="Package"/>, and perhaps its <see cref="Sprite"/>.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        var package = args is [Package bought, ..] ? bought : throw new ArgumentException("No pet is given");
        nameCat.text = package.localizedName.value;
        _catGuid = package.GetFirstEntry()?.itemGUID ?? "";
        if (package.FirstItem() is { } pet)
        {
            InputTextUI.SetOriginalText(
                LocalizedString.Of(string.Format(InputTextUIHelper.CatNameLocalizationKey, pet.name)));
        }

        if (args is [_, Sprite picture, ..]) SetCatSprite(picture);
        catImage.SeatPet(package).Forget();
        Panel.PopIn();
        cb.SafeInvoke();
    }

    public override void Hide(Action? cb = null, params object?[] args) => cb.SafeInvoke();

    public void SetCatSprite(Sprite sprite) => catImage.ShowOrHide(sprite);

    public void UIOnConfirmButtonClick(string text) => onConfirmButtonClick.SafeInvoke(_catGuid, text);

    public void OnEditButtonClick() => SlideTo(EditRise);

    public void OnInputFieldEndEdit(string text)
    {
        // Enter has confirmed the name already, and the popup is gone.
        if (IsActive) StartRoutine(SlideBack());
    }

    public void OnCancelButtonClick(string text) => OnInputFieldEndEdit(text);

    internal static void Register() => Templates.Register(Footprint.PopupCatName, static () =>
    {
        var screen = Kit.NewScreen(Footprint.PopupCatName);
        var backdrop = screen.AddBackdrop().Node.Add(new Button { Look = ControlLook.None });
        var panel = screen.AddPanel("Panel", "shop/pet/welcome");
        var picture = panel.AddShopWindow();
        picture.ShowOrHide(Art.Get("ui/icon_paw"));
        var breed = panel.AddText("Breed", "", Theme.Heading);
        panel.AddPhrase("Question", "shop/pet/name", Theme.Text);
        return screen.Node.Add(new ShopChangeCatNameUI
        {
            Panel = panel.Frame.Node,
            catImage = picture,
            nameCat = breed,
            InputTextUI = panel.AddNameField("Name", Character.LongestName, backdrop),
        }).Node;
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        InputTextUI.OnConfirmButtonClick += UIOnConfirmButtonClick;
        InputTextUI.OnEditButtonClick += OnEditButtonClick;
        InputTextUI.OnInputFieldEndEdit += OnInputFieldEndEdit;
        InputTextUI.OnCancelButtonClick += OnCancelButtonClick;
        InputTextUI.OnValidateInput += Character.ValideteInput;
    }

    /// <summary>A press on the tick ends the edit before its click comes, and the tick has to stay under the finger
    /// until then.</summary>
    IEnumerator SlideBack()
    {
        yield return null;
        yield return Wait.While(() => confirmButton.State == ControlState.Pressed);
        SlideTo(0);
    }

    void SlideTo(float y) => Panel.Rect?.SlideYTo(y, Theme.Motion.Normal).WithEase(Ease.OutQuad);
}
