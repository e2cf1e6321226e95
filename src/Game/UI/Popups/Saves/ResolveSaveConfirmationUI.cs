using System.Collections;

namespace Purlpaws;

/// <summary>Asks once more before one of two saves is given up.</summary>
public sealed partial class ResolveSaveConfirmationUI : AnimatedUI, IBackable
{
    public enum State { Pending, Confirm, Reject }

    State _state;

    /// <summary>Called with the player's answer, like the callback of <see cref="WaitForConfirm"/>.</summary>
    public Action<State>? onSelect;

    public bool CanBack => true;
    public bool CanBackMore => false;

    public required BindView popupView { get; init; }
    public required Button confirmButton { get; init; }
    public required Button rejectButton { get; init; }

    public void Back() => OnReject();

    public void Fill(PersistedData data, LocalizedString title, LocalizedString description, DateTime lastSaveTime)
    {
        popupView.Bind(SaveSummary.Of(data, lastSaveTime)
            .Add("txt-caption", title.value)
            .Add("txt-description", description.value));
        Show();
    }

    /// <summary>Ends with the player's answer; a popup that is gone without one counts as a no.</summary>
    public IEnumerator WaitForConfirm(Action<State> onSelect)
    {
        while (_state == State.Pending && this.IsAlive()) yield return null;
        onSelect(_state == State.Confirm ? State.Confirm : State.Reject);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmButton.Clicked += OnConfirm;
        rejectButton.Clicked += OnReject;
    }

    void OnConfirm() => OnSelect(State.Confirm);
    void OnReject() => OnSelect(State.Reject);

    void OnSelect(State state)
    {
        // The first answer counts.
        if (_state != State.Pending) return;
        _state = state;
        onSelect?.Invoke(state);
        HideAndDestroy();
    }
}
