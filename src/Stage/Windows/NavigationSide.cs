namespace Stage.Windows;

/// <summary>A direction in which the selection can move or a view can scroll.</summary>
public enum NavigationSide { None, Left, Right, Up, Down }
