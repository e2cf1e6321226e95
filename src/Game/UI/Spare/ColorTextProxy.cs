namespace Purlpaws;

/// <summary>A text with a colour of its own, whatever its style says.</summary>
public sealed class ColorTextProxy : TextProxy
{
    Color _color = Color.White;

    public override Color color
    {
        get => _color;
        set
        {
            _color = value;
            base.color = value;
        }
    }

    public override void Reload()
    {
        base.Reload();
        base.color = _color;
    }
}
