using System.Collections;

namespace Purlpaws;

/// <summary>The chicks' nest, in two parts with room for a chick between them.</summary>
public sealed class Nest : Component
{
    const float GrownSize = 1.15f, GrowTime = 0.2f, FadeTime = 0.3f, FadedAlpha = 0.2f;

    public required Skeleton frontPart { get; init; }
    public required Skeleton backPart { get; init; }

    /// <summary>
    /// Draws the nest's front over the egg. Chicks, at order 0, are between the two parts in any case.
    /// </summary>
    public void LieAround(Skeleton egg) => frontPart.SortingOrder = egg.SortingOrder + 1;

    /// <summary>Plays the nest's reaction, because what lies in it was hit.</summary>
    public void NestReact()
    {
        frontPart.Play("nest_front_react");
        backPart.Play("nest_back_react");
    }

    public void Activate() => Node.ScaleTo(GrownSize, GrowTime).WithEase(Ease.OutSine);
    public void Deactivate() => Node.ScaleTo(1, GrowTime).WithEase(Ease.Linear);

    /// <summary>Grows for a moment, because the player has touched the nest.</summary>
    public void Touch()
    {
        Activate();
        Tweens.After(GrowTime, Deactivate).LivingWith(this);
    }

    /// <summary>Fades the nest out and removes it.</summary>
    public void NestCrush() => StartRoutine(Vanish());

    IEnumerator Vanish()
    {
        frontPart.FadeTo(FadedAlpha, FadeTime);
        backPart.FadeTo(FadedAlpha, FadeTime);
        yield return Wait.Seconds(FadeTime);
        Node.Destroy();
    }
}
