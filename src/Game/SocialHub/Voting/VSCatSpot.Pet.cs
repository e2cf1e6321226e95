namespace Purlpaws;

// The pet on the spot: loaded, dressed, put into its place in the drawing order, and fitted to the spot.
public sealed partial class VSCatSpot
{
    /// <summary>The scale of a pet of the usual size, on its anchor.</summary>
    internal const float UsualScale = 0.6f;

    readonly CancellationTokenSource _cts = new();

    public required UIRect _catAnchor { get; init; }

    /// <summary>The point of the anchor that stays where it is when pets of another size stand there.</summary>
    public Vector2 scaleAnchorOffset { get; init; } = new(0, -80);

    /// <summary>How high a pet may reach above the anchor. One with a taller hat is drawn smaller.</summary>
    public float Headroom { get; init; } = float.PositiveInfinity;

    public VotingPetScaleConfig? petScaleConfig { get; init; } = new();
    public PetShadowFader? shadowFader { get; init; }
    public Vector2 shadowOriginalScale { get; private set; } = Vector2.One;

    public void CacheShadowOriginalScale()
    {
        if (shadowFader != null) shadowOriginalScale = shadowFader.Node.LocalScale;
    }

    internal void ApplyPetScaling(Node? pet, string? petGuid)
    {
        if (pet == null)
        {
            EngineLog.Error("[VSCatSpot] Cannot apply pet scaling: pet transform is null.");
            return;
        }
        if (petScaleConfig == null)
        {
            EngineLog.Warning("[VSCatSpot] Pet scale config is null. Using default scaling.");
            ApplyLegacyScaling(pet);
            return;
        }
        float coefficient = petScaleConfig.GetScaleCoefficient(petGuid);
        ForceResetScaleHierarchy(pet);
        var anchor = _catAnchor.Node;
        var before = anchor.FromLocal(scaleAnchorOffset);
        anchor.LocalScale = new Vector2(UsualScale * coefficient);
        anchor.Position += before - anchor.FromLocal(scaleAnchorOffset);
        shadowFader?.Node.LocalScale = shadowOriginalScale * coefficient;
    }

    /// <summary>Shows the look's pet. If it can't be loaded, the spot stays empty.</summary>
    async Task CreateCat(CatLook look)
    {
        Helpers.DestroyTransformChilds(_catAnchor.Node);
        var token = _cts.Token;
        CatView? pet = null;
        try
        {
            pet = await CatView.GetAndSetupNew(look.CatGuid ?? "", _cts);
            if (pet == null) return;
            pet.Node.Active = false;
            await pet.DressCat(look, _cts);
            token.ThrowIfCancellationRequested();
            Place(pet, look);
            _catView = pet;
        }
        catch (Exception error)
        {
            // The pet's clothes and body are destroyed with the view.
            pet.Alive()?.Node.Destroy();
            if (error is not OperationCanceledException)
                EngineLog.Warning($"A contestant stays away: {error.Message}");
        }
    }

    void Place(CatView pet, CatLook look)
    {
        var (layer, order) = _arrangementType switch
        {
            ArrangementType.left => (DrawLayers.Slots, -1),
            ArrangementType.right => (DrawLayers.Chips, -2),
            ArrangementType.middle => (DrawLayers.Cat, -3),
            _ => (DrawLayers.Cat, 0),
        };
        Helpers.SetRendererLayerAndOrder(pet.Node, layer, order, delta: true);
        pet.Node.SetParent(_catAnchor.Node, keepWorld: false);
        pet.Node.LocalPosition = Vector2.Zero;
        pet.Fader?.SetForceAlpha(0);
        ApplyPetScaling(pet.Node, look.CatGuid);
        pet.Node.LocalScale = new Vector2(Math.Min(1, Headroom / (pet.Height * _catAnchor.Node.LocalScale.Y)));
    }

    void ApplyLegacyScaling(Node pet)
    {
        ForceResetScaleHierarchy(pet);
        _catAnchor.Node.LocalScale = new Vector2(UsualScale);
    }

    /// <summary>Resets the scale of the view, of what its anchor stands in, and of the holders in the view.</summary>
    static void ForceResetScaleHierarchy(Node pet)
    {
        pet.LocalScale = Vector2.One;
        pet.Parent?.Parent?.LocalScale = Vector2.One;
        SetScaleToAllChildren(pet, Vector2.One);
        if (pet.Children is [var first, ..]) SetScaleToAllChildren(first, Vector2.One);
    }

    static void SetScaleToAllChildren(Node parent, Vector2 scale)
    {
        foreach (var child in parent.Children) child.LocalScale = scale;
    }
}
