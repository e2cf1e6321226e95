namespace Purlpaws;

/// <summary>Asks whether a thumbnail may be checked, or unchecked.</summary>
public delegate bool ThumbActionRequest();

/// <inheritdoc cref="ThumbActionRequest"/>
public delegate Task<bool> ThumbActionRequestAsync();

public enum ThumbVisualStyle { Default = 0, Locked = 1 }

public interface ISpriteInjectable
{
    void InjectSprite(Sprite? sprite);
}

/// <summary>What a <see cref="Carousel{T}"/> needs of its items. One without requests allows everything.</summary>
public interface ICarouselActionsHolder
{
    ThumbActionRequest? OnCheck { get; }
    ThumbActionRequestAsync? OnCheckAsync { get; }
    ThumbActionRequest? OnUncheck { get; }
    ThumbActionRequestAsync? OnUncheckAsync { get; }

    /// <summary>Delivers the item's picture, now or later.</summary>
    void InjectSpriteTo(ISpriteInjectable target);
}

public interface IThumb : ICarouselActionsHolder
{
    string? Tag { get; }
    ThumbVisualStyle VisualStyle { get; }
}

/// <summary>An item of a <see cref="ThumbCarousel"/>: <c>new Thumb(() => picture) { OnCheck = Choose }</c>.</summary>
public class Thumb : IThumb
{
    readonly Func<Sprite?>? _spriteGetter;
    readonly Func<Task<Sprite?>>? _spriteGetterAsync;
    Action<Sprite?>? _spriteWaiter;
    Sprite? _lastSprite;

    /// <summary>A thumbnail without a picture: it goes on loading, and can't be clicked.</summary>
    public Thumb() { }

    public Thumb(Func<Sprite?> spriteGetter) => _spriteGetter = spriteGetter;

    public Thumb(Func<Task<Sprite?>> spriteGetterAsync) => _spriteGetterAsync = spriteGetterAsync;

    /// <summary>Makes a thumbnail that shows whatever picture the event delivers from now on.</summary>
    public Thumb(ref Action<Sprite?>? spriteEvent)
    {
        _spriteWaiter = sprite => _lastSprite = sprite;
        spriteEvent += sprite => _spriteWaiter(sprite);
    }

    public string? Tag { get; init; }
    public ThumbActionRequest? OnCheck { get; set; }
    public ThumbActionRequestAsync? OnCheckAsync { get; set; }
    public ThumbActionRequest? OnUncheck { get; set; }
    public ThumbActionRequestAsync? OnUncheckAsync { get; set; }
    public ThumbVisualStyle VisualStyle { get; set; }

    public virtual void InjectSpriteTo(ISpriteInjectable target) => Deliver(target).Forget();

    async Task Deliver(ISpriteInjectable target)
    {
        if (_spriteGetterAsync != null && await _spriteGetterAsync() is { } loaded) target.InjectSprite(loaded);
        if (_spriteGetter != null) target.InjectSprite(_spriteGetter());
        if (_spriteWaiter == null) return;
        _spriteWaiter += target.InjectSprite;
        if (_lastSprite != null) target.InjectSprite(_lastSprite);
    }
}
