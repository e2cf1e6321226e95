using System.Collections;

namespace Purlpaws;

// The pet's part: it begs, leaves its shelf to reach into the board, and comes back. A bare board has no pet.
public partial class FishBowl
{
    protected const float LeaveTime = 0.7f;
    const float HideDepth = 400, HideTime = 0.35f, ReturnTime = 0.5f;
    const float FlashTime = 0.16f, MeowDelay = 0.1f;

    static readonly Color[] hungryColors =
        [Bytes(255, 0, 0, 150), Bytes(255, 58, 58, 58), Bytes(255, 0, 0, 150), Bytes(255, 150, 150, 0)];

    Tween? _hungrySequence, _catTweener;
    bool _isHungryActive;

    protected static ILevelPet? PetView => Hud?.Pet;

    static ILevelScreen? Hud => Core.GetOrDefault<ILevelScreen>();
    static Skeleton? cat => PetView?.catSpineView?.anim;

    static Color Bytes(int red, int green, int blue, int alpha) =>
        new(red / 255f, green / 255f, blue / 255f, alpha / 255f);

    IEnumerator CatHungryCor()
    {
        _isHungryActive = glowImageWhite.Enabled = true;
        glowImageWhite.Color = hungryColors[^1];
        var flash = new Sequence();
        foreach (var color in hungryColors) flash.Append(glowImageWhite.TintTo(color, FlashTime));
        _hungrySequence = flash.LivingWith(this)
            .Completed(() => (_hungrySequence, glowImageWhite.Enabled) = (null, false));

        if (cat != null)
        {
            yield return Wait.Seconds(MeowDelay);
            yield return cat?.Play("MiAU");
        }
        _isHungryActive = false;
    }

    void CleanupCors()
    {
        _isHungryActive = false;
        _hungrySequence?.Complete();
    }

    IEnumerator CatHideCor()
    {
        yield return SlidePet(-HideDepth);
    }

    IEnumerator CatShowCor()
    {
        yield return SlidePet(0);
        if (cat?.Play("EATING_CHEW") is not { } chewing) yield break;
        yield return chewing;
        // Its last strike may have won the level: then it rejoices.
        if (chewing.Time < chewing.EndTime) yield break;
        PlaySound("CatTongue");
        yield return cat?.Play("EATING_TONGUE");
    }

    /// <summary>Moves the pet as its shelf sees it: that may slide meanwhile, when a hint comes or goes.</summary>
    /// <param name="height">Above its place on the shelf.</param>
    Tween? SlidePet(float height)
    {
        _catTweener?.Kill();
        return _catTweener =
            PetView?.Node.MoveLocalTo(Hud!.catRoot.Node.LocalPosition + new Vector2(0, height), HideTime);
    }

    void MovePetAside(Action then)
    {
        if (Hud is not { } hud) then();
        else hud.MoveCatLeft(LeaveTime / Speeds.BowlTimeScale, () =>
        {
            if (this.IsAlive() && IsInUse) then();
        });
    }

    void MoveCatUp() => Hud?.MoveCatUp(ReturnTime, () =>
        PetView?.PlayEmoji(CatEmoji.EATING_TONGUE2, force: true, () =>
        {
            if (this is not FishBowlAuto) PetView?.Meow();
        }));
}
