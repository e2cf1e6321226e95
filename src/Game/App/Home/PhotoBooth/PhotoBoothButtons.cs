namespace Purlpaws;

public enum PhotoBoothButtonType
{
    None = 0, Emotion = 1, Effect = 2, Share = 3, Background = 4, Selfie = 5, CatSolo = 6, TakePhoto = 7, Retake = 8,
    SaveToAlbum = 9,
}

/// <summary>A button on the booth's tray. It is unseen until the booth's mode calls for it.</summary>
public class PhotoBoothBottomButton : Component
{
    public event Action<PhotoBoothButtonType>? ButtonClicked;

    public required Button _button { get; init; }
    public required PhotoBoothButtonType ButtonType { get; set; }

    /// <summary>Shows by its colour whether the button is selected.</summary>
    public Image? _selection { get; init; }

    protected override void OnCreate()
    {
        _button.Clicked += OnButtonClicked;
        var group = Node.GetOrAdd<CanvasGroup>();
        (group.Alpha, group.CatchesTouches) = (0, false);
    }

    protected virtual void OnButtonClicked() => ButtonClicked?.Invoke(ButtonType);
}

public class PhotoBoothTabButton : PhotoBoothBottomButton
{
    public virtual void Select(bool select, float time)
    {
        if (_selection != null) TrayTabs.Tint(_selection, select, time);
    }
}

/// <summary>A tab that also shows which of the booth's two arrangements is the current one.</summary>
public sealed class StatePhotoBoothBottomButton : PhotoBoothTabButton
{
    public required Image _backgroundImage { get; init; }

    public bool IsActiveState { get; private set; }

    public void SetState(bool active)
    {
        _backgroundImage.FadeTo(active ? 1 : 0, TrayTabs.SelectTime);
        IsActiveState = active;
    }
}

/// <summary>One button with a face for each of its types.</summary>
public sealed class MultiPhotoBoothBottomButton : PhotoBoothBottomButton
{
    public sealed record ButtonSettings(PhotoBoothButtonType ButtonType, Image? Image, Label? Text = null);

    const float FadeTime = 0.3f;

    public required ButtonSettings[] _modes { get; init; }

    public void SwitchMode(PhotoBoothButtonType mode, bool instant)
    {
        if (mode == ButtonType) return;
        ButtonType = mode;
        ShowFace(instant);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ShowFace(instant: true);
    }

    void ShowFace(bool instant)
    {
        foreach (var (type, image, text) in _modes)
        {
            float alpha = type == ButtonType ? 1 : 0;
            foreach (var part in (Drawable?[])[image, text])
            {
                if (instant) part?.Alpha = alpha;
                else part?.FadeTo(alpha, FadeTime);
            }
        }
    }
}
