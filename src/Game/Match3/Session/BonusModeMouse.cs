using System.Collections;

namespace Purlpaws;

/// <summary>A toy mouse that could run over the board during the feast. Nobody asks it in, so it isn't seen.</summary>
public sealed class BonusModeMouse : SingleCoreController
{
    const string AppearSound = "Match3_mouseAppear";

    /// <summary>How far beyond the left edge it comes in, and how near to its way out it goes straight.</summary>
    const float Outside = 400, NearWayOut = 160;

    const float TurnTime = 0.1f, LastTurnTime = 0.15f;

    float speed;

    public required Node rootArt { get; init; }

    /// <summary>The place where the mouse leaves the board.</summary>
    public Vector2 outroBoardPos { get; init; } = new(-1200, 0);

    /// <summary>The speed in units a second.</summary>
    public float defaultSpeed { get; init; } = 1300;
    public float outroSpeed { get; init; } = 1800;

    static float GetMouseSpeedKoef => MathF.Max(Match3SettingsProxy.BlockAnimSpeed, 0.1f);

    public static BonusModeMouse Create()
    {
        var mouse = new Node("Mouse") { Layer = Match3Scene.Layer };
        var art = new Node("Art", mouse);
        art.Add(new SpriteRenderer
        {
            Sprite = Art.Get("board/mouse"), SortingLayer = DrawLayers.SlotFront, SortingOrder = 400,
        });
        return mouse.Add(new BonusModeMouse { rootArt = art });
    }

    public void SetVisible(bool value) => rootArt.Active = value;

    public void Place(Vector2 position) => Node.Position = position;

    public void Face(Vector2 direction) => Node.Rotation = AngleOf(direction);

    public IEnumerator Face(Vector2 direction, float duration, CancellationToken skip)
    {
        yield return Node.TurnTo(AngleOf(direction), duration).WithCancellation(skip);
    }

    public void FacePosition(Vector2 position) => Face(position - Node.Position);

    public IEnumerator FacePosition(Vector2 position, float duration, CancellationToken skip) =>
        Face(position - Node.Position, duration, skip);

    public float DurationTo(Vector2 position) => Vector2.Distance(Node.Position, position) / speed;

    public IEnumerator MoveTo(Vector2 position, CancellationToken skip)
    {
        FacePosition(position);
        AudioAssistant.Shot(AppearSound);
        yield return Node.MoveTo(position, DurationTo(position) / GetMouseSpeedKoef)
            .WithEase(Ease.Linear).WithCancellation(skip);
    }

    /// <summary>Runs in a curve through all these points, always looking to the next.</summary>
    public IEnumerator MoveTo(Vector2[] waypoints, CancellationToken skip)
    {
        FacePosition(waypoints[0]);
        AudioAssistant.Shot(AppearSound);
        float length = 0;
        for (int i = 0; i < waypoints.Length; i++)
            length += Vector2.Distance(i == 0 ? Node.Position : waypoints[i - 1], waypoints[i]);
        yield return Node.MoveAlong([Node.Position, .. waypoints], length / speed, reached =>
        {
            if (reached < waypoints.Length) StartRoutine(FacePosition(waypoints[reached], TurnTime, skip));
        }).WithEase(Ease.Linear).WithCancellation(skip);
    }

    /// <summary>Puts the mouse beyond the left edge of what is seen.</summary>
    public IEnumerator Intro()
    {
        SetVisible(true);
        Place(new Vector2(Core.Get<CameraManager>()!.board.ViewportToWorld(Vector2.Zero).X - Outside, 0));
        yield return null;
        speed = defaultSpeed;
    }

    public IEnumerator Outro(CancellationToken skip)
    {
        speed = outroSpeed;
        yield return MoveTo(outroBoardPos, skip);
        yield return Rest(skip);
    }

    /// <summary>Leaves in a bow from the cell where it was last.</summary>
    public IEnumerator Outro(int2 lastSlotCoord, CancellationToken skip)
    {
        var from = Slot.folder!.FromLocal(Slot.PlaceOf(lastSlotCoord));
        var way = outroBoardPos - from;
        if (way.Length() < NearWayOut)
        {
            yield return Outro(skip);
            yield break;
        }
        speed = outroSpeed;
        yield return MoveTo([from, from + way * new Vector2(0.66f, 0.33f), from + way * new Vector2(0.88f, 0.56f),
            outroBoardPos], skip);
        yield return Rest(skip);
    }

    protected override void OnRegister()
    {
        speed = defaultSpeed;
        SetVisible(false);
    }

    IEnumerator Rest(CancellationToken skip)
    {
        speed = defaultSpeed;
        yield return Face(-Vector2.UnitX, LastTurnTime, skip);
    }

    static float AngleOf(Vector2 direction) =>
        direction.Length() < 0.00001f ? 0 : MathF.Atan2(direction.Y, direction.X) * 180 / MathF.PI;
}
