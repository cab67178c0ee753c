namespace Stage.Windows;

public enum WindowState { NotInitialized, Deinitializing, Initializing, Initialized, Showing, Shown, Hiding, Hidden }

/// <summary>Only the active window takes keys; one that is covered by another is inactive.</summary>
public enum ActiveState { None, Active, Inactive }
