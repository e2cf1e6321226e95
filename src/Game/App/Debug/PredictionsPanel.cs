/*
 * Lets a debug column show or hide a panel of sliders, buttons and text lines. Toggle is the way
 * in: it flips a panel that exists or has AddTo build one, and OnStart then ties the sliders to
 * their text. The setters only write to labels, so they can be called in any order, but the next
 * move of a slider overwrites the text it is tied to. The buttons get no handlers here.
 */
namespace Purlpaws;

public enum MoveType { Random = 0, Best = 1, Worst = 2 }

/// <summary>
/// A readout for whoever works on the balancers. By itself it only shows the precision and the range that are set:
/// their code has to fill the rest, and to answer the buttons.
/// </summary>
public sealed class PredictionsPanel : Component
{
    public required Button BestBtn { get; init; }
    public required Button WorstBtn { get; init; }
    public required Button RndmBtn { get; init; }
    public required Button NextBtn { get; init; }
    public required Button AutoTurnBtn { get; init; }
    public required Slider PrecisionSlider { get; init; }
    public required Slider minSlider { get; init; }
    public required Slider maxSlider { get; init; }
    public required Slider DeltaSlider { get; init; }
    public required Label MoveTxt { get; init; }
    public required Label PotentialTxt { get; init; }
    public required Label PrecisionTxt { get; init; }
    public required Label BalanceTxt { get; init; }
    public required Label StopwatchText { get; init; }
    public required Label ClosenessText { get; init; }
    public required Label DeltaText { get; init; }

    /// <summary>
    /// Rounded to hundredths, with halves going to the even neighbour: 0.456 gives 0.46, and 0.125
    /// gives 0.12.
    /// </summary>
    public float minBalance => MathF.Round(minSlider.Value * 100) / 100;
    public float maxBalance => MathF.Round(maxSlider.Value * 100) / 100;

    public void SetMoveText(string text) => MoveTxt.Text = $"Move: {text}";
    public void SetPotentialText(string text) => PotentialTxt.Text = $"Potential: {text}";
    public void SetPrecisionText(string text) => PrecisionTxt.Text = $"Precision: {text}";
    public void UpdateBalanceRangeText() => SetBalanceRangeText($"{minBalance}", $"{maxBalance}");
    public void SetBalanceRangeText(string min, string max) => BalanceTxt.Text = $"Balance: {min} ... {max}";
    public void SetStopwatchText(long msec) => StopwatchText.Text = $"Time spent, ms: {msec}";
    public void SetDeltaText(int delta) => DeltaText.Text = $"Δ: {delta}";

    public void SetClosenessText(int curCl, int move, float dataCl) =>
        ClosenessText.Text = $"Closeness: [{curCl}] - [{move}]/[{dataCl}]";

    public void HighlightButton(MoveType moveType, Color color)
    {
        // Clears all three first, so that no earlier mark stays beside the new one. Any value but
        // Best and Worst marks the random button.
        ResetMoveButtonsColors();
        HighlightButton(moveType switch { MoveType.Best => BestBtn, MoveType.Worst => WorstBtn, _ => RndmBtn }, color);
    }

    /// <summary>
    /// A button whose node has no Image is passed over without an error.
    /// </summary>
    public static void HighlightButton(Button button, Color color) => button.Node.Get<Image>()?.Color = color;

    public void ResetMoveButtonsColors()
    {
        foreach (var button in (Button[])[BestBtn, WorstBtn, RndmBtn]) HighlightButton(button, Color.White);
    }

    /// <summary>Shows or hides the one below that column; it is built when it is first wanted.</summary>
    internal static void Toggle(Node column)
    {
        // Hidden panels must be searched too: otherwise the press after hiding would find none and
        // build a second panel.
        if (column.GetAllBelow<PredictionsPanel>(inactive: true) is [var panel]) panel.Node.Active = !panel.Node.Active;
        else AddTo(column.AddColumn("Predictions Panel", 0).FullWidth());
    }

    protected override void OnStart()
    {
        PrecisionSlider.Changed += precision => SetPrecisionText($"{precision}");
        minSlider.Changed += _ => UpdateBalanceRangeText();
        maxSlider.Changed += _ => UpdateBalanceRangeText();
        // Written once by hand, because the labels start empty and the handlers run only when a
        // slider changes.
        SetPrecisionText($"{PrecisionSlider.Value}");
        UpdateBalanceRangeText();
    }

    static void AddTo(Stack column)
    {
        var moves = column.AddButtonGrid("Moves", inRow: 5);
        // The initializers run in the order written, and each adds its control as it runs, so
        // their order here is the order in the column. The buttons go to the grid, which was added
        // before the rest. All the properties are set by the time Add receives the panel.
        column.Node.Add(new PredictionsPanel
        {
            BestBtn = AddButton("Best"), WorstBtn = AddButton("Worst"), RndmBtn = AddButton("Random"),
            NextBtn = AddButton("Next"), AutoTurnBtn = AddButton("Auto turn"),
            MoveTxt = AddLine(), PotentialTxt = AddLine(), StopwatchText = AddLine(), ClosenessText = AddLine(),
            PrecisionTxt = AddLine(), PrecisionSlider = column.AddSlider("Precision"),
            BalanceTxt = AddLine(), minSlider = column.AddSlider("Least"), maxSlider = column.AddSlider("Most"),
            DeltaText = AddLine(), DeltaSlider = column.AddSlider("Delta"),
        });

        Button AddButton(string title) => moves.AddDebugButton(title).Node.Get<Button>()!;
        Label AddLine() => column.AddLabel("Line", "", DebugKit.Text);
    }
}
