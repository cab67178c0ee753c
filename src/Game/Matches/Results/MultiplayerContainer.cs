using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>The screens around matches.</summary>
public abstract class MultiplayerContainer : MobileContainer;
