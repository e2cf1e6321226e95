using System.Collections;

namespace Purlpaws;

/// <summary>The player's pet on the map: it bobs over the newest level, and leaps to the next after a win.</summary>
public sealed class PlayerAvatar : Component
{
    const float MoveTime = 1, PictureScale = 0.41f;

    static readonly Vector2 pictureOffset = new(0, 9), squash = new(0.15f, 0.25f);

    Sprite? _defaultAvatar;
    DressedPortrait? dressed;

    public required TransformAnimator animator { get; init; }
    public required SpriteRenderer art { get; init; }

    /// <summary>All that moves with the avatar, above the button and perhaps a little aside.</summary>
    public required Node Seat { get; init; }

    /// <summary>How far aside it sits on a place.</summary>
    public Func<Vector2, float>? LeanOn { get; set; }

    /// <summary>How much the avatar is stretched on its way through a jump; squashed if negative.</summary>
    public Curve? jumpScaleCurve { get; init; }

    /// <summary>Shows the current pet's picture, in its clothes, or else the one that it was built with.</summary>
    public async Task UpdateCatView()
    {
        if (!Core.Exists<ProfileAssistant>()) return;
        var token = DestroyToken;
        var view = Core.GetOrDefault<Character>() is { CurrentPet: not null } pets
            ? await pets.GetCatViewAsync(pets.CurrentCatGuid, token) : null;
        if (token.IsCancellationRequested) return;

        if (view?.GetItemPart(PartNames.Main)?.partRenderer?.Sprite is { } portrait) Show(portrait);
        else if (_defaultAvatar != null) Show(_defaultAvatar);
        else EngineLog.Warning("Default avatar is not loaded yet");

        if (view?.Node.GetBelow<CatSpineView>(inactive: true) is not { } body) return;
        if (await DressedPortrait.Draw(body, token) is { } drawn) Show(drawn);
    }

    /// <param name="force">It is there at once.</param>
    public void SetPosition(Vector2 position, bool force) => Move(position, force);

    public IEnumerator SetPositionCor(Vector2 position, bool force)
    {
        yield return Move(position, force);
    }

    /// <param name="height">Of the curve's control point over the middle of the way; it gets half as high.</param>
    public IEnumerator MoveBezier(Vector2 position, float height, float duration)
    {
        animator.StopLoop();
        Lean(position, duration);
        var start = Node.Position;
        var top = (start + position) / 2 + new Vector2(0, height);
        for (float time = 0, way = 0; way < 1;)
        {
            time += Time.Delta;
            way = duration > 0 ? Math.Min(time / duration, 1) : 1;
            Node.Position = Vector2.Lerp(Vector2.Lerp(start, top, way), Vector2.Lerp(top, position, way), way);
            if (jumpScaleCurve is { Keys.Count: > 0 }) Node.LocalScale = Vector2.One + squash * jumpScaleCurve.At(way);
            yield return null;
            if (!this.IsAlive()) yield break;
        }
        animator.PlayLoop();
    }

    internal static Node Build()
    {
        const float low = 168, high = 190;
        var root = MapParts.Root("Avatar");
        var seat = new Node("Seat", root);
        var marker = new Node("Marker", seat) { LocalScale = new Vector2(2.6f) };
        var avatar = root.Add(new PlayerAvatar
        {
            Seat = seat,
            art = marker.AddMapPicture("Pet", null, MapParts.AvatarOrder),
            animator = marker.Add(new TransformAnimator
            {
                start = new Node("Low", seat) { LocalPosition = new Vector2(0, low) },
                destination = new Node("High", seat) { LocalPosition = new Vector2(0, high) },
                duration = 0.9f,
                easeType = Ease.InOutSine,
                playBackEaseType = Ease.InOutSine,
            }),
            jumpScaleCurve = new Curve(new(0, 0), new(0.1f, -0.6f), new(0.45f, 1), new(0.92f, -0.7f), new(1, 0)),
        });
        avatar.art.SortingLayer = DrawLayers.Map;
        avatar.Show(Art.Get("items/cat_tabby"));
        return root;
    }

    protected override void OnCreate()
    {
        _defaultAvatar = art.Sprite;
        animator.PlayLoop();
        UpdateCatView().Forget();
    }

    protected override void OnDestroy() => dressed?.Dispose();

    void Show(Sprite portrait) =>
        (art.Sprite, art.Node.LocalPosition, art.Node.LocalScale) = (portrait, pictureOffset, new(PictureScale));

    void Show(DressedPortrait portrait)
    {
        art.Sprite = portrait.Sprite;
        (art.Node.LocalPosition, art.Node.LocalScale) = DressedPortrait.Over(pictureOffset, PictureScale);
        dressed?.Dispose();
        dressed = portrait;
    }

    /// <returns>Null if it is there already.</returns>
    Tween? Move(Vector2 position, bool force)
    {
        Tweens.Kill(Node);
        animator.StopLoop();
        Lean(position, force ? 0 : MoveTime);
        if (!force) return Node.MoveTo(position, MoveTime).WithEase(Ease.InOutSine).Completed(animator.PlayLoop);
        Node.Position = position;
        animator.PlayLoop();
        return null;
    }

    void Lean(Vector2 position, float seconds) =>
        Seat.MoveLocalXTo(LeanOn?.Invoke(position) ?? 0, seconds).WithEase(Ease.InOutSine);
}
