using System.Collections;

namespace Purlpaws;

/// <summary>
/// One of the three places on the podium: the pet that stands there, and what the player can do about it. The pet
/// itself is prepared in <c>VSCatSpot.Pet.cs</c>.
/// </summary>
public sealed partial class VSCatSpot : Component
{
    public enum ArrangementType { left = 0, right = 1, middle = 2 }

    const string select_start = "FW_VOTE_SELECT_START", select_idle = "FW_VOTE_SELECT_IDLE";
    const string vote_like_reaction = "FW_VOTE_LIKE_REACTION";
    const string not_select_left = "FW_NOT_CHOSEN_L", not_select_left_bottom = "FW_NOT_CHOSEN_LB";
    const string not_select_left_top = "FW_NOT_CHOSEN_LT", not_select_right = "FW_NOT_CHOSEN_R";
    const string not_select_right_bottom = "FW_NOT_CHOSEN_RB", not_select_right_top = "FW_NOT_CHOSEN_RT";
    const float SelectStartTime = 1.3f, SelectIdleTime = 2;

    static readonly string[] vote_dislike_names = ["FW_DISLIKE_REACTION_1", "FW_DISLIKE_REACTION_2"];

    static readonly LocalizedString winFormat = new() { localizationKey = "ui/social_hub/voting_win" };

    /// <summary>The look to send with a vote. What is shown may have another pet.</summary>
    CatLook? _voteLook;

    CatLook? _look;
    CatView? _catView;

    /// <summary>
    /// What the pet does while it is chosen; <see cref="glance"/> runs while it looks at the chosen one.
    /// </summary>
    Routine? _selectedIdleAnim, glance;

    /// <summary>Raised with the look that was handed in.</summary>
    public event Action<CatLook, ArrangementType>? OnVoteClick;

    /// <summary>Raised with the look that is shown.</summary>
    public event Action<CatLook>? OnInfoCLick;

    public event Action<ArrangementType>? OnSelect;

    /// <summary>The mark on the spot that the player has chosen.</summary>
    public required UIRect _selectRoot { get; init; }

    /// <summary>The pet's name, on the front of its podium.</summary>
    public required TextProxy nameText { get; init; }

    public required Button _voteBtn { get; init; }
    public required Button _infoButton { get; init; }

    /// <summary>The text on the look that has got the player's vote.</summary>
    public required TextProxy _successText { get; init; }

    public required IReadOnlyList<Button> _selectBtns { get; init; }
    public required ArrangementType _arrangementType { get; init; }

    public ArrangementType ArrangType => _arrangementType;

    /// <summary>Loads the pet in its clothes, out of sight until <see cref="Show"/>.</summary>
    public async Task Setup(CatLook look)
    {
        StopReactions();
        (_voteLook, _look) = (look, look.AsViewerLikes());
        _voteBtn.Interactable = true;
        await CreateCat(_look);
        if (!this.IsAlive()) return;
        nameText.text = _look.CensoredName();
        _successText.text = winFormat.Format(nameText.text);
    }

    public void Show()
    {
        _catAnchor.Node.Active = true;
        if (_catView.Alive() is { } pet)
        {
            nameText.Node.Parent!.Active = true;
            nameText.Node.Parent.PopIn();
            pet.Node.Active = true;
            pet.StartVotingIdle();
            pet.Fader?.FadeIn();
        }
        shadowFader?.FadeIn();
    }

    public void Hide()
    {
        var (pet, anchor) = (_catView.Alive(), _catAnchor.Node);
        nameText.Node.Parent!.PopOut();
        shadowFader?.FadeOut();
        if (pet?.Fader is { } fader) fader.FadeOut(() => anchor.Active = false);
        else anchor.Active = false;
    }

    public void ReleaseCat()
    {
        if (_catView.Alive() is not { } pet) return;
        shadowFader?.FadeOut();
        CatView.ResetCat(pet, unloadCat: true);
        pet.Node.Destroy();
        _catView = null;
    }

    /// <summary>The player has chosen that spot, which may be another one.</summary>
    public void OnCatSelect(ArrangementType selected)
    {
        if (_catView.Alive() is not { } pet) return;
        pet.StopVotingIdle();
        StopReactions();
        if (selected == _arrangementType) _selectedIdleAnim = StartRoutine(Selected());
        else glance = StartRoutine(NotSelected(pet, GlanceAt(selected)));
    }

    public void UnSelect()
    {
        if (_selectedIdleAnim == null) return;
        StopReactions();
        _catView.Alive()?.StartVotingIdle();
    }

    /// <summary>Lets the pet look sad, because another one has got the vote.</summary>
    public void Disappoint()
    {
        StopReactions();
        Play(vote_dislike_names.GetRandomElement(""));
    }

    protected override void OnCreate()
    {
        _voteBtn.Wired = UiVoteOnClick;
        _infoButton.Wired = InfoOnClick;
        foreach (var button in _selectBtns) button.Wired = SelectOnClick;
        _selectRoot.Node.Active = _successText.Node.Active = nameText.Node.Parent!.Active = false;
    }

    protected override void OnDestroy()
    {
        _cts.Cancel();
        _cts.Dispose();
    }

    void SelectOnClick() => OnSelect?.Invoke(_arrangementType);

    void InfoOnClick()
    {
        if (_look != null) OnInfoCLick.SafeInvoke(_look);
    }

    void UiVoteOnClick()
    {
        if (_voteLook == null) return;
        _voteBtn.Interactable = false;
        StopReactions();
        _catView.Alive()?.StopVotingIdle();
        Play(vote_like_reaction);
        OnVoteClick?.Invoke(_voteLook, _arrangementType);
    }

    void StopReactions()
    {
        _selectedIdleAnim?.Stop();
        glance?.Stop();
        (_selectedIdleAnim, glance) = (null, null);
    }

    IEnumerator Selected()
    {
        Play(select_start);
        yield return Wait.Seconds(SelectStartTime);
        while (true)
        {
            Play(select_idle);
            yield return Wait.Seconds(SelectIdleTime);
        }
    }

    IEnumerator NotSelected(CatView pet, string clip)
    {
        Play(clip);
        yield return Wait.Seconds(pet.GetAnimDuration(clip));
        if (pet.IsAlive()) pet.StartVotingIdle();
    }

    /// <summary>The pet looks at the one that has been chosen.</summary>
    string GlanceAt(ArrangementType selected) => (selected, _arrangementType) switch
    {
        (ArrangementType.left, ArrangementType.right) => not_select_left,
        (ArrangementType.left, _) => not_select_left_bottom,
        (ArrangementType.right, ArrangementType.left) => not_select_right,
        (ArrangementType.right, _) => not_select_right_bottom,
        (_, ArrangementType.right) => not_select_left_top,
        _ => not_select_right_top,
    };

    void Play(string clip) => _catView.Alive()?.PlayAnimationWithSound(clip, "");
}
