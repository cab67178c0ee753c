namespace Stage.Windows.Components;

/// <summary>Holds parts and shows nothing itself.</summary>
public sealed class Group : WindowComponent;
