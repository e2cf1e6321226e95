using System.Collections;

namespace Purlpaws;

public enum CatMood
{
    Calm,
    Worried,
    Delighted,
}

// What the pet does when nothing happens, and how it takes what happens in a level. Track 0 has the breath and the
// emotions, 1 the blinking, 2 and 3 big and small pastimes.
public sealed partial class CatView
{
    const float EMOJI_INTERVAL = 4, NotAgainFor = 20, BreathCheck = 0.2f;

    static readonly string[] breaths =
        ["IDLE_MIX_BREATH", "IDLE_MIX_BREATH", "IDLE_MIX_BREATH", "IDLE_MIX_BREATH_TAIL"];
    static readonly string[] blinks = ["IDLE_MIX_BLUM_LONG", "IDLE_MIX_BLUM_SHORT", "IDLE_MIX_BLUM_SHORT"];
    static readonly string[] bigIdles = ["IDLE_MIX_MOVE", "IDLE_MIX_MOVE2"];
    static readonly string[] smallIdles = ["IDLE_MIX_EAR_L", "IDLE_MIX_EAR_R", "IDLE_MIX_NOSE"];
    static readonly string[] ftueHints = ["FTUE_HINT", "FTUE_HINT2", "FTUE_HINT3"];

    static readonly string[] worries = ["MOOD_WORRIED"], delights = ["MOOD_DELIGHTED"];

    /// <summary>These give way to whatever comes.</summary>
    static readonly HashSet<string> interruptible =
    [
        .. breaths, .. worries, .. delights,
        "STATIC", "IDLE_MIX_BLUM_LONG", "EMOTION_2_GRUMPY", "EMOTION_7_SILLY", "EMOTION_3_LEFT_RIGHT_EYE",
    ];

    readonly Dictionary<string, double> playedAt = new();
    double lastEmotion = double.NegativeInfinity;

    /// <summary>The level is won: there is no time for pastimes.</summary>
    bool _bonusGameStarted;

    /// <summary>What it shows between two emotions, for as long as it lasts.</summary>
    public CatMood Mood
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // An emotion is played to its end; the new mood follows it.
            if (Figure.Current() is not { Loop: false }) ShowMood();
        }
    }

    /// <summary>Takes part in what happens in a level, as far as it has time.</summary>
    public void PlayEmoji(GameScreenEventType moment)
    {
        bool matters = moment is GameScreenEventType.EmptyMove or GameScreenEventType.Hint
            or GameScreenEventType.Victory or GameScreenEventType.TargetReached or GameScreenEventType.Lose;
        if (!matters && Time.Now - lastEmotion < EMOJI_INTERVAL) return;
        _bonusGameStarted |= moment == GameScreenEventType.TargetReached;

        if (Choose(AnswersTo(moment), mayRepeat: matters) is not { } emotion) return;
        playedAt[emotion] = lastEmotion = Time.Now;
        if (IsBusy && !matters) return;
        Figure.ClearAll();
        Figure.Play(emotion)?.Completed += _ => ShowMood();
    }

    public void PlayIdleAnim()
    {
        StopAllRoutines();
        StartRoutine(Breathe());
        StartRoutine(Amuse(1, 2, 5, blinks));
        StartRoutine(Amuse(2, 9, 18, bigIdles));
        StartRoutine(Amuse(3, 4, 9, smallIdles));
    }

    static string[] AnswersTo(GameScreenEventType moment) => moment switch
    {
        GameScreenEventType.MulticolorCreate or GameScreenEventType.UseSpecialChip =>
            ["EMOTION_1_OOOH", "EMOTION_1_OOOH_SMALL"],
        GameScreenEventType.UseBoosterBasket or GameScreenEventType.MultiMatch or GameScreenEventType.ChainReaction
            or GameScreenEventType.MixUse => ["EMOTION_5_EXPLODE", "EMOTION_5_EXPLODE2"],
        GameScreenEventType.TargetUpdate => ["EMOTION_3_RIGHT_EYE"],
        GameScreenEventType.GotStar => ["EMOTION_3_LEFT_EYE"],
        GameScreenEventType.EmptyMove => ["EMOTION_2_GRUMPY", "EMOTION_7_SILLY"],
        GameScreenEventType.Hint => ftueHints,
        GameScreenEventType.TargetReached => ["EMOTION_9_WIN"],
        GameScreenEventType.Lose => ["EMOTION_8_SAD"],
        GameScreenEventType.BirdCreate or GameScreenEventType.FlowerCreate or GameScreenEventType.ButtonCreate
            or GameScreenEventType.UseBoosterPin or GameScreenEventType.UseBoosterHorn
            or GameScreenEventType.UseBoosterCross
            => ["EMOTION_4_PLEASED", "EMOTION_6_HAPPY", "EMOTION_6_HAPPY2"],
        _ => [],
    };

    /// <summary>One that wasn't seen lately; of several, else, the one that was seen longest ago.</summary>
    string? Choose(string[] emotions, bool mayRepeat)
    {
        var fresh = mayRepeat ? emotions
            : Array.FindAll(emotions, it => !playedAt.TryGetValue(it, out double at) || Time.Now - at >= NotAgainFor);
        if (fresh.Length > 0) return fresh[RandomSource.Shared.Range(0, fresh.Length)];
        return emotions.Length > 1 ? emotions.MinBy(it => playedAt[it]) : null;
    }

    /// <summary>The pet does something that it wants to finish.</summary>
    bool IsBusy => Figure.Current() is { } entry && !interruptible.Contains(entry.Clip);

    IEnumerator Breathe()
    {
        while (true)
        {
            if (Figure.Current() == null) ShowMood();
            yield return Wait.Seconds(BreathCheck);
        }
    }

    void ShowMood()
    {
        var loops = Mood switch { CatMood.Worried => worries, CatMood.Delighted => delights, _ => breaths };
        Figure.Play(loops[RandomSource.Shared.Range(0, loops.Length)], loop: true);
    }

    /// <summary>Does one of these every now and then.</summary>
    IEnumerator Amuse(int track, float least, float most, string[] clips)
    {
        while (!_bonusGameStarted)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(least, most));
            if (!IsBusy && Mood == CatMood.Calm)
                Figure.Play(clips[RandomSource.Shared.Range(0, clips.Length)], track: track);
        }
    }
}
