namespace Purlpaws;

/// <summary>
/// What all pieces that lie in cells share: a type, a colour, a place. Its <see cref="logic"/> says what kind it is and
/// how it ends. See <c>Chip.Motion</c> for its fall, <c>Chip.Ending</c> for the ways off the board,
/// <c>Chip.Looks</c> for what is seen of it, <c>Chip.Potential</c> for its worth.
/// </summary>
public sealed partial class Chip : Component, IPoolObject
{
    /// <summary>Chips in the middle of something, chips on their way down, chips that keep the others from falling:
    /// while any list has an entry, the board is not at rest.</summary>
    public static readonly List<Chip> busyList = new(), fallingList = new(), gravityBlockers = new();

    readonly HashSet<ChipType> ownMixes = new();
    static int fishFlyingCount;
    bool isBusy, isFalling, hasGravity = true, isFishFlying, isDestroying;
    ChipColor firstColor;

    static Chip() => Statics.OnReset(static () =>
    {
        ClearRaw();
        Made = null;
    });

    /// <inheritdoc cref="PoolManager.OnPoolChipCreated"/>
    internal static event Action<Chip>? Made;

    /// <summary>Food is on its way to the cat's plate, or to the goal.</summary>
    public static bool IsFishFlying => fishFlyingCount > 0;

    public IChipLogic logic { get; private set; } = null!;
    public ChipType chipType { get; private set; } = ChipType.None;
    public ChipColor color { get; set; } = ChipColor.None;

    /// <summary>
    /// The cell that the chip belongs to. Its object is a child of the cell's, so the local position is how far it
    /// still has to go.
    /// </summary>
    public Slot? slot { get; internal set; }

    /// <summary>For the second chip of a mix: the cell where it lay when the two began to react.</summary>
    public Slot? previousSlot { get; set; }

    /// <summary>The obstacle that sits in this chip.</summary>
    public ChipBlockBase? chipBlock { get; set; }
    public bool isBlock => chipBlock != null;

    /// <summary>Given out in rising order to chips that move; matches put their special where the highest one
    /// is.</summary>
    public int movementID { get; set; }

    // Marks

    /// <summary>The chip is being destroyed, or a bird is on its way to it: nothing else strikes it.</summary>
    public bool destroying
    {
        get => isDestroying;
        set
        {
            isDestroying = value;
            if (value) StopFalling();
        }
    }

    /// <summary>The chip is about to be destroyed, or still flies in from a basket: nothing else aims at it.</summary>
    public bool willDestroy { get; set; }

    /// <summary>The chip waits in its pool.</summary>
    public bool IsReleasing { get; private set; }

    /// <summary>The chip can be destroyed. A toy can't until it has reached its exit.</summary>
    public bool destroyable { get; set; } = true;

    /// <summary>
    /// The player has moved the chip, or a multicolour chip strikes it. Its hits count as the player's.
    /// </summary>
    public bool movedByPlayer { get; set; }
    public bool autoMatch { get; set; }

    /// <summary>This chip's end doesn't touch thimbles and extra moves beside it.</summary>
    public bool thimbleImmuned { get; set; }

    /// <summary>The chip may still count for the goal.</summary>
    public bool canCollectTarget { get; set; } = true;

    // Each setter keeps its list.

    public bool busy
    {
        get => isBusy;
        set => Mark(ref isBusy, value, busyList, isListed: value);
    }

    public bool falling
    {
        get => isFalling;
        set => Mark(ref isFalling, value, fallingList, isListed: value);
    }

    public bool gravity
    {
        get => hasGravity;
        set => Mark(ref hasGravity, value, gravityBlockers, isListed: !value);
    }

    public bool fishFlying
    {
        get => isFishFlying;
        set
        {
            if (isFishFlying == value) return;
            isFishFlying = value;
            // The board can have been cleared since it took off.
            fishFlyingCount = Math.Max(0, fishFlyingCount + (value ? 1 : -1));
        }
    }

    public static bool IsPowerup(ChipType type) =>
        type is ChipType.SimpleBomb or ChipType.CrossBomb or ChipType.Bird or ChipType.HorBomb or ChipType.VertBomb;

    public static bool IsPowerupOrMulti(ChipType type) => IsPowerup(type) || type == ChipType.MultiColorBomb;

    public static bool IsFoodColor(ChipColor color) => color is ChipColor.Fish or ChipColor.Candy;

    public static bool IsUniversalColor(ChipColor color) => color == ChipColor.Universal;
    public static bool IsUncolored(ChipColor color) => color == ChipColor.Uncolored;

    /// <summary>The colour is a real one, or <see cref="ChipColor.Random"/>.</summary>
    public static bool IsColored(ChipColor color) =>
        color is not (ChipColor.None or ChipColor.Uncolored or ChipColor.Universal);

    /// <summary>The types that this chip reacts with when they are swapped.</summary>
    public HashSet<ChipType> supportedMixes
    {
        get
        {
            if (ownMixes.Count == 0) Mix.GetMixPairsForType(ownMixes, chipType);
            return ownMixes;
        }
    }

    /// <summary>
    /// Turns the chip into another kind. Only the balancers do that, and they turn chips of the board back.
    /// </summary>
    /// <param name="newColor">None keeps its colour.</param>
    public void SetLogic(IChipLogic? newLogic, ChipColor newColor = ChipColor.None)
    {
        if (newLogic == null) return;
        if (newColor != ChipColor.None) color = newColor;
        logic = newLogic;
        chipType = newLogic.GetChipType();
        newLogic.chip = this;
        ownMixes.Clear();
    }

