/*
 * Runs previews, undos and commits of a knitting command one after another through InTurn. Each
 * step first calls UpdateTarget, which restores the part left behind and notes the look of the new
 * one. Derived commands supply the preview and an Apply, which can go through Commit to make a
 * look permanent.
 */
namespace Purlpaws;

/// <summary>Remembers how a part looked before a preview, and puts that back when the pointer moves on.</summary>
public abstract class BaseKnittingCommand : IKnittingCommand
{
    /// <summary>
    /// The part whose look would be put back next; null when there is nothing to undo.
    /// </summary>
    ItemPartView? _currentPart;
    bool _isPreviewMode;

    /// <summary>A pattern can take frames to load. Steps run in order, so no late preview undoes a drop.</summary>
    Task lastStep = Task.CompletedTask;

    public Action<Vector2>? OnPreview { get; set; }
    public Action<ItemPartView, Vector2>? OnFailedApply { get; set; }
    public Action<Vector2>? OnApply { get; set; }

    /// <summary>Random until the command has had a target.</summary>
    public ChipColor PreviousColor { get; private set; } = ChipColor.Random;

    /// <summary>
    /// Outlives Commit, so that a caller can compare the old look with the new one after Apply.
    /// </summary>
    public string PreviousPatternGuid { get; private set; } = "";

    public abstract string SoundName { get; }
    public virtual string FailSoundName => "";

    public abstract Task<bool> Apply(ItemPartView? part, Vector2 position);

    public virtual void Preview(ItemPartView? part, Vector2 position) => InTurn(async () =>
    {
        // Notes the old look, so it has to run before the preview changes it. Over the same part
        // it returns false, and neither the colouring nor OnPreview is repeated.
        bool changed = await UpdateTarget(part);
        if (part != null && !_isPreviewMode)
        {
            _isPreviewMode = true;
            await InternalPreview(part, position);
        }
        if (changed && part?.partRenderer != null) OnPreview?.Invoke(position);
    }).Forget();

    public virtual void Reset() => InTurn(() => UpdateTarget(null)).Forget();

    protected virtual Task InternalPreview(ItemPartView part, Vector2 position) => Task.CompletedTask;

    /// <summary>Colours a part for good. Without a part, the preview is undone.</summary>
    protected async Task<bool> Commit(ItemPartView? part, Vector2 position, ChipColor color, string patternGuid)
    {
        await InTurn(async () =>
        {
            // If the part is already being previewed, this changes nothing, and the noted look
            // stays the one from before the preview.
            await UpdateTarget(part);
            // Forgotten, or the next change of target would roll the commit back.
            _currentPart = null;
            if (part != null) await Show(part, color, patternGuid, isPreview: false);
        });
        if (part != null) OnApply?.Invoke(position);
        return part != null;
    }

    protected static Task Show(ItemPartView part, ChipColor color, string patternGuid, bool isPreview)
    {
        part.SetColor(color, forceBackLayer: true, animate: true, isPreview);
        return part.SetPattern(patternGuid, forceBackLayer: true, isPreview);
    }

    async Task<bool> UpdateTarget(ItemPartView? part)
    {
        if (part == _currentPart) return false;
        _isPreviewMode = false;
        // The part can have been destroyed since its preview.
        if (_currentPart.IsAlive()) await Show(_currentPart, PreviousColor, PreviousPatternGuid, isPreview: false);
        _currentPart = part;
        if (part?.partRenderer != null)
            (PreviousColor, PreviousPatternGuid) = (part.currentColorType, part.currentPatternGUID);
        return true;
    }

    async Task InTurn(Func<Task> step)
    {
        // Swapped before the first await, so steps queue in the order of the calls.
        var (before, turn) = (lastStep, new TaskCompletionSource());
        lastStep = turn.Task;
        try
        {
            await before;
            await step();
        }
        finally
        {
            // Released even if the step throws; otherwise all later steps would wait forever.
            turn.SetResult();
        }
    }
}
