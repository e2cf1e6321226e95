using static Purlpaws.GameScreenEventType;

namespace Purlpaws;

/// <summary>The faces of the photo booth.</summary>
public enum CatMood
{
    Normal = 0,
    Sad = 1,
    Happy = 2,
    OneEye = 3,
    Oooh = 4,
    Silly = 5,
    Grumpy = 6,
}

// How the pet takes what happens.
public sealed partial class CatView
{
    const float EMOJI_INTERVAL = 4, NotAgainFor = 20;

    const string LookAtBowlStartAnimation = "PLATE_JUMP_START", LookAtBowlAnimation = "PLATE_JUMP";
    const string WorriedLoop = "MOOD_WORRIED", DelightedLoop = "MOOD_DELIGHTED";

    readonly CatAnimation[] _ftueHints = Clips("FTUE_HINT", "FTUE_HINT2", "FTUE_HINT3");

    /// <summary>The candidates for the emotion that is being chosen.</summary>
    readonly List<string> _emoToPlay = new();

    readonly Dictionary<string, double> _emoPlayed = new();

    /// <summary>When the last emotion was shown, on the scene's clock.</summary>
    double _lastEmojiTime;

    /// <summary>The level is won: there is no time for pastimes, nor for the plate.</summary>
    bool _bonusGameStarted;

    bool _lookAtBowlState;
    string _currentLookAtBowlAnimation = LookAtBowlStartAnimation;

    /// <summary>The pet's mood between two emotions, shown in place of the breath.</summary>
    public CatTemper Temper { get; set; }

    public bool CanPlayEmoji() => Time.SinceSceneLoad - _lastEmojiTime >= EMOJI_INTERVAL;

    /// <summary>Lets the pet react to what happens in a level, unless it is busy.</summary>
    public void PlayEmoji(GameScreenEventType moment)
    {
        if (moment is Victory or TargetReached or Lose) LookAtBowl(false);
        else if (moment is not (EmptyMove or Hint) && !CanPlayEmoji()) return;

        _emoToPlay.Clear();
        AddAnswersTo(moment);
        if (_emoToPlay.Count == 0) return;
        string emotion = _emoToPlay.GetRandomElement("");
        _emoPlayed[emotion] = Time.Now;
        PlayAnimationWithSoundEmoji(emotion, "", disableOverrides: false, track: 0);
        _lastEmojiTime = Time.SinceSceneLoad;
    }

    /// <param name="done">Called at the emotion's end, or at once if the pet is busy; never if it is too soon.</param>
    public void PlayEmoji(CatEmoji emotion, bool force = false, Action? done = null)
    {
        if (!force && !CanPlayEmoji()) return;
        if (PlayAnimationWithSoundEmoji($"{emotion}", "", disableOverrides: true, track: 0) is not { } entry)
        {
            done.SafeInvoke();
            return;
        }
        _lastEmojiTime = Time.SinceSceneLoad;
        Tweens.After(entry.EndTime + BoneSwitchDelay, () =>
        {
            catSpineView?.SetMode(BoneMode.Override);
            done.SafeInvoke();
        }, Clock.Unscaled).LivingWith(this);
    }

    /// <param name="force">It becomes the only candidate, and the pet stops whatever it does.</param>
    public void AddEmoToPlay(string? emotion, bool force = false)
    {
        if (string.IsNullOrEmpty(emotion)) return;
        if (force)
        {
            StopCatAnimation();
            _emoToPlay.Clear();
        }
        if (force || !_emoPlayed.TryGetValue(emotion, out double played) || Time.Now - played >= NotAgainFor)
            _emoToPlay.Add(emotion);
    }

    /// <summary>
    /// Adds the emotions that weren't seen lately; if there are none, the one that was seen longest ago.
    /// </summary>
    public void AddEmosToPlay(params IReadOnlyList<string> emotions)
    {
        foreach (string emotion in emotions) AddEmoToPlay(emotion);
        if (_emoToPlay.Count > 0) return;
        if (emotions.Where(_emoPlayed.ContainsKey).MinBy(emotion => _emoPlayed[emotion]) is { } oldest)
            _emoToPlay.Add(oldest);
    }

