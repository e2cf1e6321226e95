/*
 * Runs the row of booster buttons and stands for it as the IBoosterPanel. ItemDB says which
 * boosters are open at the player's level, and each check hands the answer to the buttons, which
 * lock or open themselves. When a button is taken up or put back, its event sets or clears
 * activeButton and is passed on to the row's own listeners. The row doesn't follow the level by
 * itself, so CheckBoostersAvailability or UnlockBoosters has to be called after it changes.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

/// <summary>The row of boosters in a level: which of them are open, and which is in the player's hand.</summary>
public sealed class BoosterButtonManager : Component, IBoosterPanel
{
    public event Action<BoosterButton>? onButtonActivate, onButtonDeactivate;

    public required IReadOnlyList<BoosterButton> buttons { get; init; }
    public Material? boosterIconDisabledMat { get; init; }
    public Material? boosterIconEnabledMat { get; init; }
    public Color boosterIconDisabledColor { get; init; } = Color.White;

    public BoosterButton? activeButton { get; private set; }

    BoosterType IBoosterPanel.ActiveBooster => activeButton?.boosterType ?? BoosterType.None;

    public BoosterButton? GetBoosterButton(BoosterType type) =>
        buttons.FirstOrDefault(button => button.boosterType == type);

    public void CheckBoostersAvailability()
    {
        foreach (var button in buttons)
        {
            if (IsOpen(button, out int restriction)) button.RemoveDisabled(boosterIconEnabledMat);
            else Lock(button, restriction);
        }
    }

    /// <summary>Locks all boosters. Those that are open name the level after this one.</summary>
    public void LockBoosters(int level)
    {
        // LockBoosters(12) makes an open booster name level 13, while one whose last closed level
        // is 19 still names 20.
        foreach (var button in buttons) Lock(button, IsOpen(button, out int restriction) ? level : restriction);
    }

    public void UnlockBoosters() => CheckBoostersAvailability();

    /// <summary>Blocks or unblocks all open buttons but one, for a lesson.</summary>
    public void BlockUnblockBoosters(bool block, BoosterType skip)
    {
        // IsAvailable has to be fresh for the filter below. This also opens again what
        // LockBoosters had closed, if the level allows it.
        CheckBoostersAvailability();
        foreach (var button in buttons.Where(button => button.boosterType != skip && button.IsAvailable))
        {
            if (block) button.Node.Get<BlockableObject>()?.Block();
            else button.Node.Get<BlockableObject>()?.Unblock();
        }
    }

    public void UpdateCounters()
    {
        foreach (var button in buttons) button.counter.Refresh();
    }

    /// <summary>Draws the eye to a button; false if it can't be used, or a booster is in hand.</summary>
    public bool BoosterFlash(BoosterType type)
    {
        // While a booster is in hand its button glows and is scaled, so no hint is given to any of
        // them.
        if (activeButton != null) return false;
        if (GetBoosterButton(type) is not { active: true, IsAvailable: true, IsActive: true } button) return false;
        button.Flash(UIConfig.BoosterHintButtonAnimation);
        return true;
    }

    void IBoosterPanel.BoosterFlash(BoosterType type) => BoosterFlash(type);

    internal static BoosterButtonManager AddTo(IHasNode place)
    {
        // Three boosters are placed at -196, 0 and 196, around the middle of the parent.
        BoosterButton[] row = [.. BoosterTile.Row.Select((booster, index) =>
            BoosterButton.AddTo(place, booster.Type, booster.Guid, booster.Skin).At(BoosterTile.PlaceOf(index), 0))];
        // The manager gets a node of its own beside the buttons, not above them. No enabled
        // material is set, so an opened icon gets null and is drawn without a special one.
        return place.AddRect("Manager").Node.Add(new BoosterButtonManager
        {
            buttons = row, boosterIconDisabledMat = new("grey"), boosterIconDisabledColor = BoosterTile.LockedColor,
        });
    }

    protected override void OnCreate()
    {
        // An earlier panel keeps its place, which is why OnDestroy checks that this one is
        // registered before it removes it.
        Core.RegisterIfNotExist<IBoosterPanel>(this);
        CheckBoostersAvailability();
        foreach (var button in buttons)
        {
            button.onActivate += OnActivate;
            button.onDeactivate += OnDeactivate;
        }
    }

    protected override void OnDestroy()
    {
        if (Core.GetOrDefault<IBoosterPanel>() == this) Core.Unregister<IBoosterPanel>(this);
    }

    static bool IsOpen(BoosterButton button, out int restriction)
    {
        // Without an ItemDB the call is skipped and the booster counts as closed; the 0 then makes
        // the ribbon name level 1.
        restriction = 0;
        return Core.GetOrDefault<ItemDB>()?.IsItemAvailable(button.itemGuid, out restriction) ?? false;
    }

    void Lock(BoosterButton button, int level) =>
        button.DisableButton(boosterIconDisabledMat, boosterIconDisabledColor, level);

    void OnActivate(BoosterButton button)
    {
        // Set before the event goes out, so that listeners who ask for the active booster get the
        // new one. OnDeactivate likewise clears it first.
        activeButton = button;
        // The name is put in lower case, so PawBooster is logged as tap_booster_pawbooster.
        AnalyticHelper.LogDynamicFtue($"tap_booster_{button.boosterType}".ToLowerInvariant());
        onButtonActivate?.Invoke(button);
    }

    void OnDeactivate(BoosterButton button)
    {
        activeButton = null;
        onButtonDeactivate?.Invoke(button);
    }
}
