namespace Stage.Windows;

/// <summary>The direction of an arrow key or gamepad input.</summary>
public enum NavigationSide { None, Left, Right, Up, Down }
