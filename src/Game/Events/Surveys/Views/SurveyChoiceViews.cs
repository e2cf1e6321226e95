/*
 * Presents choice questions as tiles and turns the chosen ones into a response. ChoiceView owns
 * the tiles, reuses them from question to question and applies the rule for single or multiple
 * choice; its subclasses build the tiles and know how their question is parsed and validated.
 * Setup comes first: it sets the question and calls Offer, which ties tiles to option ids by
 * position. A press then goes through OnOptionSelectionChanged, which settles the tiles before it
 * raises OnResponseChanged.
 */
using System.Collections;
using Purlpaws.Survey.Models;

namespace Purlpaws.Survey.View;

/// <summary>One option: a tile that can be chosen, with its words.</summary>
public sealed record BulletView(Toggle toggle, TextProxy text, Image? icon = null)
{
    /// <summary>Whether the option is selected. Setting it raises no event.</summary>
    public bool Selected
    {
        get => toggle.IsOn;
        set
        {
            // Silent, because a change made by code would otherwise come back as a press through
            // the tile's handler.
            toggle.SetSilently(value);
            toggle.Node.Get<Image>()!.Sprite = Art.Get(value ? "ui/tile_checked" : "ui/tile");
            // Only scale tiles have a face to dim; for the others icon is null.
            icon?.Alpha = value ? 1 : 0.7f;
        }
    }
}

/// <summary>Options to choose from, with a tile for each.</summary>
public abstract class ChoiceView : Component, ISurveyResponseView
{
    /// <summary>
    /// Only grows. After Offer it has at least as many tiles as there are ids, and the surplus ones
    /// are hidden.
    /// </summary>
    readonly List<BulletView> _bullets = [];
    string?[] ids = [];

    public event Action? OnResponseChanged;

    public required Node container { get; init; }

    /// <summary>The choice moves from one option to another, and can't be taken back.</summary>
    protected abstract bool IsSingleChoice { get; }

    /// <summary>
    /// The ids stand in the order of the options, not of the presses. A tile without an id doesn't
    /// count as chosen.
    /// </summary>
    protected string[] Chosen =>
        [.. ids.Where((id, at) => _bullets[at].Selected && !string.IsNullOrWhiteSpace(id)).OfType<string>()];

    public bool IsEmpty => Chosen.Length == 0;

    public abstract bool HasValidResponse();

    public abstract ResponseDto BuildResponse(string questionId);

    public void OnOptionSelectionChanged(int index, bool selected)
    {
        // For a single choice the new state of the tile is ignored: pressing the chosen tile
        // switches it off, and this loop switches it on again while it clears the others.
        if (!IsSingleChoice) _bullets[index].Selected = selected;
        else foreach (var (at, bullet) in _bullets.Index()) bullet.Selected = at == index;
        OnResponseChanged?.Invoke();
    }

    protected static Toggle AddTile(IHasNode parent, Vector2 size)
    {
        var tile = parent.AddImage("Option", Art.Get("ui/tile"), size);
        var toggle = tile.Node.Add(new Toggle());
        toggle.Changed += static _ => AudioAssistant.Shot("UIButton");
        return toggle;
    }

    /// <summary>
    /// Makes one bare tile; Offer names it, connects it and fills in its state.
    /// </summary>
    protected abstract BulletView AddBullet();

    /// <returns>A tile for each option.</returns>
    protected IReadOnlyList<BulletView> Offer(string?[] optionIds, string?[] earlier)
    {
        ids = optionIds;
        for (int index = _bullets.Count; index < ids.Length; index++)
        {
            // Each handler needs its own copy. The loop variable is shared, so handlers that
            // captured it would all see its final value.
            int at = index;
            _bullets.Add(AddBullet());
            _bullets[at].toggle.Node.Name = $"Option {at + 1}";
            // Connected only when the tile is made, so a reused tile doesn't report a press twice.
            _bullets[at].toggle.Changed += isOn => OnOptionSelectionChanged(at, isOn);
        }
        // If 5 options are followed by 3, tiles 4 and 5 are hidden and deselected. The null check
        // keeps an option without an id from matching a missing earlier answer, which ScaleView
        // passes as null.
        foreach (var (at, bullet) in _bullets.Index())
        {
            bullet.toggle.Node.Active = at < ids.Length;
            bullet.Selected = at < ids.Length && ids[at] != null && earlier.Contains(ids[at]);
        }
        StartRoutine(SyncTextSize());
        // Surplus tiles are included; callers pair the list with the options by Zip, which stops
        // at the shorter one.
        return _bullets;
    }

    /// <summary>All labels take the size of the one that had to shrink most.</summary>
    IEnumerator SyncTextSize()
    {
        // Setup writes the texts only after Offer has returned, so the labels can't be measured
        // before the next frame.
        yield return null;
        var labels = _bullets.Take(ids.Length).Select(static bullet => bullet.text.Label).OfType<Label>()
            .Where(static label => !string.IsNullOrWhiteSpace(label.Text)).ToList();
        if (labels.Count == 0) yield break;
        // With fitted sizes of 46, 40 and 31, all the labels are set to 31. Hidden tiles and empty
        // labels have no say in it.
        float size = labels.Min(static label => label.FittedSize);
        foreach (var label in labels) label.Size = size;
    }
}

