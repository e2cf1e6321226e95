/*
 * Moves the boxes of the calendar's window and shows the gifts already taken. Setup hands over the
 * boxes and gift loaders by day, and UpdateState the state that the other methods read, so both
 * come before UpdateRewardsVisibility or a claim. On a claim, TryUsePaw taps the current box and
 * MoveRewardBoxToCenter flies it to the middle. Each wait may outlast the window, so the code
 * checks that it is alive before it goes on. The paw is loaded once per pet and released with the
 * component.
 */
using System.Collections;
using Purlpaws.RewardsCalendar.Models;
using Purlpaws.RewardsCalendar.Views;

namespace Purlpaws.RewardsCalendar.Animations;

/// <summary>
/// What moves in the calendar's window: past days give way to their gifts, the pet's paw taps the claimed box, and
/// the box flies to the middle.
/// </summary>
public sealed class RewardsCalendarAnimator : Component
{
    const float MoveTime = 0.5f, CurveHeight = 100, CurveSideOffset = 100, TargetScale = 1.3f;
    const float PawTime = 0.16f, PawPause = 0.3f;
    const int ItemOrder = 5, PawOrder = 50;

    static readonly Curve smooth = new(new CurveKey(0, 0), new CurveKey(1, 1));

    IReadOnlyDictionary<int, RewardView>? views;
    IReadOnlyDictionary<int, CalendarItemViewLoader>? loaders;
    RewardsCalendarState? state;
    string? pawOwner;
    CatPaw? paw;
    AssetHandle<Template>? pawHandle;

    public required BaseUI Window { get; init; }

    // The flourish with which the window opens.
    public bool _pawAtStart { get; init; }
    public Node? PawTarget { get; init; }
    public Node? StartAnimation { get; init; }
    public Node? StartVisible { get; init; }
    public bool _startOpenOnlyIfAwailable { get; init; } = true;

    Canvas Canvas => Window.canvas!;

    public void Setup(
        IReadOnlyDictionary<int, RewardView> views, IReadOnlyDictionary<int, CalendarItemViewLoader> loaders) =>
        (this.views, this.loaders) = (views, loaders);

    public void UpdateState(RewardsCalendarState? state) => this.state = state;

    public void UpdateRewardsVisibility()
    {
        // With minVisibleDay 3 and maxClaimableDay 5, the boxes of days 1 and 2 go and their gifts
        // are shown, while 3, 4 and 5 get their full colours below. Without a state the comparison
        // is false and nothing happens.
        for (int day = 1; day < state?.minVisibleDay; day++)
        {
            views?.GetValueOrDefault(day)?.Node.Active = false;
            // A loader already at work or done is left alone, so repeated updates don't load a
            // gift again.
            if (loaders?.GetValueOrDefault(day) is { IsLoadingOrReady: false } loader) ShowTaken(loader, state);
        }
        ActivateAvailableRewards();
    }

    public void ActivateAvailableRewards()
    {
        if (state == null) return;
        for (int day = state.minVisibleDay; day <= state.maxClaimableDay; day++)
        {
            var view = views?.GetValueOrDefault(day);
            view?.SwapToActiveMaterial();
            // Only the earliest open day moves, as it is the one that a claim opens next.
            if (day == state.minVisibleDay) view?.Activate();
        }
    }

    public void Play(bool skipAutoplay)
    {
        if (views != null && !skipAutoplay) TryPlayPawAtStart().Forget();
    }

    public async Task TryPlayPawAtStart()
    {
        // By default the flourish needs a gift to claim. StartVisible is set either way, so that
        // light left from an earlier state goes out.
        bool plays = !_startOpenOnlyIfAwailable || state is { canClaimReward: true };
        StartVisible?.Active = plays;
        if (!plays) return;
        if (_pawAtStart && PawTarget != null) await LoadPaw();
        // The window may have closed while the paw was loading.
        if (!this.IsAlive()) return;
        StartAnimation?.Active = true;
        if (PawTarget != null) await UsePawAt(PawTarget.Position);
    }

    public async Task TryUsePaw()
    {
        if (GetCurrentRewardView() is not { UsePaw: true } view) return;
        await LoadPaw();
        if (this.IsAlive()) await UsePawAt(view.Node.Position);
    }

