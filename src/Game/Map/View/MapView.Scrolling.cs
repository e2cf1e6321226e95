using System.Collections;

namespace Purlpaws;

// Scrolling by code. With "force" the camera jumps; "withArrow" points at the goal.
public sealed partial class MapView
{
    const float ScrollTime = 0.5f, SlowScrollDelay = 1, SlowScrollTime = 1;

    readonly MapViewArrowBehaviour _arrowBehaviour = new();

    public void ScrollTo(int levelNumber, bool force, bool withArrow) =>
        StartRoutine(ScrollToLevelCor(levelNumber, force, withArrow));

    /// <summary>Scrolls to the board of that quest, if this world has one.</summary>
    public void ScrollTo(string guid, bool force, bool withArrow)
    {
        if (GetEventButtonByQuestGuid(guid) is { } board) StartRoutine(ScrollToCor(board.Position, force, withArrow));
    }

    public void ScrollToAvatar(int currentLevel, bool force, bool withArrow) =>
        StartRoutine(ScrollToUnlimLevelCor(currentLevel, force, withArrow));

    public void ScrollToTop(bool force) => StartRoutine(ScrollToTopCor(force));
    public void ScrollToDown(bool force) => StartRoutine(ScrollToDownCor(force));

    public void ScrollToLevelWithOffset(int currentLevel, float offset, bool force)
    {
        var position = GetPositionForLevel(currentLevel);
        if (position == Vector2.Zero) EngineLog.Error($"Unable to find position for currentLevel {currentLevel}.");
        else StartRoutine(ScrollToCor(position.Y + offset, force));
    }

    /// <summary>The slow way down to a level, which shows a new player the map.</summary>
    public void ScrollToBottom(int levelNumber, Action? onComplete)
    {
        float y = GetPositionForLevel(levelNumber).Y;
        GetOrCreate(FindLocation(y));
        MoveCamera(y, SlowScrollTime).After(SlowScrollDelay).Completed(() => onComplete.SafeInvoke());
    }

    public IEnumerator ScrollToLevelCor(int level, bool force, bool withArrow)
    {
        var position = GetPositionForLevel(level);
        if (position != Vector2.Zero) yield return ScrollToCor(position, force, withArrow);
    }

    public IEnumerator ScrollToUnlimLevelCor(int lastLevel, bool force, bool withArrow)
    {
        yield return GetUnlimButtonPosition() is { } button
            ? ScrollToCor(button, force, withArrow) : ScrollToLevelCor(lastLevel, force, withArrow);
    }

    public IEnumerator ScrollToTopCor(bool force)
    {
        if (locationsEntries is [.., var last]) yield return ScrollToCor(last.Top - 1, force);
    }

    public IEnumerator ScrollToDownCor(bool force)
    {
        if (locationsEntries is [var first, ..]) yield return ScrollToCor(first.Bottom + 1, force);
    }

    public IEnumerator ScrollToCor(Vector2 point, bool force, bool withArrow)
    {
        if (withArrow)
            Core.Get<MapArrowProvider>()?.Show(_arrowBehaviour.SetTargetPosition(point).SetLayer(MapParts.Layer));
        yield return ScrollToCor(point.Y, force);
    }

    public IEnumerator ScrollToCor(float yValue, bool force)
    {
        if (GetOrCreate(FindLocation(yValue)) == null) EngineLog.Warning($"Can't find location for yValue {yValue}!");
        if (!force)
        {
            yield return MoveCamera(yValue, ScrollTime);
            yield break;
        }
        hand.Stop();
        CameraY = yValue;
        UpdateMove(0);
        yield return null;
    }

    // Tweens run after OnFrame, so each step has to bring its locations in itself.
    Tween MoveCamera(float y, float seconds)
    {
        hand.Stop();
        LeapNear(WithinBounds(y));
        return MapCamera.Node.MoveYTo(WithinBounds(y), seconds).WithEase(Ease.InOutSine).Stepped(() => UpdateMove(0));
    }

    /// <summary>
    /// Of a long way, only the last screen is seen: a world that flew past in half a second would flash. What is left
    /// out is at least half a screen, or the map would seem to stumble.
    /// </summary>
    void LeapNear(float y)
    {
        float way = y - CameraY, screen = 2 * MapCamera.Size;
        if (Math.Abs(way) < 1.5f * screen) return;
        CameraY = y - Math.Sign(way) * screen;
        GetOrCreate(FindLocation(CameraY));
        UpdateMove(0);
    }
}
