using System.Collections;

namespace Purlpaws;

// How the specials of the pet's ability come to the board. Whoever asks for the show also makes the chips.
public sealed partial class GameUI
{
    const float _abilityActivationDelay = 0.2f, ShowGap = 0.3f, CatWayTime = 0.7f;

    /// <summary>Seconds from the appearance of the cards to that of the chips, in the first presentation.</summary>
    const float ChipDelay = 2;

    const int BigCatOrder = 100;

    /// <summary>The places where the pet stands large for an ability's first time, and where it comes from.</summary>
    public required UIRect catRootBig { get; init; }
    public required UIRect catRootBigHidden { get; init; }

    /// <summary>The places where an ability's card appears: by the pet, and by the moves.</summary>
    public required UIRect catRootPowerup { get; init; }
    public required UIRect movesPowerUpPivot { get; init; }

    /// <summary>An ability's first time: the pet comes forward to present it. The game never plays it today.</summary>
    public IEnumerator AbilityActivationSequence(
        IEnumerable<Game.AbilityToPlay> queue, Action<int2, ChipType>? generate)
    {
        var layers = (Node: catView?.Node.Layer, Sorting: catView?.Node.GetBelow<Skeleton>()?.SortingLayer);
        if (catView != null) yield return BringCatForward(catView);

        var shows = new List<FirstTimeAbilityExtraChips>();
        foreach (var entry in queue)
        {
            var show = new FirstTimeAbilityExtraChips(catView, entry.Ability, entry.TargetPosition,
                skipShow: shows.Count > 0 && shows[^1].Ability == entry.Ability);
            shows.Add(show);
            Tweens.After(ChipDelay, () =>
            {
                generate?.Invoke(entry.slot.coord, entry.chipType);
                if (show.SkipShow) StartRoutine(show.ShowWithoutMove());
            }, Clock.Unscaled).LivingWith(this);
        }

        float longest = ShowGap;
        foreach (var show in shows.Where(static show => !show.SkipShow))
        {
            StartRoutine(show.AnimateShow());
            longest = Math.Max(longest, show.ShowTime);
            yield return Wait.Seconds(ShowGap);
        }
        yield return Wait.Seconds(longest - ShowGap);
        if (catView != null) StartRoutine(RestoreCatsPosition(catView, layers.Node, layers.Sorting));

        longest = ShowGap;
        foreach (var show in shows)
        {
            if (!show.SkipShow) StartRoutine(show.PlayActivation());
            longest = Math.Max(longest, show.SkipShow ? show.WithoutShowTime : show.AcivationTime);
            yield return Wait.Seconds(_abilityActivationDelay);
        }
        yield return Wait.Seconds(longest - ShowGap);
    }

    /// <summary>Each ability's card flies to its first cell; its other chips come in a whirl of threads.</summary>
    public IEnumerator PlayNotFirstTimeAbbilities(
        IEnumerable<Game.AbilityToPlay> queue, Action<int2, ChipType>? generate, Action? done)
    {
        Game.AbilityToPlay? previous = null;
        foreach (var entry in queue)
        {
            if (entry.Ability != previous?.Ability) yield return PlayExtraChipCard(entry, generate);
            else StartRoutine(PlayExtraChipWithoutMove(entry, generate));
            previous = entry;
        }
        yield return Wait.Seconds(ThreadsDelay);
        done.SafeInvoke();
    }

    public IEnumerator PlayExtraChipWithoutMove(Game.AbilityToPlay entry, Action<int2, ChipType>? generate) =>
        PlayExtraChipWithoutMove(entry.TargetPosition, entry.slot.coord, entry.chipType, generate);

    /// <summary>Turns the card over, then counts the extra moves up one by one. Nothing calls it today.</summary>
    public IEnumerator PlayAbilityExtraMoves(Game.AbilityToPlay entry, Action<int2, ChipType>? generate)
    {
        yield return Wait.Seconds(0.65f);
        var card = PowerupAppearUI.Create(entry.Ability, movesPowerUpPivot.Node.Position);
        yield return card.FlipPowerUpRoutine();
        while (LiveLabel.CurrentMovesOffset < 0)
        {
            LiveLabel.CurrentMovesOffset++;
            yield return Wait.Seconds(0.2f);
        }
        card.Node.Destroy();
        generate?.Invoke(int2.zero, ChipType.None);
    }

    IEnumerator PlayExtraChipCard(Game.AbilityToPlay entry, Action<int2, ChipType>? generate)
    {
        var card = PowerupAppearUI.Create(entry.Ability, catRootPowerup.Node.Position);
        yield return card.ShowWithoutAnimation(0.2f);
        yield return card.MoveToTargetSlotRoutine(CameraHelper.OverBoard(entry.slot.Node.Position), waitTime: 1);
        generate?.Invoke(entry.slot.coord, entry.chipType);
        card.Node.DestroyAfter(2);
    }

    IEnumerator BringCatForward(CatView pet)
    {
        const float half = CatWayTime / 2;
        pet.SetStaticAnimation();
        yield return pet.Node.MoveOnto(catRootHidden.Node, CatWayTime).WithEase(Ease.InBack);

        var (below, place) = (catRootBigHidden.Node.Position, catRootBig.Node.Position);
        pet.Node.SetParent(catRootBigHidden.Node, keepWorld: false);
        pet.Node.SetLayerRecursively("UI");
        Helpers.SetRendererLayerAndOrder(pet.Node, DrawLayers.UI, BigCatOrder, delta: true);
        pet.Node.Position = below;
        yield return pet.Node.MoveTo((below + place) / 2, half).WithEase(Ease.InBack);
        pet.PlayAnimationWithSound("EVENT_HAPPY_2");
        yield return pet.Node.MoveTo(place, half).WithEase(Ease.OutBack);
    }

    IEnumerator RestoreCatsPosition(CatView pet, string? layer, string? sortingLayer)
    {
        yield return pet.Node.MoveOnto(catRootBigHidden.Node, CatWayTime).WithEase(Ease.InBack);
        SetCatView(pet);
        pet.Node.Position = catRootHidden.Node.Position;
        pet.Node.SetLayerRecursively(layer ?? Node.Layer);
        Helpers.SetRendererLayerAndOrder(pet.Node, sortingLayer ?? DrawLayers.GameUI, -BigCatOrder, delta: true);
        pet.PlayIdleAnim();
        yield return pet.Node.MoveOnto(catRoot.Node, CatWayTime).WithEase(Ease.OutBack);
    }

    static UIRect AddBigCatPlace(IHasNode screen, string name, float height)
    {
        var place = screen.AddRect(name).At(Anchor.Bottom, 0, height);
        place.Node.LocalScale = new Vector2(1.8f);
        return place;
    }
}
