/*
 * Decides what a tap on the map's garment does, by the player's own copy of it. A copy that is
 * still a knitting item leads to the knitting scene, provided the needles are free or hold that
 * very copy; anything else sends a special event for the level. OnClick checks the conditions and
 * starts Answer as a routine, which then locks out further taps for a while.
 */
using System.Collections;

namespace Purlpaws;

// Where a tap on the garment leads.
public sealed partial class MapClothes
{
    const float PauseBetweenTaps = 2;

    /// <summary>
    /// True from the moment a tap has been answered until PauseBetweenTaps is over.
    /// </summary>
    bool _locked;

    /// <summary>The knitting screen is about to open.</summary>
    public event Action? onClothesClick;

    public void OnClick()
    {
        if (!_locked && _active && _item != null && Core.GetOrDefault<Map>() is { acceptInput: true })
            StartRoutine(Answer(_item));
    }

    IEnumerator Answer(Item item)
    {
        var inventory = Core.Get<Inventory>();
        // The copy with parameters is preferred, and a plain one is the fallback. If neither
        // exists, copy is null, which the next test treats like a garment that isn't for knitting.
        var copy = inventory?.GetItemWithParamsByBaseGUID(item.guid) ?? inventory?.GetInventoryItemByBaseGUID(item.guid);
        if (copy?.item?.itemTag != ItemTag.KnittingItem)
        {
            Core.Get<MapEventBus>()?.StartSpecialEvent($"map_clothes_{_level}");
            Core.GetOrDefault<QuestController>()?.CheckCompletedQuests(false);
            GameLogger.Info("Sent map_clothes_{0} event", _level);
        }
        else if (TimeKnittingManager.ItemIsKnitting(copy.referenceGUID) is var isOnNeedles
            && (isOnNeedles || !TimeKnittingManager.IsKnittingNow()))
        {
            // Raised before the scene load is requested, so listeners run while the map is still
            // the current screen.
            onClothesClick.SafeInvoke();
            GoKnitting(new KnittingSceneContext
            {
                PatternItem = item,
                PreviousScene = CurrentScreen,
                InventoryReferenceGuid = isOnNeedles ? copy.referenceGUID : "",
                MapLevel = _level,
            });
        }
        else
        {
            // TODO(knitting): another garment is on the needles: show the TimeKnittingPopup
            yield break;
        }
        // Reached only after an event or a scene change. The branch for busy needles leaves
        // earlier, so the next tap is answered at once.
        _locked = true;
        // Real time, so a changed game speed doesn't stretch the pause.
        yield return Wait.RealSeconds(PauseBetweenTaps);
        _locked = false;
    }

    static string CurrentScreen => Core.Get<SceneManager>()?.CurrentScene?.SceneName ?? "";

    static void GoKnitting(KnittingSceneContext context)
    {
        Core.Get<SceneManager>()?.LoadScene(SceneName.Knitting, context);
        Core.GetOrDefault<UIBottomPanelManager>()?.DestroyUi();
    }
}
