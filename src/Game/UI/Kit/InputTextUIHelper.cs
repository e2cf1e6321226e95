using System.Collections;

namespace Purlpaws;

/// <summary>
/// Editing a line of text, such as the pet's name: a pencil starts it, Enter or the tick accepts it, a tap anywhere
/// else throws it away. A blank text never comes out; the last good one does instead.
/// </summary>
public sealed class InputTextUIHelper : Component
{
    public const string CatNameLocalizationKey = "cat_name/{0}";

    const string DEFAULT_TEXT = "Cat";

    // The last text that was accepted, the one being edited, and the last that the owner gave.
    string _originalText = DEFAULT_TEXT, _changedText = DEFAULT_TEXT, _beforeSubmitText = DEFAULT_TEXT;
    bool _activated, _rejectCancel;
    Routine? _panelDeactivateRoutine;

    public required TextInput inputField { get; init; }
    public required Node inputTextPanel { get; init; }
    public Button? editButton { get; init; }

    /// <summary>A second button that does what <see cref="editButton"/> does. It is hidden during an edit.</summary>
    public Button? pencilButton { get; init; }

    public required Button fullscreenCancelButton { get; init; }
    public required Button confirmButton { get; init; }

    /// <summary>Says what a name may consist of while one is typed: the field ignores all else, such as kana.</summary>
    public required Node Rule { get; init; }

    /// <summary>The tick hides while there is nothing to confirm.</summary>
    public bool ConfirmsOnlyEdits { get; init; }

    /// <summary>Whether the owner has the panel in use.</summary>
    public bool IsPanelActive { get; set; }

    public event Action? OnEditButtonClick;
    public event Action<string>? OnInputFieldEndEdit;
    public event Action<string>? OnCancelButtonClick;
    public event Action<string>? OnConfirmButtonClick;

    /// <inheritdoc cref="TextInput.Validate"/>
    public event Func<string, int, char, char>? OnValidateInput;

    public static bool IsTextEmpty(string? text) => string.IsNullOrWhiteSpace(text);

    public void ShowInputPanel() => inputTextPanel.Active = IsPanelActive = true;

    public void HideInputPanel() => inputTextPanel.Active = IsPanelActive = false;

    public void SwitchToEditState()
    {
        IsPanelActive = true;
        SetPencilButtonActive(true);
    }

    /// <summary>A blank text leaves the last one.</summary>
    public void SetOriginalText(string text) => SetupText(IsTextEmpty(text) ? _originalText : text);

    public void SetupText(string text) => SetInputFieldText(_originalText = _changedText = _beforeSubmitText = text);

    /// <summary>Sets whether an edit can only be ended by confirming it.</summary>
    public void SetRejectCancelEnabled(bool enabled) => _rejectCancel = enabled;

    public void ActivateInputPanel()
    {
        // What led here may have ended an earlier edit just now.
        StopDelayedPanelDeactivate();
        inputField.Focus();
    }

    public void DeactivateInputPanel() => inputField.Release();

    public void RevertTextAndShowPencil()
    {
        SetInputFieldText(_changedText = _originalText);
        SetPencilButtonActive(true);
    }

    public string GetInputFieldText() => inputField.Text;

    public void SetInputFieldText(string text) => inputField.Text = text;

    public void SetPencilButtonActive(bool active) => pencilButton?.Node.Active = active;

    public string GetFallbackText() => IsTextEmpty(_beforeSubmitText) ? _originalText : _beforeSubmitText;

    /// <summary>Removes the focus from the field two frames from now.</summary>
    public void StartDelayedPanelDeactivate()
    {
        StopDelayedPanelDeactivate();
        if (IsActive) _panelDeactivateRoutine = StartRoutine(DeactivateSoon());
    }

    public void StopDelayedPanelDeactivate()
    {
        _panelDeactivateRoutine?.Stop();
        _panelDeactivateRoutine = null;
    }

    protected override void OnStart()
    {
        inputField.Changed += text => _changedText = text;
        inputField.Submitted += Submit;
        inputField.Ended += EndEdit;
        inputField.Validate = (text, place, typed) => OnValidateInput?.Invoke(text, place, typed) ?? typed;
        editButton?.Clicked += Edit;
        pencilButton?.Clicked += Edit;
        fullscreenCancelButton.Clicked += Cancel;
        confirmButton.Clicked += Confirm;
    }

    protected override void OnFrame()
    {
        Rule.Active = inputField.IsFocused;
        // A press on the tick ends the edit before its click comes, and the tick has to stay until then.
        if (ConfirmsOnlyEdits)
            confirmButton.Node.Active = inputField.IsFocused || confirmButton.State == ControlState.Pressed;
    }

    void Edit()
    {
        _activated = !_activated;
        if (!_activated)
        {
            RevertTextAndShowPencil();
            return;
        }
        if (_originalText == DEFAULT_TEXT && inputField.Text != "") SetupText(inputField.Text);
        SetPencilButtonActive(false);
        ActivateInputPanel();
        OnEditButtonClick.SafeInvoke();
    }

    void Cancel()
    {
        // A field that has the keyboard has opened since the press, which was not meant for it.
        if (_rejectCancel || inputField.IsFocused)
        {
            ActivateInputPanel();
            return;
        }
        StartDelayedPanelDeactivate();
        RevertTextAndShowPencil();
        OnCancelButtonClick.SafeInvoke(_originalText);
        _activated = false;
    }

    void Confirm()
    {
        SetInputFieldText(_originalText = _changedText = IsTextEmpty(_changedText) ? GetFallbackText() : _changedText);
        StartDelayedPanelDeactivate();
        _activated = false;
        SetPencilButtonActive(true);
        OnConfirmButtonClick?.Invoke(_changedText);
    }

    void Submit(string text)
    {
        _changedText = text;
        Confirm();
        GameLogger.Debug("[InputTextUIHelper] OnSubmitHandler, value: {0}", text);
    }

    void EndEdit(string text)
    {
        if (_rejectCancel)
        {
            // Unless the text has been confirmed.
            if (_panelDeactivateRoutine == null) ActivateInputPanel();
            return;
        }
        // The field loses the keyboard as the cancel area is pressed, before its click: the owner must not hear of
        // a text that is about to be thrown away.
        if (Input.WentDown && fullscreenCancelButton.IsHovered) return;

        GameLogger.Debug("[InputTextUIHelper] OnEndEditHandler, value: {0}", text);
        SetInputFieldText(_changedText = IsTextEmpty(text) ? GetFallbackText() : text);
        OnInputFieldEndEdit?.Invoke(_changedText);
        SetPencilButtonActive(true);
        StartDelayedPanelDeactivate();
        _activated = false;
    }

    IEnumerator DeactivateSoon()
    {
        yield return null;
        yield return null;
        DeactivateInputPanel();
        _panelDeactivateRoutine = null;
    }
}
