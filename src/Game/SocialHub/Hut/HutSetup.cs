namespace Purlpaws;

/// <summary>Sets up the fashion hut.</summary>
sealed class HutSetup : Subsystem;
