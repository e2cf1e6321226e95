using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>A whole level as a player sees and hears it: shows where the game makes one wait.</summary>
sealed class Playthrough
{
    const int Width = 540, Height = 960, InRow = 10;

    /// <summary>What the player needs to see the next move, in frames.</summary>
    const int Thinking = 40;

    readonly List<SKImage> pictures = new();
    string lastState = "";
    int frame, rest;

    /// <param name="playsWell">Takes the best moves; else the worst ones.</param>
    /// <param name="first">Where the film begins, in seconds.</param>
    /// <param name="each">Seconds from picture to picture.</param>
    public static void Draw(string file, string level, bool playsWell, double first, double last, double each)
    {
        using var stage = new Stage(Width, Height, level);
        var play = new Playthrough();
        AudioAssistant.Asked += play.Listen;
        for (; play.frame < last * 60; play.frame++)
        {
            if (play.frame >= first * 60 && play.frame % (int)(each * 60) == 0) play.pictures.Add(stage.Take());
            else GameLoop.Step();
            play.Watch();
            if (play.IsPlayersTurn()) play.Move(playsWell);
        }
        play.Save(file);
    }

    void Listen(string sound) => Console.WriteLine($"{frame / 60f,6:0.00} {sound}");

    void Watch()
    {
        string popup = Core.GetOrDefault<UIManager>()?.ActivePopup?.Node.Name ?? "";
        string state = $"{Core.GetOrDefault<SessionAssistant>()?.currentState} {popup}";
        if (state != lastState) Listen($"--- {state}");
        lastState = state;
    }

    bool IsPlayersTurn()
    {
        bool isResting = Core.GetOrDefault<SessionAssistant>() is
            { isPlaying: true, currentState: SessionAssistant.State.Field, _IsLocked: false, IsTargetRoutineOver: false } session
            && session.movesCount > 0 && Core.Get<FieldAssistant>()!.currentState == FieldAssistant.State.Idle
            && !session.IsAnySolution();
        rest = isResting ? rest + 1 : 0;
        return rest > Thinking;
    }

    void Move(bool playsWell)
    {
        rest = 0;
        var moves = Core.Get<SessionAssistant>()!.FindMoves();
        var move = playsWell ? moves.MaxBy(static move => move.potential) : moves.MinBy(static move => move.potential);
        if (move == null) return;
        Input.FeedPress(true, MoveStrips.PlaceOf(move.from));
        GameLoop.Step();
        Input.FeedMove(MoveStrips.PlaceOf(move.to));
        GameLoop.Step();
        Input.FeedPress(false, MoveStrips.PlaceOf(move.to));
        frame += 2;
    }

    void Save(string file)
    {
        const int width = Width / 2, height = Height / 2;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        using var sheet = SKSurface.Create(new SKImageInfo(InRow * width, (pictures.Count + InRow - 1) / InRow * height));
        for (int i = 0; i < pictures.Count; i++)
            sheet.Canvas.DrawImage(pictures[i], SKRect.Create(Width, Height),
                SKRect.Create(i % InRow * width, i / InRow * height, width, height), smooth);
        pictures.ForEach(static picture => picture.Dispose());
        using var whole = sheet.Snapshot();
        Stage.Save(whole, file);
    }
}
