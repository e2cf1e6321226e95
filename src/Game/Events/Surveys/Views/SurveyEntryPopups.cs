using Purlpaws.DLC;
using Purlpaws.Survey.Models;
using Purlpaws.Survey.ViewModel;

namespace Purlpaws.Survey.View;

/// <summary>A popup of a survey. It passes each press to the view model; its template has its name.</summary>
public abstract class SurveyView : AnimatedUIBackable
{
    /// <summary>The flow keeps the platform's button hidden from its first popup to its last.</summary>
    protected override bool IsUpdateOverlayOnShow => false;

    protected override bool IsUpdateOverlayOnHide => false;

    /// <summary>The intro stays while the player is asked whether to leave, and needs the next press, too.</summary>
    public override bool CanBackMore => true;

    protected SurveyViewModel _viewModel { get; private set; } = null!;   // Set before it is shown.

    protected Models.Survey Survey => _viewModel.Survey;

    public void Setup(SurveyViewModel viewModel)
    {
        _viewModel = viewModel;
        Fill();
    }

    protected abstract void Fill();

    /// <summary>A text that the document lacks leaves the template's own.</summary>
    protected static void Write(TextProxy label, LocalizedString? phrase)
    {
        if (phrase?.localizationKey is { Length: > 0 } key) label.Say(key);
    }
}

/// <summary>A survey's popup with a heading, a few words and a main button.</summary>
public abstract class SurveyNotice : SurveyView
{
    protected readonly TextProxy heading, description;
    protected readonly KitButton okButton;

    protected SurveyNotice(PopupWindow window, PetMood mood)
    {
        Pet = window.AddPet(mood);
        heading = window.Panel.Title;
        description = window.AddText("Text", "", Theme.Text);
        okButton = window.Buttons.AddMainButton("Ok", "network/ok", OnOk);
    }

    protected PanelPet Pet { get; }

    protected static void Register<T>(Func<PopupWindow, T> make) where T : SurveyNotice =>
        Templates.Register(typeof(T).Name, () =>
        {
            var window = new PopupWindow(typeof(T).Name, "survey/title") { Closable = true };
            return window.For(make(window));
        });

    protected abstract void OnOk();

    protected void Write(PopupSettings? texts)
    {
        Write(heading, texts?.headingText);
        Write(description, texts?.descriptionText);
        Write(okButton.Caption, texts?.ctaText);
    }
}

/// <summary>A notice with links, in place of questions.</summary>
public sealed class SurveyInfoPopup : SurveyNotice
{
    readonly KitButton infoButton;

    SurveyInfoPopup(PopupWindow window) : base(window, PetMood.Calm) =>
        infoButton = window.AddPlainButton("Info", "surveys/more", () => _viewModel.OpenInfoUrl(), icon: "info");

    public override void Back() => _viewModel.OnSurveyExit();

    internal static void Register() => Register(static window => new SurveyInfoPopup(window));

    protected override void Fill()
    {
        Write(Survey.infoPopup);
        Write(infoButton.Caption, Survey.infoPopup?.infoText);
        infoButton.Node.Active = Survey.infoPopup?.infoUrl is { IsValid: true };
    }

    protected override void OnOk()
    {
        if (!_viewModel.OpenInfoActionUrl()) Back();
    }
}

/// <summary>Asks whether the player will take part, and shows what that pays.</summary>
public sealed class SurveyJoinPopup : SurveyNotice
{
    const float FadeTime = 0.36f;

    readonly KitButton declineButton;
    readonly Node rewardRoot;
    readonly TextProxy rewardQuantity;

    ItemView? _loadedItemView;

