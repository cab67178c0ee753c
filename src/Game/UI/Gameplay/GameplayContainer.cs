namespace VL2.UI.Gameplay;

/// <summary>The screens of a match.</summary>
public abstract class GameplayContainer : Container;
