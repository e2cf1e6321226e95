using Purlpaws.Survey.Models;
using Purlpaws.Survey.ViewModel;

namespace Purlpaws.Survey.View;

/// <summary>One run through a survey: it shows the popups one after the other, and ends with its object.</summary>
public sealed class SurveyFlowNavigator : Component, ISurveyFlowNavigator, IBackable
{
    SurveyViewModel? _viewModel;
    SurveyView? _installedView;
    SurveyQuitPopup? quitPopup;
    bool? _prevOrvantaControllerButton;

    /// <summary>The view is on its way out: a second press leads nowhere.</summary>
    bool isChanging;

    /// <summary>Between two popups the back key does nothing.</summary>
    public bool CanBack => false;

    public bool CanBackMore => true;

    public void Back() { }

    /// <returns>False if it has a survey already.</returns>
    public bool StartSurvey(Models.Survey survey, SurveyProgress.SurveyStatus surveyStatus, ISurveyService service)
    {
        if (_viewModel != null) return false;
        _viewModel = new SurveyViewModel(survey, surveyStatus, service, this);
        return true;
    }

    public void NavigateToInfoPopup() => Install<SurveyInfoPopup>();
    public void NavigateToJoinPopup() => Install<SurveyJoinPopup>();
    public void NavigateToIntroPopup() => Install<SurveyIntroPopup>();
    public void NavigateToRewardPopup() => Install<SurveyRewardPopup>();

    public void NavigateToQuestionsPopup(int questionIndex) =>
        Install<SurveyQuestionPopup>(popup => popup.QuestionIndex = questionIndex);

    public void ExitFlow(bool withPrompt)
    {
        if (isChanging) return;
        if (withPrompt && !quitPopup.IsAlive())
        {
            quitPopup = Create<SurveyQuitPopup>();
            quitPopup?.Show();
            return;
        }
        quitPopup.Alive()?.HideAndDestroy();
        Leave(wholly: true, Node.Destroy);
    }

    public void OpenUrl(string url) => LinkOpener.OpenLink(url);

    protected override void OnStart()
    {
        _prevOrvantaControllerButton =
            Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(false, OrvantaController.OverlayState.Locked);
        Core.Get<UIManager>()?.RegisterBackable(this);
        if (_viewModel != null) _viewModel.Start();
        else ExitFlow(withPrompt: false);
    }

    protected override void OnDestroy()
    {
        if (_prevOrvantaControllerButton is { } wasShown)
            Core.GetOrDefault<OrvantaController>()?.ShowMenuButton(wasShown, OrvantaController.OverlayState.Unlocked);
        Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);
        _installedView.Alive()?.Node.Destroy();
        quitPopup.Alive()?.Node.Destroy();
        _viewModel?.Dispose();
    }

    T? Create<T>(Action<T>? prepare = null) where T : SurveyView
    {
        if (_viewModel == null || Helpers.CreateInstance<T>(typeof(T).Name) is not { } view) return null;
        prepare?.Invoke(view);
        view.Setup(_viewModel);
        return view;
    }

    /// <summary>
    /// Shows another popup of the survey. From one question to another the paper stays, and only its content changes.
    /// </summary>
    void Install<T>(Action<T>? prepare = null) where T : SurveyView
    {
        if (isChanging) return;
        bool keepsPaper = _installedView is SurveyQuestionPopup && typeof(T) == typeof(SurveyQuestionPopup);
        Leave(wholly: !keepsPaper, () =>
        {
            _installedView = Create(prepare);
            if (_installedView != null) _installedView.Show(null, !keepsPaper);
            else Node.Destroy();
        });
    }

    void Leave(bool wholly, Action then)
    {
        if (_installedView.Alive() is not { } view)
        {
            then();
            return;
        }
        isChanging = true;
        view.HideAndDestroy(() =>
        {
            isChanging = false;
            if (this.IsAlive()) then();
        }, wholly);
    }
}

public static class LinkOpener
{
    /// <summary>Opens a web address. It is not logged, as it may identify the player.</summary>
    public static void OpenLink(string link)
    {
        if (Uri.TryCreate(link, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https") WebPage.Open(link);
        else GameLogger.Warn("A survey's link is no web address, and is not opened");
    }
}
