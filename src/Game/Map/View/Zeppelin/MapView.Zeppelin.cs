using System.Collections;
using Side = Purlpaws.ZeppelinController.Side;

namespace Purlpaws;

// What stands at a world's ends, and the two halves of a trip between worlds.
public sealed partial class MapView
{
    const float FlightTime = 1, ArrivalDelay = 1, DressingPatience = 1;

    ZeppelinController? _transmissionZeppelin;
    Routine? _toCenterRoutine;
    Template? _infiniteLevelsPrefab;

    /// <summary>
    /// Zeppelins may be made. During a trip they may not: the one that flies with the camera is the only one.
    /// </summary>
    bool _isZeppelinCreateAllowed = true;

    public event Action<ZeppelinButton>? onMoveToNextWorld, onMoveToPrevWorld;

    /// <summary>A craft is on its way between two worlds, with the pet aboard.</summary>
    public bool IsFlying => _transmissionZeppelin.IsAlive();

    /// <summary>The height of what covers the screen's edges; a craft at a world's top keeps clear of it.</summary>
    static Vector2 SafeAreaHeight => new(0, Screen.Height - SetCanvasBounds.GetSafeArea().Height);

    public async Task PreloadInfiniteLevelsPrefab()
    {
        if (_infiniteLevelsPrefab == null && LevelsHelper.IsUnlimitedLevels())
            _infiniteLevelsPrefab = await Helpers.GetPrefabAsync(Footprint.ZeppelinInfiniteLevels);
    }

    /// <summary>There is one pet: it sits in the craft, or else stands on its level.</summary>
    public void SeatPet(bool isAboard)
    {
        avatar?.Node.Active = !isAboard;
        foreach (var craft in Node.GetAllBelow<ZeppelinController>()) craft.rootCat.Active = isAboard;
    }

    public void OnZeppelinUpButtonClick(ZeppelinButton button)
    {
        _arrowBehaviour.Hide();
        onMoveToNextWorld?.Invoke(button);
    }

    public void OnZeppelinDownButtonClick(ZeppelinButton button)
    {
        _arrowBehaviour.Hide();
        onMoveToPrevWorld?.Invoke(button);
    }

    public void MoveZeppelinToCenter(ZeppelinButton initialLocation, Side side) =>
        _toCenterRoutine = StartRoutine(MoveZeppelinToCenterRoutine(initialLocation, side));

    /// <summary>The craft takes off, and rides with the camera from then on.</summary>
    public IEnumerator MoveZeppelinToCenterRoutine(ZeppelinButton initialLocation, Side side)
    {
        _isZeppelinCreateAllowed = false;
        StopMoving();
        if (initialLocation._controller is not { } craft) yield break;

        _transmissionZeppelin = craft;
        craft.rootCat.Active = true;
        yield return Dressing(craft);
        if (!craft.IsAlive()) yield break;

        SeatPet(isAboard: true);
        craft.Node.SetParent(MapCamera.Node);
        yield return side == Side.Up ? craft.PlayAwayUpRoutine() : craft.PlayAwayDownRoutine();
        if (!craft.IsAlive()) yield break;

        AudioAssistant.Shot(ZeppelinController.FlySound);
        var centre = -ZeppelinController.Middle - (side == Side.Down ? SafeAreaHeight : Vector2.Zero);
        yield return craft.Node.MoveLocalTo(centre, FlightTime).WithEase(Ease.InSine);
        yield return null;
    }

    /// <summary>The craft lands in the world that has been set up meanwhile.</summary>
    public IEnumerator MoveZeppelinToFinishRoutine(Side side)
    {
        yield return Wait.Seconds(ArrivalDelay);
        EngineLog.Info(side == Side.Down ? "try get last location" : "try get first location");
        var destination = InstanceOf(ArrivalOf(side));
        if (destination == null) EngineLog.Error("FAILED GETTING DESTINATION LOCATION");

        var landing = destination?.GetZeppelinButton(side == Side.Up ? Side.Down : Side.Up);
        if (destination != null && _transmissionZeppelin.Alive() is { } craft)
        {
            var place = (landing?.Node ?? destination.Node).Position - MapCamera.Node.Position
                - (side == Side.Down ? SafeAreaHeight : Vector2.Zero);
            yield return craft.Node.MoveLocalTo(place, FlightTime).WithEase(Ease.OutSine);
            yield return side == Side.Down ? craft.PlayIntoDownRoutine() : craft.PlayIntoUpRoutine();
        }

        // A short world shows both its ends, and both were left empty during the trip.
        _isZeppelinCreateAllowed = true;
        var empty = currentLocations.SelectMany(static location => location.ZeppelinButtons)
            .Where(button => button == landing || Core.GetOrDefault<Map>()?.CanCreateZeppelin(button) == true);
        yield return Task.WhenAll([.. empty.Select(CreateZeppelin)]);
        yield return Dressing(landing?._controller);

        // Only now that the new craft has its passenger, or the pet would be missing for a moment.
        _transmissionZeppelin.Alive()?.Node.Destroy();
        _transmissionZeppelin = null;
    }

    /// <summary>Waits until the pet can be seen aboard, but not for long: clothes may have to be downloaded.</summary>
    static IWaitable Dressing(ZeppelinController? craft) =>
        Map.AtMost(DressingPatience, () => craft.Alive() is not { IsPetDressed: false });

    async Task SetupZeppelin(ZeppelinButton button)
    {
        if (Core.GetOrDefault<Map>() is not { } map) return;
        if (map.CanCreateZeppelin(button))
        {
            button.SetState(map.GetActualZeppelinButtonState(button));
            await CreateZeppelin(button);
            if (button.IsAlive() && button.movingSide == Side.Up) map.StartWorldDownloadSafe(button, false);
        }
        else if (LevelsHelper.IsUnlimitedLevels())
        {
            // Nothing was preloaded if endless play has begun since the map was entered.
            _infiniteLevelsPrefab ??= Helpers.GetPrefab(Footprint.ZeppelinInfiniteLevels);
            _infiniteLevelsPrefab?.Create(button.Node);
        }
        else
        {
            Helpers.CreateInstance(
                map.IsLastLevelPassed() ? Footprint.ZeppelinComingSoon : Footprint.ZeppelinCompleteLevels, button.Node);
        }
    }

    /// <summary>Ends when the pet is aboard.</summary>
    async Task CreateZeppelin(ZeppelinButton button)
    {
        if (!_isZeppelinCreateAllowed || button._controller != null) return;
        string template = ZeppelinController.PathOf(button.zeppelinType);
        if (Helpers.CreateInstance<ZeppelinController>(template, button.Node) is not { } craft) return;
        craft.rootCat.Active = avatar is not { Node.Active: true };

        button.onZeppelinClick = static _ => AnalyticHelper.LogFtue(FTUEEventType.tap_zeppelin_with_ticket);
        button.onZeppelinClick += button.movingSide == Side.Up ? OnZeppelinUpButtonClick : OnZeppelinDownButtonClick;
        if (button.movingSide == Side.Up) craft.Node.Position -= SafeAreaHeight;
        await craft.Init(button.movingSide, button.state, button.zeppelinType);
    }
}
