namespace Purlpaws;

// Parts of screens that follow a rule.

/// <summary>Something that depends on the kind of the player's pet.</summary>
public abstract class PetChangeDetector : Component
{
    InventoryEventBus? inventory;

    protected override void OnCreate() => Subscribe();
    protected override void OnDestroy() => UnSubscribe();

    protected abstract void OnPetChange(string petGuid);

    void Subscribe()
    {
        inventory = Core.GetOrDefault<InventoryEventBus>();
        inventory?.onPetChange += OnPetChange;
    }

    void UnSubscribe() => inventory?.onPetChange -= OnPetChange;
}

/// <summary>Under its rule, the <see cref="Image"/> of this object shows another picture.</summary>
public sealed class AbImage : PetChangeDetector
{
    Image? _image;

    /// <summary>The image's own picture, and the rule's.</summary>
    Sprite? _spriteA, _spriteB;

    public required AbRule Rule { get; init; }

    /// <summary>The name of the entry among the rule's sprites.</summary>
    public required string SplitAsset { get; init; }

    /// <summary>When the picture is chosen: if true, at its creation; if false, just before the first frame.</summary>
    public bool InitOnAwakeOverStart { get; init; } = true;

    public void UpdateCache()
    {
        _image ??= Node.Get<Image>();
        _spriteA ??= _image?.Sprite;
        _spriteB = SplitAssetsSettings.GetSprite(Rule, SplitAsset) ?? _spriteA;
    }

    public void Init() => _image?.Sprite = ABHelper.IsRuled(Rule) ? _spriteB : _spriteA;

    protected override void OnCreate()
    {
        base.OnCreate();
        UpdateCache();
        if (InitOnAwakeOverStart) Init();
    }

    protected override void OnStart()
    {
        if (!InitOnAwakeOverStart) Init();
    }

    protected override void OnPetChange(string petGuid)
    {
        UpdateCache();
        Init();
    }
}

/// <summary>Reads the <see cref="LocalizedText"/> of this object anew for a new pet, which may be a dog.</summary>
public sealed class AbTextRefresher : PetChangeDetector
{
    protected override void OnPetChange(string petGuid) => Node.Get<LocalizedText>()?.Refresh();
}

/// <summary>This object is there only if the rule holds when it is made.</summary>
public sealed class AbVisibilitySwitcher : Component
{
    public required AbRule Rule { get; init; }

    protected override void OnCreate() => Node.Active = ABHelper.IsRuled(Rule);
}
