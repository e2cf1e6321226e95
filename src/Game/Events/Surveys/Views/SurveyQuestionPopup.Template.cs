/*
 * Builds the node tree of the question popup and registers it under the class name, by which
 * SurveyFlowNavigator asks for an instance. The tree holds no question yet: Fill writes one into
 * the parts that are handed over here through the required properties. The buttons get no handlers
 * here either, as OnCreate connects them.
 */
namespace Purlpaws.Survey.View;

public sealed partial class SurveyQuestionPopup
{
    internal static void Register() => Templates.Register(nameof(SurveyQuestionPopup), static () =>
    {
        const float width = Theme.Sizes.BodyWidth, barWidth = 900;
        var screen = Kit.NewScreen(nameof(SurveyQuestionPopup));
        var all = screen.AddRect("All").Fill();
        all.AddCover("Backdrop").Color = UIConfig.PopupBgDefault;
        var panel = all.AddPanel("Panel", "survey/title");
        panel.Frame.AddSpeaker(panel.Frame).Pinned(Anchor.TopLeft, 34, -30);

        // Every part has a fixed height, so that the paper is the same for each question.
        var groove = panel.AddRect("Progress", new(width, 90)).AddGroove("Bar", barWidth);
        var filling = groove.AddFilling("Answered");
        var content = panel.AddColumn("Content", Theme.Space.Small);
        // The picture takes 240 on the left. The text is 280 narrower than the row and moved right
        // by half of that, 140, so the two don't overlap.
        var asked = content.AddRect("Question", new(width, 260));
        // It starts disabled, so a question without a picture shows no empty box.
        var picture = asked.AddOrnament("Picture", null, new(240)).At(Anchor.Left, 120).Mirrored();
        (picture.KeepsShape, picture.Enabled) = (true, false);
        var answers = SurveyResponseContainerView.AddTo(content);
        // Fill switches only the phrase on and off; the row around it keeps its 60.
        var required = content.AddRect("Note", new(width, 60))
            .AddPhrase("Required", "surveys/required", Theme.SmallText);
        var back = panel.Buttons.AddIconButton("Back", ButtonKind.Frame, "back", size: Theme.Sizes.ButtonHeight);

        screen.Node.Add(new UIAnimatorFade { animateOnHide = true });
        // Two groups can fade: one on the whole popup, one on the content alone. Show picks
        // between them, so title, bar and buttons stay in sight from question to question.
        return screen.Node.Add(new SurveyQuestionPopup
        {
            mainPanel = all.Node,
            canvasGroup = all.Node.Add(new CanvasGroup()),
            canvasGroupContainer =
                all.Node.Add(new CanvasGroupContainer { canvasGroups = [content.Node.Add(new CanvasGroup())] }),
            headingText = panel.Title,
            headingImage = picture,
            questionText = asked.AddText("Text", "", Theme.Heading, new(width - 280, 250)).At(140, 0).Mirrored(),
            requiredText = required,
            responseContainer = answers,
            progress = groove.Node.Add(new AnimatedSliderMacroWinStreakView
            {
                winStreacksRoot = groove.AddRect("Points").Node,
                filed = filling.Node.Rect!,
                slider = filling,
                pointY = 0,
                sliderEase = Ease.OutSine,
                sliderAnimationLength = Theme.Motion.Slow,
            }),
            backButton = back,
            okButton = panel.Buttons.AddMainButton("Next", "surveys/next"),
            closeButton = panel.Frame.AddCloseButton(),
        }).Node;
    });
}
