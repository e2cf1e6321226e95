namespace Purlpaws;

/// <summary>
/// Says that a purchase didn't go through. Every way out calls <see cref="onOkButtonClick"/>, and the opener hides it.
/// </summary>
public sealed class PurchaseFailPopupUI : AnimatedUIBackable
{
    const string APPEAR_NAME = "appear_sad", DISAPPEAR_NAME = "disappear_sad";
    const float AppearDelay = 0.5f, HideTime = 0.8f;

    /// <summary>Shows the values of "txt-packageName" and "img-package".</summary>
    public required BindView bindView { get; init; }

    public required Button okButton { get; init; }
    public required Button crossButton { get; init; }
    public required Button backButton { get; init; }
    public required PanelPet Pet { get; init; }

    public Action? onOkButtonClick { get; set; }

    /// <summary>
    /// The values to show for a package. The popup leaves out the description: "error" would tell a player nothing.
    /// </summary>
    public static BindParams Describe(Package package) => new BindParams()
        .Add("txt-packageName", package.localizedName.value).Add("txt-description", "error");

    public override void Back() => UIOnOkButtonClick();

    public void UIOnOkButtonClick() => onOkButtonClick?.Invoke();

    /// <param name="args">The <see cref="BindParams"/> of the package.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        if (args is [BindParams values, ..]) bindView.Bind(values);
        // The pet appears when the panel has landed.
        Pet.IsSeen = false;
        Pet.GetReadyFor(APPEAR_NAME);
        PlayCat("Appear", loop: false, AppearDelay);
        base.Show(cb, args);
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        PlayCat("Disappear", loop: false, delay: 0);
        base.Hide(null, args);
        Tweens.After(HideTime, cb.SafeInvoke, Clock.Unscaled).LivingWith(this);
    }

    /// <param name="animName">"Appear" or "Disappear"; any other stops the pet.</param>
    public void PlayCat(string animName, bool loop, float delay)
    {
        if (!Node.ActiveInHierarchy) return;
        Tweens.Kill(Pet);
        Tweens.After(delay, () =>
        {
            Pet.IsSeen = true;
            Pet.View.StopCatAnimation(track: 0);
            if (animName is "Appear" or "Disappear")
                Pet.Play(animName == "Appear" ? APPEAR_NAME : DISAPPEAR_NAME, loop);
        }, Clock.Unscaled).LivingWith(Pet);
    }

    internal static void Register() => Templates.Register(Footprint.PopupPurchaseFailIAP, static () =>
    {
        var window = new PopupWindow(Footprint.PopupPurchaseFailIAP, "purchase/failed/title");
        var pet = window.AddPet(PetMood.Worried);
        PurchaseUI.AddPackage(window);
        window.AddPhrase("Text", "purchase/failed/text", Theme.Text);
        return window.For(new PurchaseFailPopupUI
        {
            Pet = pet,
            bindView = window.Node.Add(new BindView()),
            okButton = window.Buttons.AddMainButton("Ok", "network/ok"),
            crossButton = window.AddCloseButton(),
            backButton = window.Backdrop,
        });
    });

    protected override void OnCreate()
    {
        base.OnCreate();
        okButton.Clicked += UIOnOkButtonClick;
        crossButton.Clicked += UIOnOkButtonClick;
        backButton.Clicked += UIOnOkButtonClick;
    }
}
