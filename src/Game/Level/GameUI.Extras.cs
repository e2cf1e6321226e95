using System.Collections;

namespace Purlpaws;

// What only some levels have: fish that count for an event, and chips that the pet or a purchase brings.
public sealed partial class GameUI
{
    const float ThreadsDelay = 0.2f, ThreadsTime = 2;

    public required Node _goldenFishesCounterParent { get; init; }
    public required TextProxy _goldenFishesCounterText { get; init; }

    /// <summary>Shows how many fish were caught, or hides it.</summary>
    public void SetupForGoldenFishes(bool isOn)
    {
        _goldenFishesCounterParent.Active = isOn;
        if (Core.GetOrDefault<SessionAssistant>() is not { } session) return;
        session.onColorCollected -= OnColorCollected;
        if (isOn) session.onColorCollected += OnColorCollected;
    }

    /// <summary>Threads whirl over a cell, and a chip is there.</summary>
    public IEnumerator PlayExtraChipWithoutMove(
        Vector2 position, int2 coord, ChipType type, Action<int2, ChipType>? generate)
    {
        yield return Wait.Seconds(ThreadsDelay);
        var threads = Helpers.CreateInstance(Footprint.FxThreads);
        threads?.Position = position;
        generate?.Invoke(coord, type);
        yield return Wait.Seconds(ThreadsTime);
        threads?.Destroy();
    }

    static void RegisterThreads() => Templates.Register(Footprint.FxThreads, static () =>
    {
        var effect = new Node(Footprint.FxThreads) { Layer = Match3Scene.Layer };
        effect.Add(new Particles(new ParticleSettings
        {
            Bursts = [new Burst(0, 14)], Lifetime = (0.4f, 0.8f),
            Shape = EmitterShape.Circle(70), Speed = (160, 420), Drag = 3,
            Sprites = ["board/fx/thread", "board/fx/spark"], Size = (50, 90), Rotation = (0, 360), Spin = (-240, 240),
            Color = StartColor.AnyOf(Theme.Colors.Reward, Theme.Colors.Second, Color.White),
        })
        { SortingLayer = DrawLayers.SlotFront });
        return effect;
    });

    void OnColorCollected(ChipType type, ChipColor color, int count) =>
        _goldenFishesCounterText.text = $"+{Core.Get<SessionAssistant>()!.totalFishCollected}";
}
