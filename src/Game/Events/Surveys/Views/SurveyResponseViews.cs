using Purlpaws.Survey.Models;

namespace Purlpaws.Survey.View;

/// <summary>Gathers the player's answer to one question. Whether it will do is the question's business.</summary>
public interface ISurveyResponseView
{
    event Action? OnResponseChanged;

    /// <summary>The player has answered nothing, which is all right for an optional question.</summary>
    bool IsEmpty { get; }

    bool HasValidResponse();

    /// <summary>Makes the answer to send. Its response is null unless the answer is valid.</summary>
    ResponseDto? BuildResponse(string questionId);
}

/// <summary>Shows the one view that suits a question's kind; none for a kind that it doesn't know.</summary>
public sealed class SurveyResponseContainerView : Component, ISurveyResponseView
{
    internal static readonly Vector2 Size = new(Theme.Sizes.BodyWidth, 660);

    ISurveyResponseView? _activeResponseView;

    public event Action? OnResponseChanged;

    public required MultiChoiceView multiChoiceView { get; init; }
    public required ScaleView scaleView { get; init; }
    public required OpenEndedView openEndedView { get; init; }

    internal static SurveyResponseContainerView AddTo(IHasNode parent)
    {
        var area = parent.AddRect("Answers", Size);
        return area.Node.Add(new SurveyResponseContainerView
        {
            multiChoiceView = MultiChoiceView.AddTo(area),
            scaleView = ScaleView.AddTo(area),
            openEndedView = OpenEndedView.AddTo(area),
        });
    }

    /// <param name="response">An earlier answer, to be shown again.</param>
    public void Setup(Question? question, ResponseDto? response)
    {
        var kind = question?.questionType;
        multiChoiceView.Node.Active = kind is QuestionTypeMultiChoice;
        scaleView.Node.Active = kind is QuestionTypeScale;
        openEndedView.Node.Active = kind is QuestionTypeOpenEnded;

        _activeResponseView?.OnResponseChanged -= ResponseChanged;
        _activeResponseView = kind switch
        {
            QuestionTypeMultiChoice choice => multiChoiceView.Setup(choice, response),
            QuestionTypeScale scale => scaleView.Setup(scale, response),
            QuestionTypeOpenEnded open => openEndedView.Setup(open, response),
            _ => null,
        };
        _activeResponseView?.OnResponseChanged += ResponseChanged;
    }

    public bool IsEmpty => _activeResponseView?.IsEmpty ?? true;

    public bool HasValidResponse() => _activeResponseView?.HasValidResponse() ?? false;

    public ResponseDto? BuildResponse(string questionId) => _activeResponseView?.BuildResponse(questionId);

    void ResponseChanged() => OnResponseChanged?.Invoke();
}

/// <summary>A field for the player's own words, as many as the question takes.</summary>
public sealed class OpenEndedView : Component, ISurveyResponseView
{
    QuestionTypeOpenEnded? _question;

    public event Action? OnResponseChanged;

    public required TextInput inputField { get; init; }
    public required TextProxy placeholderText { get; init; }

    internal static OpenEndedView AddTo(IHasNode area)
    {
        var field = area.AddImage("Open", Art.Get("ui/tile")).Fill(Edges.Of(0, 60));
        var words = field.AddLabel("Words", "", Theme.Text, Vector2.Zero).Fill(Theme.Space.Large);
        var hint = field.AddText("Hint", "", Theme.Text with { Color = Theme.Colors.Faded }, Vector2.Zero)
            .Fill(Theme.Space.Large);
        return field.Node.Add(new OpenEndedView
        {
            inputField = field.Node.Add(new TextInput { ShownIn = words, Hint = hint.Node, Look = ControlLook.None }),
            placeholderText = hint,
        });
    }

    public OpenEndedView Setup(QuestionTypeOpenEnded question, ResponseDto? response)
    {
        _question = question;
        placeholderText.text = question.placeholderText?.value ?? "";
        inputField.Limit = Math.Max(0, question.symbols.max);
        inputField.SetSilently(question.TryParseResponse(response) ?? "");
        return this;
    }

    public bool IsEmpty => string.IsNullOrWhiteSpace(inputField.Text);

    public bool HasValidResponse() => _question?.IsResponseValid(inputField.Text) ?? false;

    public ResponseDto BuildResponse(string questionId) =>
        ResponseDto.To(questionId, HasValidResponse() ? inputField.Text.Trim() : null);

    protected override void OnCreate() => inputField.Changed += _ => OnResponseChanged?.Invoke();
}
