namespace Purlpaws;

/// <summary>Notices a garment being pulled off its shelf.</summary>
public sealed class WardrobeSwipe : Component
{
    const float SwipeDistance = 0.2f * Screen.Width;

    Vector2 _swipeStartPosition;

    /// <summary>The piece on which the press began; null once it is let go or told.</summary>
    string? _refGuid;

    /// <summary>Raised once for each pull, with the piece's reference GUID.</summary>
    public event Action<string>? OnItemSwipe;

    protected override void OnFrame()
    {
        if (Input.WentDown)
        {
            _swipeStartPosition = Input.Position;
            _refGuid = UIEvents.ElementAt(Input.Position)?.GetAbove<WardrobeItemView>()?.View?.refGuid;
        }
        if (!Input.Held) _refGuid = null;

        var way = Input.Position - _swipeStartPosition;
        if (_refGuid is not { Length: > 0 } piece || way.LengthSquared() <= SwipeDistance * SwipeDistance) return;
        _refGuid = null;
        // Up and down the player scrolls, and means to change no clothes.
        if (Math.Abs(way.X) > Math.Abs(way.Y)) OnItemSwipe?.Invoke(piece);
    }
}
