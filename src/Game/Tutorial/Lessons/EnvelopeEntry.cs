/*
 * Waits for an envelope's front to open, then pauses the envelope and the booster window under a
 * text overlay. A tap calls Complete, whose UndoAll runs what UndoLater has gathered, and so lifts
 * the pause. The quest is finished and the node destroyed after that.
 */
namespace Purlpaws;

/// <summary>Holds the first envelope open, and says what is in it. A tap anywhere lets it go on.</summary>
public sealed class EnvelopeEntry : BaseTutorialEntry
{
    TutorialUI? _ui;
    Game? _gameController;

    public required TutorialUIParams _textParams { get; init; }
    public required LocalizedString _text { get; init; }

    public override void Execute()
    {
        base.Execute();
        IsWaiting = true;
        _gameController = Core.Get<SceneManager>()?.GetScene<Game>();
        _gameController?.onEnvelopeFrontOpened += CreateUi;
        UndoLater(() => _gameController?.onEnvelopeFrontOpened -= CreateUi);
    }

    public override void Complete()
    {
        base.Complete();
        UndoAll();
        FinishSpecialQuest();
        Node.Destroy();
    }

    void CreateUi(CollectBoosterUI boostersUi, EnvelopePopupUI envelope)
    {
        // Unsubscribes first, so that a second envelope neither pauses nor gets another overlay.
        _gameController?.onEnvelopeFrontOpened -= CreateUi;
        IsWaiting = false;
        envelope.DisableTittle();
        envelope.EnableEnvelopeGlow();
        boostersUi.paused = envelope.Pause = true;
        UndoLater(() => boostersUi.paused = envelope.Pause = false);
        _ui = CreateOverlay();
        _ui.SetMaskStatus(false);
        _ui.onInit += SetupUi;
    }

    void SetupUi()
    {
        // The overlay may have gone before its onInit comes.
        if (!_ui.IsAlive()) return;
        _ui.SetupNewText(_textParams, _text);
        _ui.SetupTapButton(false);
        _ui.onFreeTap += Complete;
    }
}
