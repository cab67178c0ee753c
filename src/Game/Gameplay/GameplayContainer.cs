using VL2.UI;

namespace VL2.Gameplay;

/// <summary>The screens of a match.</summary>
public abstract class GameplayContainer : Container;
