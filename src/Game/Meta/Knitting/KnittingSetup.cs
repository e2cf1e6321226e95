namespace Purlpaws;

/// <summary>Sets up the knitting table and timed knitting.</summary>
sealed class KnittingSetup : Subsystem
{
    // TODO(knitting): register the templates, services and screens here
}
