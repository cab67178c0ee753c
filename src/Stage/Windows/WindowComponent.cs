namespace Stage.Windows;

/// <summary>A part of a window: a text, a button, a list.</summary>
public abstract class WindowComponent : WindowObject;
