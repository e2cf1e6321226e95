namespace Purlpaws;

// Looks over the edge of a panel.
public sealed partial class CatView : IPanelPetView
{
    public void ShowPlayersPet(CancellationToken token)
    {
        if (Core.GetOrDefault<Character>() is { CurrentPet: not null } character)
        {
            character.ShowLikeness(this, AccessorySortMask.Neck | AccessorySortMask.Head, token).Forget();
        }
        else if (catSpineView == null)
        {
            SetCat(PetBody.CreateStandIn());
            SkipFade();
        }
        else
        {
            PlayIdleAnim();
        }
    }

    static Node BuildForPanel()
    {
        var view = Build(isExtra: true);
        // Its idle waits then count real seconds, not scaled ones.
        view.Get<CatView>()!.Clock = Clock.Unscaled;
        view.Get<OnePet>()!.TakesTheStage = true;
        return view;
    }
}
