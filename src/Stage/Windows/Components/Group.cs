namespace Stage.Windows.Components;

/// <summary>A container that draws nothing itself.</summary>
public sealed class Group : WindowComponent;
