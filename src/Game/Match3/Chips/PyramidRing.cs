using System.Collections;

namespace Purlpaws;

/// <summary>A piece of a pyramid. It lies and falls like any chip, but neither matches nor breaks: only a pyramid of
/// its colour takes it off the board.</summary>
public sealed class PyramidRing : Component, IChipLogic, IPoolObject
{
    /// <summary>The pieces of the largest pyramid; the last one is the top.</summary>
    public const int Pieces = 5;

    const int Potential = 50;

    /// <summary>Real seconds that the sparkle of its flight outlives it.</summary>
    const float Afterglow = 2;

    static readonly ParticleSettings sparkle = BoardEffects.Sparks(0) with
    {
        Loops = true,
        Duration = 1,
        Rate = 45,
        Most = 40,
        StaysBehind = true,
        Speed = (10, 110),
    };

    Particles? flyParticles;

    public Chip chip { get; set; } = null!;

    /// <summary>The index of the ring's piece of the pyramid, from 0.</summary>
    public int index { get; private set; }

    public Skeleton art => chip.animator!.skeleton;

    public ChipType GetChipType() => ChipType.PyramidRing;
    public int GetPotencial() => Potential;

    public void GetDangeredChips(HashSet<Chip> stack, Chip chip, Chip? secondary, bool isMix, List<int2>? toCrush) { }

    public IEnumerator Destroying(object? sender)
    {
        yield break;
    }

    /// <param name="piece">From 1, as levels count.</param>
    public void SetIndex(int piece)
    {
        index = Math.Clamp(piece, 1, Pieces) - 1;
        art.Skin = Types.DescribeChipColor(chip.color).ToLowerInvariant();
        PlayAnimation("_static", loop: false);
    }

    /// <summary>Plays a clip of the ring's shape. A flight that has begun goes on instead.</summary>
    public TrackEntry? PlayAnimation(string part, bool loop) => chip.destroying && art.Current() is { } flight
        ? flight : art.Play((index == Pieces - 1 ? "hex" : "heart") + part, loop);

    public void SwitchToTopLayer() => art.SortingLayer = DrawLayers.SlotFront;

    /// <summary>
    /// Plays the ring's flight. Its events "layer_switch" and "fly_start" tell the pyramid when to carry the ring.
    /// </summary>
    public TrackEntry? FlyAndDestroy()
    {
        // A bird marks the chip that it aims at in the same way as a flight does.
        if (flyParticles == null) chip.destroying = false;
        var flight = PlayAnimation("_activate", loop: false);
        chip.destroying = true;
        flyParticles ??= new Node("Sparkle", Node).Add(new Particles(sparkle) { SortingLayer = DrawLayers.SlotFront });
        return flight;
    }

    /// <summary>Lets the sparkle stay where it is and die down.</summary>
    public void DetachFlyParticlesIfSpawned()
    {
        if (flyParticles is not { } trail) return;
        flyParticles = null;
        trail.Stop();
        trail.Node.SetParent(Slot.folder.Alive());
        Tweens.After(Afterglow, trail.Node.Destroy, Clock.Unscaled).LivingWith(trail.Node);
    }

    public void OnGet() => chip.destroyable = false;

    /// <summary>The sparkle and the piece's number are reset here; the chip resets its layers and pose.</summary>
    public void Release()
    {
        DetachFlyParticlesIfSpawned();
        index = 0;
    }
}
