using Purlpaws.Survey.Models;

namespace Purlpaws.Survey.View;

/// <summary>One question with its answers. A new popup comes for each, on a paper that seems to stay.</summary>
public sealed partial class SurveyQuestionPopup : SurveyView
{
    Question? _currentQuestion;

    /// <summary>The index of the question, from 0. Set it before the popup is filled.</summary>
    public int QuestionIndex { get; set; }

    public required Button closeButton { get; init; }
    public required Button backButton { get; init; }
    public required KitButton okButton { get; init; }
    public required Image headingImage { get; init; }
    public required TextProxy headingText { get; init; }
    public required TextProxy questionText { get; init; }

    /// <summary>That the question can't be skipped, or that too many options are chosen.</summary>
    public required TextProxy requiredText { get; init; }

    public required AnimatedSliderMacroWinStreakView progress { get; init; }
    public required SurveyResponseContainerView responseContainer { get; init; }

    /// <summary>The content of the paper. If it is switched off, the whole popup fades instead.</summary>
    public required CanvasGroupContainer canvasGroupContainer { get; init; }

    public required CanvasGroup canvasGroup { get; init; }

    public override void Back()
    {
        if (_currentQuestion?.id is { } id && responseContainer.BuildResponse(id) is { response: not null } draft)
            _viewModel.State.KeepDraft(draft);
        _viewModel.OnSurveyShowQuestion(QuestionIndex - 1);
    }

    /// <param name="args">True fades the paper in too.</param>
    public override void Show(Action? cb = null, params object?[] args)
    {
        canvasGroupContainer.Enabled = args is not [true, ..];
        if (canvasGroupContainer.Enabled) canvasGroupContainer.SetAlpha(0);
        else canvasGroup.Alpha = 0;

        int count = Survey.questions.Length;
        var marks = Enumerable.Range(1, Math.Max(0, count - 1)).ToDictionary(static at => at, at => at < QuestionIndex);
        progress.Init(new() { porgress = QuestionIndex, points = marks }, 0, count, animate: true);
        base.Show(cb, args);
    }

    /// <param name="args">True fades the paper out too.</param>
    public override void Hide(Action? cb = null, params object?[] args)
    {
        canvasGroupContainer.Enabled = args is not [true, ..];
        base.Hide(cb, args);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        okButton.Clicked += OnOkBtnClick;
        backButton.Clicked += Back;
        closeButton.Clicked += () => _viewModel.OnSurveyExitPrompt();
        responseContainer.OnResponseChanged += UpdateNextButtonState;
    }

    protected override void Fill()
    {
        _currentQuestion = Survey.questions.ElementAtOrDefault(QuestionIndex);
        int number = Math.Max(QuestionIndex + 1, 1);
        headingText.Say("surveys/question", number, Math.Max(Survey.questions.Length, number));
        okButton.Caption.Say(number < Survey.questions.Length ? "surveys/next" : "surveys/done");
        responseContainer.Setup(_currentQuestion, _viewModel.State.GetResponse(_currentQuestion?.id));
        UpdateNextButtonState();
        Write(questionText, _currentQuestion?.questionText);
        backButton.Node.Active = QuestionIndex > 0;
        if (_currentQuestion?.headerImage is { } picture && !string.IsNullOrWhiteSpace(picture))
            LoadHeadingSprite(picture).Forget();
    }

    void UpdateNextButtonState()
    {
        bool isEmpty = responseContainer.IsEmpty, isOptional = _currentQuestion is { optional: true };
        okButton.Interactable = responseContainer.HasValidResponse() || (isOptional && isEmpty);
        bool isTooMuch = responseContainer.multiChoiceView is { IsActive: true, HasTooMany: true };
        requiredText.Say(isTooMuch ? "surveys/too_many" : "surveys/required");
        requiredText.Node.Active = isTooMuch || _currentQuestion is { optional: false };
    }

    void OnOkBtnClick()
    {
        if (_currentQuestion?.id is not { } id) return;
        // A kind of question that this version doesn't know can still be passed over, if it is optional.
        var answer = responseContainer.BuildResponse(id) ?? ResponseDto.To(id, null);
        if (!_viewModel.OnSubmitResponse(QuestionIndex, answer)) return;
        canvasGroupContainer.SetInteractable(false);
        _viewModel.OnSurveyShowQuestion(QuestionIndex + 1);
    }

    async Task LoadHeadingSprite(string name)
    {
        if (Core.GetOrDefault<SurveysDB>() is not { } pictures) return;
        if (await pictures.GetSpriteResourceAsync(name, DestroyToken) is not { } picture) return;
        DestroyToken.Register(() => pictures.Alive()?.UnloadResource(name));
        if (this.IsAlive()) headingImage.ShowOrHide(picture);
    }
}
