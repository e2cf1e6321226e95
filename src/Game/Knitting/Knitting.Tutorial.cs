using System.Collections;

namespace Purlpaws;

// What a lesson can lock, and where it can point.
public sealed partial class Knitting
{
    bool _isInTutorial;

    /// <param name="first">The first lesson leaves only the ready button; the second the yarns and the ways out too.
    /// </param>
    public void PrepareForTutorial(bool first)
    {
        _isInTutorial = true;
        StartRoutine(LockForLesson(first));
    }

    public void TutCheckComplete()
    {
        _knittingUI.inTutorial = false;
        _knittingUI.CheckCompleteButton(IsAllowFinishKnitting());
    }

    public Vector2 GetReadyButtonPos() => _knittingUI.GetReadyButtonPos();
    public void BlockReadyButton() => SetReadyButton(false);
    public void UnBlockReadyButton() => SetReadyButton(true);

    /// <summary>The place of the topmost layer's price tag; zero if there is none.</summary>
    public Vector2 GetFristTagPosition() => TopmostTagged?.priceTag?.Node.Position ?? Vector2.Zero;

    /// <summary>The place where the topmost layer's price tag is tied to the garment.</summary>
    public Vector2 GetFirstTiePosition() =>
        TopmostTagged is { } part ? part.Node.FromLocal(part.knittingParams.TiedTo) : Vector2.Zero;

    ItemPartView? TopmostTagged => Parts.Skip(1).LastOrDefault(static part => part.priceTag != null);

    /// <summary>
    /// Switches the ready button on or off. It is grey while it is off, so that nobody presses it in vain.
    /// </summary>
    void SetReadyButton(bool works) =>
        _knittingUI.readyButton.Enabled = _knittingUI.readyButton.Interactable = works;

    IEnumerator LockForLesson(bool first)
    {
        // Until then there may be neither layers nor spools to lock.
        while (!OnBeforeComplete) yield return null;
        // The text would ask for what the first lesson has locked, and repeat what the second one says.
        _knittingUI.DisableColoriseText();
        if (first)
        {
            _knittingUI.HideBackButton();
            _knittingUI.HideSkipButton();
            foreach (var part in Parts)
            {
                part.priceTag?.Node.Get<PolygonCollider>()?.Enabled = false;
                part.itemPartCollider?.Enabled = false;
            }
        }
        else
        {
            _knittingUI.inTutorial = true;
        }
        _knittingUI.BlockUi(forFirstLesson: first);
        _knittingUI.DisablePatternsShopButton();
    }
}
