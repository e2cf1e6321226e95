using Shell;

namespace Purlpaws.Tools;

/// <summary>
/// Presses for a hasty player, and tells when that did what nobody had wanted: it paid, left a screen or gave a level
/// up, but was meant for something else. A hand is slower than the eye, so a press is meant for what was to be seen a
/// quarter of a second earlier.
/// </summary>
public sealed class Witness(Action<string> tell)
{
    const int Reaction = 15, StoryLength = 8;

    /// <summary>A button that has moved by less counts as standing still.</summary>
    const float Steady = 5;

    /// <param name="IsClear">Not so while the input is off, as behind a loading screen.</param>
    /// <param name="IsLeaving">The player sees that the view goes, and presses what comes behind.</param>
    /// <param name="Words">What the control says, such as its price.</param>
    readonly record struct Sight(
        bool IsClear, bool IsLeaving, string? Screen, Node? View, Control? Control, Vector2 Place, string Words)
    {
        public string Name => View?.Name ?? Screen ?? "nothing";

        public bool Shows(Sight other) => Control != null && Control == other.Control && Words == other.Words
            && Vector2.Distance(Place, other.Place) < Steady;
    }

    /// <param name="Owner">Another one after the player's data was deleted or replaced.</param>
    readonly record struct Purse(Inventory? Owner, int Coins, int Gems)
    {
        public static Purse Now => Core.GetOrDefault<Inventory>() is { initialized: true } owned
            ? new(owned, owned.CoinsItem.quantity, owned.DiamondsItem.quantity) : default;

        public bool IsPoorerThan(Purse before) =>
            Owner == before.Owner && (Coins < before.Coins || Gems < before.Gems);
    }

    readonly Queue<Sight> seen = new();
    readonly Queue<string> story = new();
    readonly HashSet<string> told = new();

    /// <summary>The place where the player is about to tap; null for the back key.</summary>
    Vector2? aim;
    Purse purse = Purse.Now;
    bool isChosen, isRepeated;
    double lastDeed;

    /// <summary>The player makes up their mind: a place of the screen, or null for the back key.</summary>
    public void Aim(Vector2? place)
    {
        (aim, isRepeated) = (place, false);
        seen.Clear();
        seen.Enqueue(Look());
    }

    /// <summary>Takes the present purse as right, because the player had time for what was done meanwhile.</summary>
    public void Forget() => purse = Purse.Now;

    public void Wait(int frames)
    {
        for (; frames > 0; frames--)
        {
            GameLoop.Step();
            See();
        }
    }

    void See()
    {
        seen.Enqueue(Look());
        if (seen.Count > Reaction) seen.Dequeue();
    }

    public void Press()
    {
        CheckPurse();
        var (meant, now) = (seen.Peek(), Look());
        var asked = aim == null ? Core.GetOrDefault<UIManager>()?.BackKey.Holder : null;
        var answering = aim == null ? Front.ViewOf((asked as Component)?.Node) : now.View;
        // A view that is closing ignores the press: what follows began with an earlier one.
        bool isIgnored = aim == null ? asked == null : now.IsLeaving;
        // As a curtain goes, what the player makes out first is what they mean.
        if (!isIgnored && now.IsClear) isChosen = now.Shows(seen.FirstOrDefault(static sight => sight.IsClear));
        Note(aim == null ? $"back key to {asked?.GetType().Name ?? "nobody"}, meant for '{meant.Name}'"
            : $"click on '{now.Control?.Node.Name ?? "no button"}' of '{now.Name}', meant for '{meant.Name}'");

        bool isGivenUp = false;
        var (level, wasChanging) = (Core.GetOrDefault<Game>(), IsChangingScreen);
        level?.onLevelEnd += NoteLoss;
        if (aim is { } place) Click(place);
        else Input.FeedBack();
        Wait(1);
        level?.onLevelEnd -= NoteLoss;

        bool isLeaving = IsChangingScreen && !wasChanging;
        // A player who aims anew has seen the last view go, but not what is about to come.
        bool couldTell = !isRepeated && answering == null;
        isRepeated = true;
        // The bottom bar counts as a view only while a screen loads, but it is still what was meant.
        bool isStray = (meant.View != answering || meant.Screen != now.Screen) && !now.Shows(meant);
        if ((isLeaving || isGivenUp) && isStray && meant is { IsClear: true, IsLeaving: false } && !isIgnored
            && !couldTell)
            Tell($"{(isGivenUp ? "gave the level up" : "left the screen")} by a press meant for '{meant.Name}'");
        CheckPurse();

        void NoteLoss(int number, bool isEndless, bool isWin) => isGivenUp |= !isWin;
    }

    /// <summary>
    /// A click takes time too, in which the player goes on looking. Its end comes with the next frame.
    /// </summary>
    void Click(Vector2 place)
    {
        Input.FeedPress(true, place);
        Wait(TapFrames);
        Input.FeedPress(false, place);
    }

    /// <summary>Notes what else the player does, for the report.</summary>
    public void Note(string deed)
    {
        story.Enqueue($"\n    {Time.Unscaled - lastDeed:0.00} s later: {deed}");
        if (story.Count > StoryLength) story.Dequeue();
        lastDeed = Time.Unscaled;
    }

    /// <summary>The last presses, one a line.</summary>
    public string Story => string.Concat(story);

    /// <summary>
    /// A change of screen is going on. It begins with the press that decided it: a tab moves first, and changes the
    /// screen a moment later.
    /// </summary>
    static bool IsChangingScreen => Core.GetOrDefault<SceneManager>() is { IsInTransition: true }
        || Core.GetOrDefault<UIBottomPanelManager>() is { IsButtonPressed: true };

    /// <summary>
    /// Reports a payment that the player has not chosen. Some payments come a moment after their press.
    /// </summary>
    void CheckPurse()
    {
        var now = Purse.Now;
        if (now.IsPoorerThan(purse) && !isChosen)
            Tell($"paid without having chosen to ({purse.Coins - now.Coins} coins, {purse.Gems - now.Gems} gems)");
        purse = now;
    }

    /// <summary>Reports each kind of mishap once.</summary>
    void Tell(string mishap)
    {
        if (told.Add(mishap)) tell($"On '{Front.ScreenName}' the player {mishap}:{Story}");
    }

    Sight Look()
    {
        var element = UIEvents.ElementAt(aim ?? Screen.Size / 2);
        var control = aim == null ? null : element?.GetAbove<Control>();
        return new Sight(UIEvents.Enabled, element?.Get<Cover>() is { IsLast: true }, Front.ScreenName,
            Front.ViewOf(element), control,
            control == null ? default : ScreenAreaOf(control.Node).Center,
            control == null ? "" : string.Concat(control.Node.GetAllBelow<Label>().Select(static label => label.Text)));
    }
}
