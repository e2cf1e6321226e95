using System.Collections;

namespace Purlpaws;

/// <summary>One arrangement of the booth, with the camera that photographs it.</summary>
public abstract class BasePhotoModule : Component
{
    /// <summary>
    /// The camera of the photo. It is switched off, and draws only when its <see cref="PhotoMaker"/> asks.
    /// </summary>
    public required Camera renderCamera { get; init; }

    protected PhotoMaker Maker => renderCamera.Node.Get<PhotoMaker>()!;

    public virtual void Prepare() { }
    public abstract bool ReadyToSave();
    public virtual void Activate() => Node.Active = true;
    public virtual void Deactivate() => Node.Active = false;

    /// <inheritdoc cref="PhotoMaker.MakePhoto"/>
    public abstract void MakeTexture(Vector2 renderSize, Vector2 offset, Action<Sprite>? callback);

    /// <summary>The last photo.</summary>
    public abstract Sprite? GetTexture();

    public virtual void ProceedAfterSave() { }
}

/// <summary>Photographs the pet with all round it, and the game's name in a corner.</summary>
public sealed class CatLookModule : BasePhotoModule
{
    Sprite? _lastRender;
    Routine? _makeLookCor;

    public required Node _watermark { get; init; }

    public override void Prepare() => Maker.SendForSharpArt();
    public override bool ReadyToSave() => _lastRender != null;
    public override Sprite? GetTexture() => _lastRender;

    public override void MakeTexture(Vector2 renderSize, Vector2 offset, Action<Sprite>? callback)
    {
        _makeLookCor?.Stop();
        _makeLookCor = StartRoutine(Capture());

        IEnumerator Capture()
        {
            yield return null;
            _watermark.Position = renderCamera.ScreenToWorld(offset);
            _watermark.Active = true;
            Maker.MakePhoto(renderSize, offset, photo =>
            {
                _watermark.Active = false;
                _lastRender = photo;
                callback.SafeInvoke(photo);
            });
        }
    }

    protected override void OnDisable()
    {
        StopAllRoutines();
        renderCamera.Node.Get<PhotoMaker>()?.ResetPhotoMaker();
        _lastRender = null;
    }
}

/// <summary>The booth's curtain, before which the player moves and scales the pet. There is no real camera.</summary>
public sealed class SelfieViewModule : BasePhotoModule
{
    Sprite? _lastRender;
    Routine? _takingHold;

    public required PinchController Pinch { get; init; }

    public override bool ReadyToSave() => _lastRender != null;
    public override Sprite? GetTexture() => _lastRender;
    public override void ProceedAfterSave() => _lastRender = null;

    public override void MakeTexture(Vector2 renderSize, Vector2 offset, Action<Sprite>? callback) =>
        Maker.MakePhoto(renderSize, offset, photo => callback.SafeInvoke(_lastRender = photo));

    public override void Deactivate()
    {
        Core.GetOrDefault<CatView>()?.HoldsStill = false;
        base.Deactivate();
    }

    /// <param name="enable">Whether the picture is live; in one that is taken, the pet stays as it is.</param>
    public void Capture(bool enable)
    {
        Core.GetOrDefault<CatView>()?.HoldsStill = !enable;
        _takingHold?.Stop();
        Pinch.Node.Active = false;
        if (enable) _takingHold = StartRoutine(Helpers.WaitForSecondsCor(PhotoBoothUI.PetMoveTime, TakeHold));
    }

    void TakeHold()
    {
        if (Core.GetOrDefault<CatView>() is not { } pet) return;
        Pinch.Node.Active = true;
        (Pinch.Node.Position, Pinch.Node.LocalScale) = (pet.Node.Position, pet.Node.LocalScale);
        Pinch.SetListener(pet);
    }
}
