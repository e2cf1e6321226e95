using System.Collections;

namespace Purlpaws;

// What the tutorial's lessons call.
public sealed partial class QuestController
{
    Action<Quest, Item>? onKnittingQuestStart;

    /// <summary>
    /// Waits for a popup. Despite its name it blocks nothing: a lesson does that with the popup's own buttons.
    /// </summary>
    public void BlockExceptStartbutton()
    {
        StartRoutine(AwaitPopup());

        IEnumerator AwaitPopup()
        {
            while (!createdPopup) yield return null;
        }
    }

    public void SetCloseSprite(Sprite sprite) => _uiQuestPopup.Alive()?.SetDisableSprite(sprite);

    /// <param name="val">Whether to begin or to stop telling when a popup closes.</param>
    public void HandleFinishQuestOnClick(bool val, Action cb)
    {
        if (val) onQuestPopupClose += cb;
        else onQuestPopupClose -= cb;
    }

    /// <summary>Zero without a popup.</summary>
    public Vector2 GetStartButtonPos() => _uiQuestPopup.Alive()?._letsGo.Node.Position ?? Vector2.Zero;

    /// <param name="val">Whether to begin or to stop telling when a quest leads to the knitting table.</param>
    public void HandleStarQuestKnittingOnClick(bool val, Action<Quest, Item> cb)
    {
        if (val) onKnittingQuestStart += cb;
        else onKnittingQuestStart -= cb;
    }
}
