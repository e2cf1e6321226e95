namespace Purlpaws;

/// <summary>How the pet takes what a panel says. It is never cross with the player.</summary>
public enum PetMood { Calm, Happy, Surprised, Worried }

/// <summary>The player's pet, looking over a panel's edge. Its eyes follow the pointer, and its mood holds.</summary>
public sealed class PanelPet : Component
{
    /// <summary>How far it stands out above the panel.</summary>
    internal const float Height = 500;

    // Above the tracks of the pet's own pastimes.
    const int FaceTrack = 4;

    public required Skeleton Figure { get; init; }

    public PetMood Mood
    {
        get;
        set
        {
            field = value;
            if (IsActive) ShowMood();
        }
    }

    protected override void OnEnable() => ShowMood();

    void ShowMood()
    {
        var (gesture, face) = Mood switch
        {
            PetMood.Happy => ("happy", "STATIC_MOOD_HAPPY"),
            PetMood.Surprised => ("EMOTION_1_OOOH", "STATIC_MOOD_OOOH"),
            PetMood.Worried => ("sad", "STATIC_MOOD_SAD"),
            _ => ("IDLE_MIX_MOVE", null),
        };
        Figure.ClearAll();
        Figure.Play(gesture);
        if (face != null) Figure.Play(face, loop: true, FaceTrack);
    }
}

public static partial class Kit
{
    public static PanelPet AddPet(this Panel panel, PetMood mood)
    {
        const float size = 1.2f;
        var place = panel.Frame.AddRect("Pet").Pinned(Anchor.Top);
        place.Node.LocalScale = new Vector2(size);
        place.Node.MoveFirst();
        // TODO(wardrobe): the pet that the player has chosen, in its clothes.
        var figure = place.Node.Add(new Skeleton { Data = SkeletonData.Get("pets/bramble"), Clock = Clock.Unscaled });
        place.Node.Add(new CatView { Figure = figure });
        return place.Node.Add(new PanelPet { Figure = figure, Mood = mood });
    }
}
