namespace Stage.Windows;

/// <summary>Where a press of an arrow key or a gamepad leads.</summary>
public enum NavigationSide { None, Left, Right, Up, Down }
