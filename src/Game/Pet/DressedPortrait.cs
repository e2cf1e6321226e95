namespace Purlpaws;

/// <summary>The head of the player's pet in its hat and scarf, drawn once.</summary>
sealed class DressedPortrait : IDisposable
{
    /// <summary>What the picture shows of the figure, and how much larger that is than in the pet's plain portrait.
    /// </summary>
    const float Width = 480, Height = 672, Middle = 286, Enlargement = 2.1f;

    /// <summary>The middle of the plain portrait, seen on the figure.</summary>
    const float PortraitMiddle = 262;

    static readonly string[] head =
    [
        "collar", "scarf", "ear_left", "ear_right", "head", "mouth", "eyes", "look", "lids", "whiskers_left",
        "whiskers_right", "hat",
    ];

    readonly RenderImage image = new((int)Width, (int)Height);

    public Sprite Sprite => image.Sprite;

    /// <summary>
    /// The place and the scale with which the picture covers a plain portrait of that place and scale.
    /// </summary>
    public static (Vector2 Place, Vector2 Scale) Over(Vector2 place, float scale) =>
        (place + new Vector2(0, (Middle - PortraitMiddle) * scale / Enlargement), new Vector2(scale / Enlargement));

    /// <summary>Draws the picture; null if the pet has nothing on.</summary>
    public static async Task<DressedPortrait?> Draw(CatSpineView body, CancellationToken token)
    {
        if (body.questPopup.back is not { } asset) return null;
        if (await Assets.GetAsync<Template>(asset.Key, token) is not { } template) return null;
        var pet = template.Create();
        pet.SetLayerRecursively(SlotTextures.renderLayer);
        try
        {
            var clothes = pet.Get<FigureClothes>()!;
            await clothes.Dressing;
            if (token.IsCancellationRequested || !clothes.HasAny) return null;
            clothes.Figure.ClearAll();
            clothes.Figure.ToSetupPose();
            foreach (var slot in clothes.Figure.Slots) slot.IsHidden |= !head.Contains(slot.Name);
            foreach (var follower in pet.GetAllBelow<BoneFollower>()) follower.Follow();
            var portrait = new DressedPortrait();
            portrait.image.RenderLimitedSizeObject(pet,
                Area.Around(pet.Position + new Vector2(0, Middle), new Vector2(Width, Height)));
            return portrait;
        }
        finally
        {
            pet.Destroy();
        }
    }

    public void Dispose() => image.Dispose();
}