    /// <summary>Holds a face for a photo.</summary>
    public bool SetMood(CatMood mood)
    {
        // A stretch or a blink would go on over the face.
        StopCatAnimation();
        Play(mood switch
        {
            CatMood.Normal => "STATIC_MOOD_NORMAL",
            CatMood.Sad => "STATIC_MOOD_SAD",
            CatMood.Happy => "STATIC_MOOD_HAPPY",
            CatMood.OneEye => "STATIC_MOOD_LEFT_EYE",
            CatMood.Oooh => "STATIC_MOOD_OOOH",
            CatMood.Silly => "STATIC_MOOD_SILLY",
            CatMood.Grumpy => "STATIC_MOOD_GRUMPY",
            _ => throw new ArgumentOutOfRangeException(nameof(mood), mood, null),
        }, loop: true);
        return true;
    }

    /// <summary>Lets the pet look at its plate. While that is full, the pet can hardly sit still.</summary>
    public void LookAtBowl(bool looks)
    {
        if (looks && _bonusGameStarted) return;
        if (looks != _lookAtBowlState)
            (_lookAtBowlState, _currentLookAtBowlAnimation) = (looks, LookAtBowlStartAnimation);
        if (looks || !(IsAnimationPlaying(LookAtBowlAnimation) || IsAnimationPlaying(LookAtBowlStartAnimation))) return;
        StopCatAnimation();
        eyes.GlideBackSoon();
        SwitchBonesSoon(BoneMode.Override);
    }

    public void BowlIsFull() => PlayAnimationWithSound("PLATE_ACTIVATE")?.TimeScale =
        M3TimeScaleService.GetTimeScaleData().timeSettings.BowlTimeScale;

    void AddAnswersTo(GameScreenEventType moment)
    {
        switch (moment)
        {
            case MulticolorCreate or UseSpecialChip:
                AddEmosToPlay("EMOTION_1_OOOH", "EMOTION_1_OOOH_SMALL");
                break;
            case UseBoosterBasket or MultiMatch or ChainReaction or MixUse:
                AddEmosToPlay("EMOTION_5_EXPLODE", "EMOTION_5_EXPLODE2");
                break;
            case BirdCreate or FlowerCreate or ButtonCreate or UseBoosterPin or UseBoosterHorn or UseBoosterCross:
                AddEmosToPlay("EMOTION_4_PLEASED", "EMOTION_6_HAPPY", "EMOTION_6_HAPPY2");
                break;
            case TargetUpdate:
                AddEmoToPlay("EMOTION_3_RIGHT_EYE");
                break;
            case GotStar:
                AddEmoToPlay("EMOTION_3_LEFT_EYE");
                break;
            case EmptyMove:
                AddEmoToPlay(RandomSource.Shared.Next() < 0.5f ? "EMOTION_2_GRUMPY" : "EMOTION_7_SILLY", force: true);
                break;
            case Hint when !_lookAtBowlState:
            case GameScreenEventType.Idle
                when !_lookAtBowlState && Core.GetOrDefault<ILevelScreen>() is { IsHintShown: true }:
                AddEmoToPlay(_ftueHints.GetRandomElementWithPropotion(noRepeats: true)?.AnimName, force: true);
                break;
            case TargetReached:
                AddEmoToPlay("EMOTION_9_WIN", force: true);
                _bonusGameStarted = true;
                break;
            case Lose:
                AddEmoToPlay("EMOTION_8_SAD", force: true);
                break;
        }
    }

    void WatchBowl()
    {
        if (!_lookAtBowlState || (IsAnimationPlaying() && !IsBreathing)) return;
        PlayAnimationWithSound(_currentLookAtBowlAnimation, "", disableOverrides: true);
        _currentLookAtBowlAnimation = LookAtBowlAnimation;
    }

    /// <summary>Shows the pet's mood. An emotion is played to its end first, without a calm face in between.</summary>
    void ShowTemper()
    {
        var playing = Figure?.Current();
        if (Temper == CatTemper.Calm)
        {
            if (playing?.Clip is WorriedLoop or DelightedLoop)
                PlayLoopedAnimation(_breathMixAnimations, noRepeat: true);
            return;
        }
        string loop = Temper == CatTemper.Worried ? WorriedLoop : DelightedLoop;
        if (playing == null || (playing.Clip != loop && IsBreathing)) PlayLoopedAnimation(loop);
    }

    void ResetEmotions()
    {
        (_lastEmojiTime, Temper) = (0, CatTemper.Calm);
        _emoToPlay.Clear();
    }
}