    /// <summary>The box stays there until the reward's popup, which has one of its own, has faded in over it.</summary>
    public async Task MoveRewardBoxToCenter()
    {
        if (!this.IsAlive() || GetCurrentRewardView() is not { FlyToCenterOnColelct: true, Node: var box } view) return;
        RewardsCalendarAudio.OnRewardStartFly();
        box.MoveLast();
        var (start, scale, turn) = (box.LocalPosition, box.LocalScale, box.LocalRotation);
        // The bend lies halfway to the middle, pushed outwards and up. From (300, -200) it is (150
        // + 100, -100 + 100) = (250, 0).
        var bend = start / 2 + new Vector2(start.X >= 0 ? CurveSideOffset : -CurveSideOffset, CurveHeight);
        await During(MoveTime, progress =>
        {
            float way = smooth.At(progress);
            // A quadratic curve whose end is the origin, so its third term falls away. With that
            // start, way 0.5 gives 0.25 × (300, -200) + 0.5 × (250, 0) = (200, -50), and way 1
            // gives (0, 0).
            box.LocalPosition = (1 - way) * (1 - way) * start + 2 * way * (1 - way) * bend;
            box.LocalScale = Vector2.Lerp(scale, new Vector2(TargetScale), way);
            box.LocalRotation = turn * (1 - way);
        });
        if (!view.IsAlive()) return;
        // Runs on after the method has ended. The box is hidden before it is put back, so it isn't
        // seen to jump.
        Tweens.After(2 * Theme.Motion.Normal, () =>
        {
            box.Active = false;
            view.RestorePosition();
        }).LivingWith(view);
    }

    public RewardView? GetCurrentRewardView()
    {
        if (state is not { minVisibleDay: > 0 and var day })
        {
            EngineLog.Error("Can't return RewardView - state is null or incorrect day");
            return null;
        }
        var view = views?.GetValueOrDefault(day);
        if (view == null) EngineLog.Error($"Can't find RewardView for day {day}");
        return view;
    }

    /// <summary>The paw of the player's pet; it is kept while that stays the same.</summary>
    public async ValueTask<CatPaw?> LoadPaw()
    {
        // Without a pet, or with the same pet as before, the present paw is returned, which may be
        // null. A new pet replaces it.
        if (Core.Get<Character>() is not { CurrentPet.baseGUID: { } guid } character || guid == pawOwner) return paw;
        var body = await character.GetCatViewAsync(guid, DestroyToken);
        if (!this.IsAlive() || body?.Node.GetBelow<CatSpineView>(inactive: true) is not { } pet) return paw;

        // The old paw goes only once the new pet's body is there. pawOwner is set after the new
        // paw is made, so a load that fails is tried again on the next call.
        ReleasePawInstance();
        pawHandle = Assets.Load<Template>(pet.paw.Key);
        if (await pawHandle.Task is not { } template || !this.IsAlive()) return null;
        (paw, pawOwner) = (template.Create(Canvas.Node).Get<CatPaw>()!, guid);
        paw.isVerticalMoveAllowed = true;
        Helpers.SetRendererLayerAndOrder(paw.Node, DrawLayers.Popup, Canvas.SortingOrder + PawOrder);
        return paw;
    }

    /// <summary>Ends at the tap; the paw draws back by itself.</summary>
    public async Task UsePawAt(Vector2 position)
    {
        if (paw == null) return;
        // The tap runs on its own for PawTime and what follows; the caller waits only for
        // PawPause, 0.3 s.
        StartRoutine(Tap(paw, position));
        await During(PawPause, null);
    }

    public void ReleasePawInstance()
    {
        if (pawHandle is { IsValid: true }) pawHandle.Release();
        paw.Alive()?.Node.Destroy();
        (pawHandle, paw, pawOwner) = (null, null, null);
    }

    protected override void OnDestroy() => ReleasePawInstance();

    static IEnumerator Tap(CatPaw paw, Vector2 position)
    {
        yield return paw.PlayDragAnim(position, Core.Get<CameraManager>()!.main, PawTime, 1, "CatsPaw", 0);
        paw.HideElements();
    }

    /// <summary>The place of a day that was missed stays empty.</summary>
    void ShowTaken(CalendarItemViewLoader loader, RewardsCalendarState state)
    {
        int day = loader.ID;
        var gift = state.alternativeRewardDays?.Contains(day) == true
            ? state.model?.alternativeReward : state.model?.GetRewardForDay(day)?.reward;
        // Only a claimed day has an item here. For a missed day it is null, and the loader's node
        // is switched off below.
        var item = state.claimedDays.Contains(day) ? Core.GetOrDefault<ItemDB>()?.GetItemSafe(gift?.rewardGuid) : null;
        loader.Node.Active = item != null;
        if (item == null) return;
        loader.Setup(item, gift!.Value.amount, EItemPartViewMode.ShopBox);
        loader.SetLayerOrder(Canvas.SortingOrder + ItemOrder);
        loader.Load();
    }

    /// <summary>Ends early when the window goes, so that whoever waits for it goes on.</summary>
    async Task During(float seconds, Action<float>? step)
    {
        // Progress is capped, so the last step is exactly 1 if the window lives: with frames of
        // 0.2 s over 0.5 s the steps are 0.4, 0.8 and 1.
        for (float passed = 0; passed < seconds && this.IsAlive(); await Tasks.NextFrame())
        {
            passed += Time.Delta;
            step?.Invoke(Math.Min(passed / seconds, 1));
        }
    }
}
