namespace Purlpaws;

/// <summary>How the pet takes what a panel says. It is never cross with the player.</summary>
public enum PetMood { Calm, Happy, Surprised, Worried }

/// <summary>The player's pet as a panel has it. The kit knows no pets: the template brings it.</summary>
public interface IPanelPetView : IHasNode
{
    /// <summary>The pet's figure; null until it is loaded.</summary>
    CatSpineView? catSpineView { get; }

    /// <summary>How high the pet sits, up to its ears or the tip of its hat.</summary>
    float Height { get; }

    CatTemper Temper { set; }

    /// <summary>Loads the player's pet in what it wears now, or a stand-in for a player who has none.</summary>
    void ShowPlayersPet(CancellationToken token);

    void StopCatAnimation();
    void StopCatAnimation(int track);
    bool IsAnimationPlaying(string clip);
}

/// <summary>The player's pet, looking over a panel's edge. Its eyes follow the pointer, and its mood holds.</summary>
public sealed class PanelPet : Component
{
    internal const float Size = 1.2f;

    /// <summary>How far it stands out above the panel, with or without a hat.</summary>
    internal const float Height = Size * CatSpineView.BareHeight;

    // Above the tracks of the pet's own pastimes.
    const int FaceTrack = 4;

    CancellationTokenSource? loading;
    CatSpineView? inMood;
    (string Clip, bool Loop, float Speed)? askedFor;

    public required IPanelPetView View { get; init; }

    public PetMood Mood
    {
        get;
        set => (field, inMood) = (value, null);
    }

    /// <summary>Shows or hides the pet, if it comes later than its panel.</summary>
    public bool IsSeen { set => Node.GetOrAdd<CanvasGroup>().Alpha = value ? 1 : 0; }

    /// <summary>Plays a clip in place of the mood's gesture, as soon as the pet is loaded.</summary>
    public void Play(string clip, bool loop) => askedFor = (clip, loop, 1);

    /// <summary>Sits in a clip's first pose, without the mood's gesture, until the clip is played.</summary>
    public void GetReadyFor(string clip) => askedFor = (clip, false, 0);

    /// <summary>Loads the pet anew each time, as it may have changed its clothes.</summary>
    protected override void OnEnable() => loading = null;

    protected override void OnDisable() => loading?.Cancel();

    protected override void OnFrame()
    {
        if (loading == null) View.ShowPlayersPet((loading = new CancellationTokenSource()).Token);
        if (View.catSpineView is not { anim: var figure } pet) return;
        // In a tall hat it is smaller: there may be no room above it.
        View.Node.LocalScale = new Vector2(CatSpineView.BareHeight / View.Height);
        if (pet != inMood) ShowMood(inMood = pet);
        if (askedFor is var (clip, loop, speed)) figure.Play(clip, loop)?.TimeScale = speed;
        askedFor = null;
        // The view waits for all tracks to be free before it breathes again, and the face never ends.
        if (figure.Current() == null && figure.Current(FaceTrack) != null) figure.Play("IDLE_MIX_BREATH", loop: true);
    }

    void ShowMood(CatSpineView pet)
    {
        var (gesture, face) = Mood switch
        {
            PetMood.Happy => ("happy", "FACE_HAPPY"),
            PetMood.Surprised => ("EMOTION_1_OOOH", "FACE_OOOH"),
            PetMood.Worried => ("sad", "FACE_SAD"),
            _ => ("PEEP", null),
        };
        View.StopCatAnimation();
        View.Temper = Mood == PetMood.Worried ? CatTemper.Worried : CatTemper.Calm;
        pet.anim.Play(gesture);
        if (face != null) pet.anim.Play(face, loop: true, FaceTrack);
    }
}

public static partial class Kit
{
    public static PanelPet AddPet(this Panel panel, PetMood mood) => panel.AddPetPlace().SeatPet(mood);

    /// <summary>Behind the panel's upper edge.</summary>
    public static UIRect AddPetPlace(this Panel panel)
    {
        var place = panel.Frame.AddRect("Pet").Pinned(Anchor.Top);
        place.Node.LocalScale = new Vector2(PanelPet.Size);
        place.Node.MoveFirst();
        return place;
    }

    /// <summary>The pet alone, sitting on that place.</summary>
    public static PanelPet SeatPet(this IHasNode place, PetMood mood)
    {
        var view = Templates.Create(Footprint.PanelPet, place.Node)!.Get<IPanelPetView>()!;
        return place.Node.Add(new PanelPet { View = view, Mood = mood });
    }
}