    /// <summary>Changes the colour of a chameleon; other chips keep theirs.</summary>
    public void SetDynamicColor(ChipColor newColor) => (logic as IDynamicColor)?.SetColor(newColor, animate: true);

    /// <summary>The chip can be matched now.</summary>
    /// <param name="checkPos">While chips move, only a chip that has arrived in its cell counts.</param>
    public bool IsMatcheble(bool checkPos)
    {
        if (destroying || IsUncolored(color) || !logic.IsMatchable()) return false;
        if (slot is not { soapLocked: false, vineLocked: false }) return false;
        return !checkPos || busyList.Count + fallingList.Count == 0 || IsAtLocalZero;
    }

    public bool CanDestroy() =>
        destroyable && !destroying && !IsReleasing && slot is not { vineLocked: true } and not { soapLocked: true };

    public bool BlocksExplisionWave() => M3Helper.BlocksExplosionWave(chipType);

    /// <summary>
    /// Adds all chips that are destroyed together with this one, see <see cref="IChipLogic.GetDangeredChips"/>.
    /// </summary>
    public void GetDangeredChips(HashSet<Chip> stack, Chip? secondary = null, bool isMix = false,
        List<int2>? toCrush = null)
    {
        if (!stack.Contains(this)) logic.GetDangeredChips(stack, this, secondary, isMix, toCrush);
    }

    /// <summary>The chips on the board, in board order.</summary>
    public static List<Chip> GetAll(Func<Chip, bool>? condition = null)
    {
        var found = new List<Chip>();
        foreach (var slot in Slot.allIndexed)
            if (slot?.chip is { } chip && condition?.Invoke(chip) != false) found.Add(chip);
        return found;
    }

    public static void ForEach(Action<Chip> chipAction)
    {
        foreach (var slot in Slot.allIndexed)
            if (slot?.chip is { } chip) chipAction(chip);
    }

    /// <summary>A condition for <see cref="GetAll"/>.</summary>
    public static Func<Chip, bool> HasType(ChipType type) => chip => chip.chipType == type;

    /// <summary>The player's swipe; nothing while anything moves.</summary>
    public static void Swap(Chip chip, Side side, float swipeSpeed)
    {
        if (chip.slot?[side] is not { slotCollider.Enabled: true } neighbour) return;
        if (Core.GetOrDefault<SessionAssistant>() is { MaySwap: true } session)
            session.SwapByPlayer(chip, neighbour, swipeSpeed: swipeSpeed);
    }

    /// <summary>Turns the chip upright and gives it its own size, as if it had never been moved or struck.</summary>
    public void Reset()
    {
        (Node.LocalScale, Node.LocalRotation) = (Vector2.One, 0);
        (movementID, destroying, impulse) = (0, false, Vector2.Zero);
    }

    protected override void OnCreate()
    {
        SetLogic(Node.Get<IChipLogic>());
        firstColor = color;
        animator = Node.Get<SpineChipAnimation>();
        rootArt = Node.Find(ChipTemplates.Art);
        if (rootArt != null) entrance = new ChipEntrance(this, rootArt);
    }

    void IPoolObject.OnMade() => Made?.Invoke(this);

    public void OnGet()
    {
        IsReleasing = false;
        session = Core.GetOrDefault<SessionAssistant>();
        velocity = Match3SettingsProxy.ChipAcceleration;
        (logic as IPoolObject)?.OnGet();
        ShowUp();
    }

    /// <summary>Takes the chip off its cell, and returns it to the pool with its logic and its obstacle.</summary>
    public void Release()
    {
        if (IsReleasing) return;
        IsReleasing = true;
        StopAllRoutines();
        // The logic may still count it for the goal.
        (logic as IPoolObject)?.Release();
        chipBlock?.Release();
        chipBlock = null;
        ParentRemove();
        Forget();
        color = firstColor;
        ResetLooks();
        PoolManager.ReleaseOrDestroy(this);
    }

    protected override void OnDestroy()
    {
        IsReleasing = true;
        Forget();
    }

    /// <summary>Resets the chip's state, and gives back whatever it holds.</summary>
    internal void Forget()
    {
        StopFalling();
        busy = falling = fishFlying = false;
        gravity = true;
        AllowGravity();

        destroying = willDestroy = movedByPlayer = autoMatch = thimbleImmuned = false;
        destroyable = canCollectTarget = canSlide = true;
        hasToldDestroyed = hasCollected = isCollecting = skipFx = BurstsAtOnce = false;
        skipGravity = isTubeMoving = isStretched = false;
        previousSlot = null;
        session = null;
        movementID = 0;
        animTime = 0;
        movePath.Clear();
    }

    /// <summary>Forgets all moving chips when the board is gone.</summary>
    public static void ClearRaw()
    {
        busyList.Clear();
        fallingList.Clear();
        gravityBlockers.Clear();
        ChipBursts.Reset();
        ResetFishFlyingCount();
        ResetTargetFlyIndex();
    }

    public static void ResetFishFlyingCount() => fishFlyingCount = 0;

    void Mark(ref bool mark, bool value, List<Chip> list, bool isListed)
    {
        if (mark == value) return;
        mark = value;
        if (isListed) list.Add(this);
        else list.Remove(this);
    }
}
