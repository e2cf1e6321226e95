/*
 * Decides what a tap on the garment does, from its item and from what is on the needles. OnClick
 * turns away taps that can't be answered and starts Answer, which sends the map's event, opens the
 * knitting scene, or shows a popup about the garment that is in the way. Both choices in the popup
 * end in LeaveFor, which closes it before the scene is loaded. Init has to set the item, the level
 * and the active flag first; until then a tap does nothing.
 */
using System.Collections;

namespace Purlpaws;

// Where a tap on the garment leads.
public sealed partial class MapClothes
{
    const float PauseBetweenTaps = 2;

    /// <summary>
    /// True during the pause after an answered tap. The popup's branch leaves it alone, as
    /// ShowTimeKnit itself refuses to open a second popup.
    /// </summary>
    bool _locked;
    TimeKnittingPopup? _timeKnitPopup;

    /// <summary>The knitting screen is about to open.</summary>
    public event Action? onClothesClick;

    public void OnClick()
    {
        if (_locked || !_active || _item == null || Core.GetOrDefault<Map>() is not { acceptInput: true }) return;
        AudioAssistant.Shot("TapClothes");
        StartRoutine(Answer(_item));
    }

    IEnumerator Answer(Item item)
    {
        var inventory = Core.Get<Inventory>();
        var copy = inventory?.GetItemWithParamsByBaseGUID(item.guid)
            ?? inventory?.GetInventoryItemByBaseGUID(item.guid);
        // A missing copy gives null here, which also differs from KnittingItem, so a garment the
        // player doesn't have yet sends the event too.
        if (copy?.item?.itemTag != ItemTag.KnittingItem)
        {
            Core.Get<MapEventBus>()?.StartSpecialEvent($"map_clothes_{_level}");
            Core.GetOrDefault<QuestController>()?.CheckCompletedQuests(false);
            GameLogger.Info("Sent map_clothes_{0} event", _level);
        }
        else if (TimeKnittingManager.ItemIsKnitting(copy.referenceGUID) is var isOnNeedles
            && (isOnNeedles || !TimeKnittingManager.IsKnittingNow()))
        {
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
            ShowTimeKnit(item);
            yield break;
        }
        _locked = true;
        yield return Wait.RealSeconds(PauseBetweenTaps);
        _locked = false;
    }

    static string CurrentScreen => Core.Get<SceneManager>()?.CurrentScene?.SceneName ?? "";

    static void GoKnitting(KnittingSceneContext context)
    {
        Core.Get<SceneManager>()?.LoadScene(SceneName.Knitting, context);
        Core.GetOrDefault<UIBottomPanelManager>()?.DestroyUi();
    }

    /// <summary>
    /// Opens a popup, because another garment is on the needles: the player may look at it, or have it finished.
    /// </summary>
    void ShowTimeKnit(Item next)
    {
        // With no garment running there is nothing to tell about, and the tap passes without
        // effect.
        if (_timeKnitPopup.IsAlive() || TimeKnittingManager.GetFirstTimeKnitItem() is not { } running) return;
        _timeKnitPopup = TimeKnittingPopup.Create(CloseTimeKnit, ShowTimeKnitting, FinishTimeKnitting);
        _timeKnitPopup.CoinsAnchor = CoinView.Anchor.MapClothesTimedPopup;
        _timeKnitPopup.Setup(running.itemRefGuid, next.guid, mapLevelNumber: _level);
        _timeKnitPopup.Show();
    }

    void CloseTimeKnit() => _timeKnitPopup.Alive()?.HideAndDestroy();

    void ShowTimeKnitting(TimeKnittingPopup.CallbackData knitting)
    {
        // The popup has forgotten it.
        knitting.nextKnitItemGuid = _item?.guid ?? "";
        LeaveFor(knitting.ToKnittingContext(CurrentScreen));
    }

    void FinishTimeKnitting(TimeKnittingPopup.CallbackData knitting)
    {
        var context = knitting.ToKnittingContext(CurrentScreen, isFinished: true);
        // The scene changes only from the callback; until that comes, the popup stays open.
        TimeKnittingManager.AccelerateTimeKnitting(knitting.referenceGuid, () => LeaveFor(context));
    }

    void LeaveFor(KnittingSceneContext context)
    {
        CloseTimeKnit();
        GoKnitting(context);
    }
}
