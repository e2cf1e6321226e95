namespace Purlpaws;

// The board gives a chip its new cell at once; what is seen follows by the way it has taken.
public sealed partial class Chip
{
    /// <summary>How fast the speed of a resting chip fades: after a second next to nothing is left of it.</summary>
    const float SpeedLoss = 3;

    /// <summary>How near to its cell a chip has to be to count as there, whatever the rounding.</summary>
    const float Slack = 0.01f;

    const float WidthInTube = 0.7f;

    SessionAssistant? session;
    GravityHold gravityHold;
    bool isUnderway, isStretched;

    /// <summary>The speed in units a second. It grows with each frame of a fall.</summary>
    public float velocity { get; set; }

    /// <summary>The cells that the chip still has to pass on its way, in order.</summary>
    public List<MovementData> movePath { get; } = new(16);

    /// <summary>Passes through a tube, and is narrower there.</summary>
    public bool isTubeMoving { get; set; }

    /// <summary>The chip may slide into the cell beside.</summary>
    public bool canSlide { get; set; } = true;

    /// <summary>The chip doesn't fall, because it only shows something.</summary>
    public bool skipGravity { get; set; }

    /// <summary>Seconds for which the chip stands still before it may move again.</summary>
    public float animTime { get; set; }

    /// <summary>The chip has arrived in its cell.</summary>
    public bool IsAtLocalZero => Node.LocalPosition.LengthSquared() < Slack * Slack;

    /// <summary>A new chip above the board starts to fall.</summary>
    public void PrepareToFall()
    {
        if (!skipGravity && !busy && !destroying && slot != null && !IsAtLocalZero) falling = true;
    }

    /// <summary>Nothing on the board begins to fall until <see cref="AllowGravity"/> or the chip's release.</summary>
    public void BlockGravity() => gravityHold.Take();
    public void AllowGravity() => gravityHold.LetGo();

    /// <summary>
    /// Takes the chip off its cell, which can be filled again. What is still seen of the chip belongs to the board.
    /// </summary>
    public void ParentRemove()
    {
        if (slot == null) return;
        slot.chip = null;
        if (Slot.folder.IsAlive()) Node.SetParent(Slot.folder);
    }

    protected override void OnFrame()
    {
        Spring();
        Fall();
        entrance?.Cut();
    }

    void Fall()
    {
        if (skipGravity) return;
        if (slot == null && isUnderway) StopFalling();
        if (!isUnderway)
        {
            velocity -= velocity * MathF.Min(SpeedLoss * Time.Delta, 1);
            if (busy || destroying || session is not { isPlaying: true }) return;
            if (slot == null)
            {
                EndWithoutCell();
                return;
            }
            if (IsAtLocalZero && animTime <= 0)
            {
                Settle();
                return;
            }
            isUnderway = busy = falling = true;
        }

        if (animTime > 0) animTime -= Time.Delta;
        else if (!IsAtLocalZero) Move();
        else Rest();
    }

    /// <summary>Moves the chip for one frame towards the next cell of its path, or towards its own.</summary>
    void Move()
    {
        float acceleration = Match3SettingsProxy.ChipAcceleration;
        velocity = MathF.Max(velocity, acceleration / 10) + acceleration;
        velocity = MathF.Min(velocity, Match3SettingsProxy.ChipMaxVelocity);

        bool isOnPath = movePath.Count > 0;
        var target = isOnPath ? PlaceOf(movePath[0].coord) : Vector2.Zero;
        if (isOnPath && movePath[0].type == MovementType.Immediate)
        {
            JumpAbove(target);
            return;
        }

        var place = Node.LocalPosition;
        var way = target - place;
        float step = velocity * Time.Delta;

        // Both axes go at full speed, so chips slide at 45 degrees.
        var next = place + new Vector2(Math.Clamp(way.X, -step, step), Math.Clamp(way.Y, -step, step));
        Node.LocalPosition = next;
        Stretch(way);
        if (Vector2.DistanceSquared(next, target) >= Slack * Slack) return;

        if (isOnPath) movePath.RemoveAt(0);
        if (movePath.Count == 0 && IsAtLocalZero) Land(isOnPath);
    }

    /// <summary>Comes out of a portal: the chip grows at the cell's edge and falls in.</summary>
    void JumpAbove(Vector2 target)
    {
        var exit = movePath[0];
        var down = Slot.GetSlot(exit.coord)?.slotGravity.gravityDirection.Step() ?? Vector2.Zero;
        Node.LocalPosition = target - down * (ProjectParameters.SlotOffset * 0.6f);
        rootArt?.LocalScale = Vector2.Zero;
        rootArt?.ScaleTo(1, 0.12f);
        if (movePath.Count > 1) movePath[0] = exit with { type = MovementType.Default };
        else movePath.Clear();
    }

    void Land(bool wasOnPath)
    {
        Node.LocalPosition = Vector2.Zero;
        Rest();
        velocity *= 0.5f;
        // The board has numbered those that it sent along a path.
        if (!wasOnPath) movementID = session!.GetMovementID();
        OnHit();
    }

    void Rest()
    {
        StopFalling();
        Settle();
    }

    /// <summary>Resets path and shape after a fall.</summary>
    void Settle()
    {
        falling = isTubeMoving = false;
        if (movePath.Count > 0) movePath.Clear();
        if (isStretched) Node.LocalScale = Vector2.One;
        isStretched = false;
    }

    /// <summary>Ends the fall, wherever the chip is.</summary>
    void StopFalling()
    {
        if (isUnderway) busy = false;
        isUnderway = falling = false;
    }

    /// <summary>
    /// Stretches the chip in the direction of its fall, the more the faster it is. In a tube it gets narrow.
    /// </summary>
    void Stretch(Vector2 way)
    {
        if (way.X != 0 && way.Y != 0) return;
        float along = 1, across;
        if (isTubeMoving && movePath.Count > 0 && Slot.GetSlot(movePath[0].coord) is { isTube: true } tube)
        {
            tube.AnimTube();
            across = WidthInTube;
        }
        else
        {
            float stretch = ProjectParameters.ChipFallDeformation * velocity / Match3SettingsProxy.ChipMaxVelocity / 2;
            (along, across) = (1 + stretch, 1 - stretch);
        }
        Node.LocalScale = way.X == 0 ? new Vector2(across, along) : new Vector2(along, across);
        isStretched = true;
    }

    void OnHit()
    {
        slot!.soapBubble?.PlayReact();
        (chipBlock as IGravityHitListener)?.OnGravityHit();
        if (slot.nextGravitySlot is not { hasChip: true }) return;
        animator?.PlayThenIdle("Hit");
        AudioAssistant.Shot("ChipHit");
    }

    Vector2 PlaceOf(int2 coord) =>
        ProjectParameters.SlotOffset * new Vector2(coord.x - slot!.coord.x, coord.y - slot.coord.y);
}
