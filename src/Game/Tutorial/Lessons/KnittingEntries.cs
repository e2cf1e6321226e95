using System.Collections;

namespace Purlpaws;

/// <summary>A lesson at the knitting table; it ends when the garment is the player's.</summary>
public abstract class KnittingEntry : TutorialEntryWithUI
{
    const float Linger = 1;

    protected static Knitting? knittingController => Core.GetOrDefault<Knitting>();

    /// <summary>The player has no use for it, or the garment on the table doesn't suit it.</summary>
    protected abstract bool IsNeedless { get; }

    public override void Execute()
    {
        if (IsNeedless)
        {
            FinishSpecialQuest();
            Node.Destroy();
            return;
        }
        var table = knittingController;
        UndoLater(() =>
        {
            table?.onFinishKnittingStart -= ReadyKnittingOnClick;
            table?.OnKnittingAnimComplete -= CompleteQuest;
        });
        base.Execute();
    }

    public override void Complete()
    {
        base.Complete();
        if (_ui.IsAlive()) _ui.HideAndDestroy(Node.Destroy);
        else Node.DestroyAfter(Linger, Clock.Unscaled);
    }

    protected virtual void ReadyKnittingOnClick()
    {
        knittingController?.onFinishKnittingStart -= ReadyKnittingOnClick;
        knittingController?.OnKnittingAnimComplete += CompleteQuest;
    }

    void CompleteQuest()
    {
        knittingController?.OnKnittingAnimComplete -= CompleteQuest;
        FinishSpecialQuest();
        Core.Get<ProfileAssistant>()?.SetFtueType(FTUEStepType.Level);
        Complete();
    }
}

/// <summary>The first garment: only the ready button works.</summary>
public sealed class KnittingTutorialEntry : KnittingEntry
{
    protected override bool IsNeedless => TutorialHelper.KnittedItemExists();

    protected override IEnumerator ExecuteCor()
    {
        knittingController?.PrepareForTutorial(first: true);
        knittingController?.onFinishKnittingStart += ReadyKnittingOnClick;
        yield break;
    }

    protected override void ReadyKnittingOnClick()
    {
        _ui.Alive()?.HideAndDestroy();
        base.ReadyKnittingOnClick();
    }
}

/// <summary>
/// The second garment: the ready button waits until the player has chosen a colour. Who can't pay for it may leave.
/// </summary>
public sealed class SecondKnittingEntry : KnittingEntry
{
    const float ReadingTime = 1.7f;

    /// <summary>The way from the ready button to the spool in the middle, where the pointer begins its drag.</summary>
    static readonly Vector2 toYarns = new(0, -260);

    public required TutorialUIParams _textParams { get; init; }
    public required TutorialUIParams _whiteCircleParams { get; init; }
    public required TutorialUIParams _maskRectParams { get; init; }
    public required Sprite _texture { get; init; }
    public required LocalizedString _text { get; init; }

    /// <summary>
    /// True for a garment that takes time: its player is past this lesson, which would never hear that it is done.
    /// </summary>
    protected override bool IsNeedless => knittingController is not { KnittingItem.KnittingTimeSeconds: < 1 };

    protected override IEnumerator ExecuteCor()
    {
        if (knittingController is not { } table || _ui is not { } overlay) yield break;
        table.PrepareForTutorial(first: false);
        // The ways out stay open, and the back key is one of them.
        IsWaiting = true;
        SetupUi(overlay);
        while (!table.OnBeforeComplete) yield return null;

        table.BlockReadyButton();
        table.onFinishKnittingStart += ReadyKnittingOnClick;
        table.onColorSuccess += OnColorSuccess;
        UndoLater(() =>
        {
            table.onColorSuccess -= OnColorSuccess;
            if (table.IsShowing) FreeReadyButton(table);
        });
        Screen.Fit(overlay, () =>
        {
            var yarns = table.GetReadyButtonPos() + toYarns;
            Tweens.Kill(overlay.WhiteCircle.Node);
            overlay.SetWhiteCirclePos(yarns);
            TutorialHelper.MoveCircle(overlay.WhiteCircle.Node, yarns, table.GetFirstTiePosition());
        });
        yield return Wait.Seconds(ReadingTime);
        overlay.Alive()?.SetupTapButton(true);
    }

    void SetupUi(TutorialUI overlay)
    {
        overlay.SetupTapButton(false);
        overlay.SetupNewText(_textParams, _text);
        // In its usual place, the screen's edge would cut it off; beside the panel is the cross.
        overlay.panel.Part<KitButton>("Speaker").At(Anchor.BottomRight, 0, 30).Mirrored();
        overlay.SetupWhiteCircle(_whiteCircleParams);
        overlay.SetupMaskRect(_maskRectParams);
        overlay.SetupGradient(true, _texture);
        overlay.SetBgRaycast(false);
        overlay.ResetBackgroundFade();
        overlay.AnimateBackground(TutorialUI.Dark, TutorialUI.DarkeningTime);
    }

    void OnColorSuccess(string part)
    {
        if (!_ui.IsAlive() || knittingController is not { } table) return;
        _ui.HideAndDestroy();
        FreeReadyButton(table);
    }

    static void FreeReadyButton(Knitting table)
    {
        table.UnBlockReadyButton();
        table.TutCheckComplete();
    }
}
