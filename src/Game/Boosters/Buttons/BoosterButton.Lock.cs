/*
 * Locks and opens a booster's button. While it is locked the button itself is off, and
 * disabledButton takes the taps and shows a ribbon with the level. BoosterButtonManager picks
 * DisableButton or RemoveDisabled and may call either repeatedly; both go through SetLocked, so
 * that flags, cover, counter and icon change together.
 */
using System.Collections;

namespace Purlpaws;

// Until its level a booster is locked, and a tap only says which level that is.
public sealed partial class BoosterButton
{
    const float RibbonFadeTime = 1, RibbonTime = 2;

    /// <summary>A second button over this one while it is locked.</summary>
    public required Button disabledButton { get; init; }

    public required Image lockImg { get; init; }
    public required CanvasGroup imgRibbon { get; init; }
    public required TextProxy ribbontext { get; init; }
    public required LocalizedString levelStr { get; init; }

    public void ActivateDisableButton() => disabledButton.Node.Active = true;
    public void DeactivateDisableButton() => disabledButton.Node.Active = false;

    /// <param name="restrictionLevel">The last level without it.</param>
    public void DisableButton(Material? material, Color color, int restrictionLevel)
    {
        // Must come before the subscription below, because SetLocked clears the cover's listeners.
        // That way a button locked twice still starts one ribbon per tap.
        SetLocked(true, material, color);
        ribbontext.Say(levelStr.localizationKey, restrictionLevel + 1);
        disabledButton.Clicked += () => StartRoutine(ShowRibbon());
    }

    public void RemoveDisabled(Material? material)
    {
        SetLocked(false, material, Color.White);
        EnableItemCounter(0);
    }

    void SetLocked(bool isLocked, Material? material, Color color)
    {
        IsAvailable = button.Enabled = !isLocked;
        disabledButton.Node.Active = lockImg.Node.Active = isLocked;
        disabledButton.RemoveListeners();
        _counterTransform.Active = !isLocked && !InTutorial;
        (iconSkeleton.Material, iconSkeleton.Color) = (material, color);
    }

    IEnumerator ShowRibbon()
    {
        // Further taps are shut out for about 3 seconds: 1 fading in, 1 at full strength and 1
        // fading out.
        disabledButton.Enabled = false;
        (imgRibbon.Alpha, imgRibbon.Node.Active) = (0, true);
        imgRibbon.FadeTo(1, RibbonFadeTime);
        yield return Wait.Seconds(RibbonTime);
        yield return imgRibbon.FadeTo(0, RibbonFadeTime);
        disabledButton.Enabled = true;
    }
}