/// <summary>Options one below the other, of which one or several are chosen.</summary>
public sealed class MultiChoiceView : ChoiceView
{
    QuestionTypeMultiChoice _question = new();

    protected override bool IsSingleChoice => _question.answers.SingleMode;

    internal static MultiChoiceView AddTo(IHasNode area)
    {
        var list = area.AddList("Choices", default, Theme.Space.Small).Fill();
        list.AddScrollThumb(list);
        // The view sits on the list's content node, so its tiles scroll with it.
        return list.Node.Add(new MultiChoiceView { container = list.Content.Node });
    }

    public MultiChoiceView Setup(QuestionTypeMultiChoice question, ResponseDto? response)
    {
        _question = question;
        // An answer that can't be parsed counts as none, and all the tiles start unselected.
        string[] earlier = question.TryParseResponse(response) ?? [];
        var tiles = Offer([.. question.options.Select(static one => one?.id)], earlier);
        foreach (var (tile, option) in tiles.Zip(question.options)) tile.text.text = option?.optionText?.value ?? "";
        return this;
    }

    /// <summary>More options are chosen than the question takes.</summary>
    public bool HasTooMany => _question.answers.IsExceededBy(Chosen.Length);

    public override bool HasValidResponse() => _question.IsResponseValid(Chosen);

    /// <summary>
    /// An invalid selection gives a response with a null value and not a partial one.
    /// </summary>
    public override ResponseDto BuildResponse(string questionId) =>
        ResponseDto.To(questionId, HasValidResponse() ? Chosen : null);

    protected override BulletView AddBullet()
    {
        float width = SurveyResponseContainerView.Size.X - 2 * Theme.Space.Normal;
        var tile = AddTile(container, new(width, Theme.Sizes.Touch));
        tile.Mark = tile.AddIcon("Tick", "check", 96).At(Anchor.Left, 80, 4).Node;
        return new BulletView(tile, tile.AddText("Text", "", Theme.Text, Vector2.Zero).Fill(Edges.Of(140, 14)));
    }
}

/// <summary>Faces side by side, from sad to glad, of which one is chosen.</summary>
public sealed class ScaleView : ChoiceView
{
    const float WidestTile = 260, TileHeight = 360;

    /// <summary>The names of the pictures, by <see cref="QuestionTypeScale.Icon"/>.</summary>
    static readonly string[] icons = ["neutral", "happy", "very_happy", "sad", "very_sad"];

    QuestionTypeScale _question = new();

    protected override bool IsSingleChoice => true;

    internal static ScaleView AddTo(IHasNode area)
    {
        var row = area.AddRow("Scale", Theme.Space.Tiny);
        return row.Node.Add(new ScaleView { container = row.Node });
    }

    public ScaleView Setup(QuestionTypeScale question, ResponseDto? response)
    {
        _question = question;
        var tiles = Offer([.. question.options.Select(static one => one?.id)], [question.TryParseResponse(response)]);
        // At least 1, so that a question without options doesn't divide by zero.
        int count = Math.Max(1, question.options.Length);
        // The gaps are taken off before dividing. If the area were 1000 wide with gaps of 10, five
        // tiles would get (1000 - 40) / 5 = 192 each; three would get about 327 and be held to 260
        // below.
        float width = (SurveyResponseContainerView.Size.X - Theme.Space.Tiny * (count - 1)) / count;
        foreach (var (tile, option) in tiles.Zip(question.options))
        {
            tile.toggle.Node.Rect!.Width = Math.Min(width, WidestTile);
            tile.text.text = option?.labelText?.value ?? "";
            // A missing option becomes index -1, which finds no name, just like a value beyond the
            // list; the picture is then hidden.
            tile.icon!.ShowOrHide(icons.ElementAtOrDefault((int?)option?.icon ?? -1) is { } face
                ? Art.Get($"surveys/face_{face}") : null);
        }
        return this;
    }

    /// <summary>
    /// Needs exactly one chosen id, which also makes Chosen[0] in BuildResponse valid.
    /// </summary>
    public override bool HasValidResponse() => Chosen is [var only] && _question.IsResponseValid(only);

    public override ResponseDto BuildResponse(string questionId) =>
        ResponseDto.To(questionId, HasValidResponse() ? Chosen[0] : null);

    protected override BulletView AddBullet()
    {
        // Made at full width; Setup sets the width anew for each question, since the number of
        // options may differ.
        var tile = AddTile(container, new(WidestTile, TileHeight));
        var face = tile.AddOrnament("Face", null).Fill(new Edges(16, 16, 24, 140));
        face.KeepsShape = true;
        var words = tile.AddText("Text", "", Theme.Tab with { Size = 46 }, Vector2.Zero)
            .Fill(new Edges(14, 14, 220, 24));
        return new BulletView(tile, words, face);
    }
}
