using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>A whole level as a player sees and hears it: shows where the game makes one wait.</summary>
sealed class Playthrough
{
    const int Width = 540, Height = 960, InRow = 10;

    /// <summary>How many frames the player needs to see the next move.</summary>
    const int Thinking = 40;

    readonly List<SKImage> pictures = new();
    string lastState = "";
    int rest;

    /// <param name="playsWell">Takes the best moves; else the worst ones.</param>
    /// <param name="first">Where the film begins, in seconds.</param>
    /// <param name="each">Seconds from picture to picture.</param>
    public static void Draw(string file, string level, bool playsWell, double first, double last, double each)
    {
        using var stage = new Stage(Width, Height, level);
        var play = new Playthrough();
        AudioAssistant.Asked += Listen;
        for (double next = first; Time.Real < last;)
        {
            if (Time.Real >= next)
            {
                play.pictures.Add(stage.Take());
                next += each;
            }
            else
            {
                GameLoop.Step();
            }
            play.Watch();
            play.Think(playsWell);
        }
        play.Save(file);
    }

    static void Listen(string sound) => Console.WriteLine($"{Time.Real,6:0.00} {sound}");

    void Watch()
    {
        string popup = Core.GetOrDefault<UIManager>()?.ActivePopup?.Node.Name ?? "";
        string state = $"{Core.GetOrDefault<SessionAssistant>()?.currentState} {popup}";
        if (state != lastState) Listen($"--- {state}");
        lastState = state;
    }

    void Think(bool playsWell)
    {
        PressPlay();
        rest = IsPlayersTurn ? rest + 1 : 0;
        if (rest <= Thinking) return;
        var moves = Core.Get<SessionAssistant>()!.FindMoves();
        var move = playsWell ? moves.MaxBy(static move => move.potential) : moves.MinBy(static move => move.potential);
        if (move != null) Swipe(move.from, move.to);
    }

    void Save(string file)
    {
        const int width = Width / 2, height = Height / 2;
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        int rows = (pictures.Count + InRow - 1) / InRow;
        using var sheet = SKSurface.Create(new SKImageInfo(InRow * width, rows * height));
        for (int i = 0; i < pictures.Count; i++)
            sheet.Canvas.DrawImage(pictures[i], SKRect.Create(Width, Height),
                SKRect.Create(i % InRow * width, i / InRow * height, width, height), smooth);
        pictures.ForEach(static picture => picture.Dispose());
        using var whole = sheet.Snapshot();
        Stage.Save(whole, file);
    }
}