    SurveyJoinPopup(PopupWindow window) : base(window, PetMood.Happy)
    {
        var field = window.AddYarnField(320);
        rewardRoot = field.AddRect("Reward").At(-130, 0).Node;
        rewardQuantity = field.AddText("Quantity", "", Theme.Count with { Size = 120 }, new(360, 170))
            .At(160, 0).AsGain();
        declineButton = window.Buttons.AddPlainButton("Decline", "network/cancel", () => _viewModel.OnSurveyDecline());
        declineButton.Node.MoveFirst();
    }

    protected override bool ComesUnasked => true;

    public override void Back() => _viewModel.OnSurveyExit();

    public override void Hide(Action? cb = null, params object?[] args)
    {
        _loadedItemView.Alive()?.FadePart(0, FadeTime);
        base.Hide(cb, args);
    }

    internal static void Register() => Register(static window => new SurveyJoinPopup(window));

    protected override void Fill()
    {
        var texts = Survey.joinPopup;
        Write(heading, texts?.headingText);
        Write(description, texts?.descriptionText);
        Write(okButton.Caption, texts?.acceptCtaText);
        Write(declineButton.Caption, texts?.declineCtaText);
        rewardQuantity.text = Kit.Digits(Survey.reward?.quantity ?? 0);
        var reward = Core.Get<ItemDB>()?.GetItemSafe(Survey.reward?.guid);
        rewardRoot.Parent!.Active = reward != null;
        if (reward != null) ShowReward(reward).Forget();
    }

    protected override void OnOk() => _viewModel.OnSurveyJoin();

    async Task ShowReward(Item reward) =>
        _loadedItemView = await this.ShowReward(reward, rewardRoot, EItemPartViewMode.QuestUI, FadeTime);
}

/// <summary>A word before the first question.</summary>
public sealed class SurveyIntroPopup : SurveyNotice
{
    SurveyIntroPopup(PopupWindow window) : base(window, PetMood.Happy) { }

    public override void Back() => _viewModel.OnSurveyExitPrompt();

    public override void Show(Action? cb = null, params object?[] args)
    {
        AudioAssistant.Shot("Confetti");
        base.Show(cb, args);
    }

    internal static void Register() => Register(static window => new SurveyIntroPopup(window));

    protected override void Fill() => Write(Survey.introPopup);

    protected override void OnOk() => _viewModel.OnStartSurvey();
}

/// <summary>Asks before a survey is left. Staying leads back to the popup below it.</summary>
public sealed class SurveyQuitPopup : SurveyNotice
{
    const string QUIT_NAME = "winstreak_quit", APPEAR_NAME = "appear_sad";

    bool _acceptInput;

    SurveyQuitPopup(PopupWindow window) : base(window, PetMood.Worried)
    {
        okButton.Kind = ButtonKind.Plain;
        window.Buttons.AddMainButton("Stay", "surveys/quit/stay", Back);
    }

    public override bool CanBack => _acceptInput;

    public override void Show(Action? cb = null, params object?[] args) => base.Show(() =>
    {
        _acceptInput = true;
        cb.SafeInvoke();
        Pet.Play(APPEAR_NAME, loop: false);
    }, args);

    internal static void Register() => Register(static window => new SurveyQuitPopup(window));

    protected override void Fill()
    {
        Write(Survey.confirmationPopup);
        Pet.Play(QUIT_NAME, loop: false);
    }

    protected override void OnOk() => _viewModel.OnSurveyExit();
}

static class SurveyRewards
{
    /// <summary>The drawing order of items, in the layer of popups.</summary>
    const int ItemOrder = 32;

    /// <summary>Loads the picture of a reward into a popup, and fades it in.</summary>
    public static async Task<ItemView?> ShowReward(
        this SurveyView popup, Item reward, Node place, EItemPartViewMode mode, float fadeTime)
    {
        if (await ItemLease.Load(reward, popup.DestroyToken) is not { } view) return null;
        view.Node.SetParent(place, keepWorld: false);
        view.Setup(reward, mode);
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, ItemOrder);
        view.SetTransparency(0);
        view.FadePart(1, fadeTime);
        return view;
    }
}
