namespace Purlpaws;

/// <summary>Something that can answer the back key; see <see cref="UIManager.RegisterBackable"/>.</summary>
public interface IBackable
{
    /// <summary>Whether it takes the key now. If not, the key is lost.</summary>
    bool CanBack { get; }

    /// <summary>Whether it also gets the next key.</summary>
    bool CanBackMore { get; }

    void Back();
}

/// <summary>A view that the back key closes.</summary>
public class AnimatedUIBackable : AnimatedUI, IBackable
{
    public virtual bool CanBack => true;
    public virtual bool CanBackMore => false;

    public virtual void Back() => HideAndDestroy();

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        Core.Get<UIManager>()?.RegisterBackable(this);
    }

    protected override void OnHide(Action? cb, object?[] args)
    {
        base.OnHide(cb, args);
        Core.Get<UIManager>()?.UnRegisterBackable(this);
    }
}
