namespace Purlpaws;

// From a tap on the stage door to the contest. While the week has few entrants the look goes in at once; later the
// player first votes on others.
public sealed partial class FashionHut
{
    FashionWeekResubmitWarningPopup? _resubmitWarningPopup;

    /// <summary>A look is being submitted: further taps are ignored.</summary>
    bool isSubmitting;

    /// <summary>The look waits to hear which way it has to take.</summary>
    bool isWaitingForEarlyBird;

    /// <summary>Submits the player's look. A second one replaces the first, so the player is asked before.</summary>
    void SubmitMe()
    {
        if (!_fw.IsParticipatedInActive)
        {
            Submit();
            return;
        }
        if (_resubmitWarningPopup.IsAlive()) return;
        var popup = _resubmitWarningPopup = Helpers.CreateInstance<FashionWeekResubmitWarningPopup>(
            Footprint.FashionWeekResubmitWarningPopup);
        if (popup == null) return;
        popup.OnResubmitApprovedResult += () =>
        {
            NetworkActivityIndicator.SetupSpinnerParent(popup.networkIndicatorRoot.Node, false);
            Submit();
        };
        popup.Show();
        Core.Get<IFashionAnalyticsLogger>()?.LogFwResubmitWarningPopupShown();
    }

    void Submit()
    {
        if (isSubmitting || ActiveWeek == null) return;
        isSubmitting = isWaitingForEarlyBird = true;
        // If the answer is known already, this is called at once, and the request only updates the screens.
        IsEarlyBirdState.ValueUpdatedSingleCall += SubmitKnowingEarlyBird;
        CheckEarlyBird(notify: false, skipErrors: true);
    }

    void SubmitKnowingEarlyBird(bool isEarlyBird)
    {
        isWaitingForEarlyBird = false;
        var failed = visit.WhileHere<NetworkErrorType>(_ => EndSubmission());
        if (isEarlyBird) _fw.SubmitMe(visit.WhileHere(OnSubmitted), failed);
        else _fw.GetContestants(visit.WhileHere<CatLook[]>(VoteBeforeSubmission), failed);
    }

    /// <summary>
    /// Drops a look that waits to be submitted. Otherwise a later answer would submit it without a tap.
    /// </summary>
    void DropWaitingSubmission()
    {
        if (!isWaitingForEarlyBird) return;
        isWaitingForEarlyBird = false;
        IsEarlyBirdState.ValueUpdatedSingleCall -= SubmitKnowingEarlyBird;
        EndSubmission();
    }

    void OnSubmitted()
    {
        EndSubmission();
        CheckEarlyBird(notify: true, skipErrors: true);
        UpdateData();
    }

    void VoteBeforeSubmission(CatLook[] looks)
    {
        EndSubmission();
        GoToVoting(looks, _fw.IsParticipatedInActive
            ? VotingScreenContext.AfterVotingAction.ResubmitCatForFashionWeek
            : VotingScreenContext.AfterVotingAction.SubmitCatForFashionWeek);
    }

    void EndSubmission()
    {
        isSubmitting = false;
        CloseResubmitWarningIfExists();
    }

    void CloseResubmitWarningIfExists()
    {
        if (_resubmitWarningPopup == null) return;
        NetworkActivityIndicator.ResetSpinnerParent();
        _resubmitWarningPopup.Alive()?.HideAndDestroy();
        _resubmitWarningPopup = null;
    }

    /// <summary>Lets the player vote only for the reward.</summary>
    void Revote() => _fw.GetContestants(visit.WhileHere<CatLook[]>(
        static looks => GoToVoting(looks, VotingScreenContext.AfterVotingAction.TakeRewardForVoting)), null);

    static void GoToVoting(CatLook[] looks, VotingScreenContext.AfterVotingAction after)
    {
        Core.Get<UIBottomPanelManager>()?.HideUI(animated: false);
        GoTo(Purlpaws.SceneName.VotingScreen, new VotingScreenContext { looks = looks, afterVotingAction = after });
        Core.Get<IFashionAnalyticsLogger>()?.LogVisitVotes();
    }
}
